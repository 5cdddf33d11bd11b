#!/usr/bin/python3
"""A phone's screen with nothing but a page. Unlike Debian's own small browser, it keeps what its pages keep."""

import sys

import gi

gi.require_version('Gtk', '3.0')
gi.require_version('WebKit2', '4.1')
from gi.repository import Gtk, WebKit2

[folder] = sys.argv[1:]
data = WebKit2.WebsiteDataManager(base_data_directory=folder, base_cache_directory=folder)
context = WebKit2.WebContext(website_data_manager=data)
context.set_automation_allowed(True)
page = WebKit2.WebView(web_context=context, is_controlled_by_automation=True)
context.connect('automation-started', lambda _, session: session.connect('create-web-view', lambda _: page))

Gtk.Settings.get_default().set_property('gtk-enable-animations', False)
window = Gtk.Window(decorated=False, default_width=390, default_height=844)
window.add(page)
window.show_all()
Gtk.main()
