package com.zumbal.app;

import android.content.Intent;
import android.os.Bundle;
import android.view.View;

import androidx.activity.result.contract.ActivityResultContracts;

import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // The system keeps the link that once opened the app, and hands it over again with each later start from the
        // list of recent apps. By then it has been followed.
        boolean isReturning =
            savedInstanceState != null ||
            (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isReturning) getIntent().setData(null);
        super.onCreate(savedInstanceState);
        if (savedInstanceState != null) dropUnclaimedPhotos();
        // A pull that begins on a bar would stretch the whole app: web views ignore the styles that forbid it.
        if (bridge != null) bridge.getWebView().setOverScrollMode(View.OVER_SCROLL_NEVER);
    }

    /**
     * The system may have ended the app while photos were chosen: nobody waits for them any longer. They would be kept
     * for the camera plugin's next choice of the same name, which then crashes: it gets them before its own launcher.
     * That choice takes the place of what is registered here.
     */
    private void dropUnclaimedPhotos() {
        for (int choice = 0; choice < 99; choice++) {
            getActivityResultRegistry().register(
                "cap_activity_rq#" + choice,
                new ActivityResultContracts.StartActivityForResult(),
                (result) -> {}
            );
        }
    }
}
