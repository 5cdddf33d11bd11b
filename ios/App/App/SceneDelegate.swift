import UIKit
import Capacitor

class SceneDelegate: UIResponder, UIWindowSceneDelegate {
    var window: UIWindow?
    private var isKeyboardOpen = false

    func scene(_ scene: UIScene, willConnectTo session: UISceneSession, options connectionOptions: UIScene.ConnectionOptions) {
        guard let windowScene = scene as? UIWindowScene else { return }

        window = UIWindow(windowScene: windowScene)
        window?.rootViewController = CAPBridgeViewController()
        window?.makeKeyAndVisible()

        SceneDelegateProxy.shared.scene(scene, willConnectTo: session, options: connectionOptions)

        // The two that the keyboard plugin listens to.
        let center = NotificationCenter.default
        center.addObserver(self, selector: #selector(keyboardWillShow), name: UIResponder.keyboardWillShowNotification, object: nil)
        center.addObserver(self, selector: #selector(keyboardWillHide), name: UIResponder.keyboardWillHideNotification, object: nil)
    }

    @objc private func keyboardWillShow() {
        isKeyboardOpen = true
    }

    @objc private func keyboardWillHide() {
        isKeyboardOpen = false
    }

    // When the app is left with the keyboard open, that plugin can lose the web view's new height: the page then stays as
    // low as it was above the keyboard, with black below it. By a second later the plugin has done what it does.
    func sceneDidBecomeActive(_ scene: UIScene) {
        perform(#selector(fillWindow), with: nil, afterDelay: 1)
    }

    @objc private func fillWindow() {
        guard let window = window, !isKeyboardOpen else { return }
        window.rootViewController?.view.frame = window.bounds
    }

    func scene(_ scene: UIScene, openURLContexts URLContexts: Set<UIOpenURLContext>) {
        SceneDelegateProxy.shared.scene(scene, openURLContexts: URLContexts)
    }

    func scene(_ scene: UIScene, continue userActivity: NSUserActivity) {
        SceneDelegateProxy.shared.scene(scene, continue: userActivity)
    }
}
