// What the game asks of the system that it runs on.
#pragma once
#include "engine/platform/device.h"
#include "engine/platform/services.h"
#include "engine/platform/store.h"

namespace velden {

struct Platform {
  static Platform& Current();  // of the world

  String appId = "app.velden.varnholtr";
  String appVersion = "3.0.0";  // three numbers: the endpoint file is found by them, and game modes open by them
  AppPaths paths = AppPaths::Find();
  Device device = Device::Find();

  PushService push;
  Analytics analytics;
  CrashReports crashReports;
  Attribution attribution;
  GameServices gameServices;
  Store store;
  StoreReview storeReview;
  StoragePermission storagePermission;

  // False: the system doesn't tell. Else the answer comes once, in a later frame, and may be empty.
  bool RequestAdvertisingId(Action<const String&> answer);
  String advertisingId = "";
  bool tellsAdvertisingId = true;

  // To the browser, the store, or the app that the scheme belongs to.
  void OpenUrl(const String& url);
  std::vector<String> openedUrls;
  Event<const String&> onUnopenedPage;  // there is no browser, or it didn't start
  bool IsAppInstalled(const String& id) const;
  std::vector<String> installedApps;
  String deepLink;  // the link that opened or resumed the app; set to null once followed

  int stayAwakeCount = 0;  // the living StayAwake objects
  void Quit() { hasQuit = true; }
  Func<bool> mayClose;   // asked when the player closes the window; none: it may
  bool hasQuit = false;  // the app ends after this frame

  String ClipboardText() const;
  void SetClipboardText(const String& text);

  // Set by a program that has a desktop; without one, in tests, nothing leaves the app.
  struct Desktop {
    Action<const String&> openPage;
    Func<String> clipboardText;
    Action<const String&> setClipboardText;
    Action<int, int> resizeWindow;
    Func<Action<>> keepWindowSize;       // returns a function that restores the present size
    Action<const String&> showDocument;  // its name, in the window's title; empty: none is open
  } desktop;

 private:
  String _clipboard = "";
};

// The screen stays on while one lives.
class StayAwake {
 public:
  StayAwake() { ++Platform::Current().stayAwakeCount; }
  StayAwake(const StayAwake&) = delete;
  ~StayAwake() { --Platform::Current().stayAwakeCount; }
};

void OpenInBrowser(const String& page);  // for Desktop::openPage; onUnopenedPage tells where it fails

}  // namespace velden
