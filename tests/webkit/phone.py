#!/usr/bin/python3
"""A window with WebKit in it, like an iPhone's web view: phone.py --size=375x812 --data=FOLDER --language=en-US"""

import sys

import gi

gi.require_version("Gtk", "3.0")
gi.require_version("WebKit2", "4.1")
from gi.repository import Gtk, WebKit2

given = dict(word[2:].split("=", 1) for word in sys.argv[1:] if "=" in word)
width, height = map(int, given["size"].split("x"))
data = WebKit2.WebsiteDataManager(base_data_directory=given["data"], base_cache_directory=given["data"] + "/cache")
context = WebKit2.WebContext(website_data_manager=data)
context.set_automation_allowed(True)
context.set_preferred_languages([given["language"]])
settings = WebKit2.Settings(javascript_can_open_windows_automatically=True)
# An iPhone has them all, and the client keeps its data in such files.
files = ("FileSystem", "AccessHandle", "StorageAPI", "StorageAPIEstimate", "FileSystemWritableStream")
features = WebKit2.Settings.get_all_features()
for feature in map(features.get, range(features.get_length())):
    if feature.get_identifier() in files:
        settings.set_feature_enabled(feature, True)


def allow(_view, request):
    request.allow()
    return True


def open_window(_session=None, opener=None):
    # What a page opens shares its session.
    origin = {"related_view": opener} if opener else {"web_context": context}
    view = WebKit2.WebView(settings=settings, is_controlled_by_automation=True, **origin)
    window = Gtk.Window(decorated=False, default_width=width, default_height=height)
    window.add(view)
    window.show_all()
    view.connect("close", lambda _view: window.destroy())
    view.connect("create", lambda view, _action: open_window(opener=view))
    view.connect("permission-request", allow)
    return view


def begin(_context, session):
    info = WebKit2.ApplicationInfo()
    info.set_name("phone")
    info.set_version(1, 0, 0)
    session.set_application_info(info)
    session.connect("create-web-view", open_window)


context.connect("automation-started", begin)
Gtk.main()
