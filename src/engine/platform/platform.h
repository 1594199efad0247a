// What the game asks of the system that it runs on.
#pragma once
#include "engine/platform/device.h"
#include "engine/platform/services.h"
#include "engine/platform/store.h"

namespace velden {

struct Platform {
  static Platform& Current();  // the current world's

  String appId = "app.velden.varnholtr";
  String appVersion = "3.0.0";  // three numbers; it selects the endpoint file, and opens game modes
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

  // Opens the browser, the store, or the app that handles the scheme.
  void OpenUrl(const String& url);
  std::vector<String> openedUrls;
  Event<const String&> onUnopenedPage;  // there is no browser, or it didn't start
  bool IsAppInstalled(const String& id) const;
  std::vector<String> installedApps;
  String deepLink;  // the link that opened or resumed the app; set to null once followed

  int stayAwakeCount = 0;  // the number of StayAwake objects that live
  void Quit() { hasQuit = true; }
  Func<bool> mayClose;   // asked when the player closes the window; none: it closes
  bool hasQuit = false;  // the app ends after this frame

  String ClipboardText() const;
  void SetClipboardText(const String& text);

  // Set by programs that run on a desktop. In tests it is empty, and nothing leaves the app.
  struct Desktop {
    Action<const String&> openPage;
    Func<String> clipboardText;
    Action<const String&> setClipboardText;
    Action<int, int> resizeWindow;
    Func<Action<>> keepWindowSize;       // returns a function that restores the present size
    Action<const String&> showDocument;  // shows the document's name in the window's title; empty: none is open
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

void OpenInBrowser(const String& page);  // for Desktop::openPage; calls onUnopenedPage if it fails

}  // namespace velden
