#include "engine/platform/platform.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"

namespace velden {

namespace {

// Waits for the command that starts the browser, or that is the browser.
class BrowserStart : public Component {
 public:
  pid_t command = 0;
  String page;

  void Update() override {
    constexpr float LongestStart = 10;  // seconds; a command that ran longer has shown the page
    _seconds += World::Current().unscaledDeltaTime;
    int status = 0;
    if (!waitpid(command, &status, WNOHANG)) return;
    gameObject().Destroy();
    if (status && _seconds < LongestStart) Platform::Current().onUnopenedPage.Invoke(page);
  }

 private:
  float _seconds = 0;
};

}  // namespace

static constinit Global<Platform> platformOfWorld;
Platform& Platform::Current() { return *platformOfWorld; }

bool Platform::RequestAdvertisingId(Action<const String&> answer) {
  if (!tellsAdvertisingId) return false;
  World::Current().Post([this, answer] { answer(advertisingId); });
  AnnounceArrival();
  return true;
}

void Platform::OpenUrl(const String& url) {
  openedUrls.push_back(url);
  // A desktop has no app for the other schemes, and a link from outside must not start a program here.
  bool isPage = url.StartsWith("https://") || url.StartsWith("http://");
  if (isPage && desktop.openPage) desktop.openPage(url);
}

bool Platform::IsAppInstalled(const String& id) const {
  return std::find(installedApps.begin(), installedApps.end(), id) != installedApps.end();
}

String Platform::ClipboardText() const { return desktop.clipboardText ? desktop.clipboardText() : _clipboard; }

void Platform::SetClipboardText(const String& text) {
  _clipboard = text;
  if (desktop.setClipboardText) desktop.setClipboardText(text);
}

void OpenInBrowser(const String& page) {
  std::string url = page.str();
  const char* command[] = {"xdg-open", url.c_str(), nullptr};
  posix_spawnattr_t ownSession;  // so that it outlives the app
  posix_spawnattr_init(&ownSession);
  posix_spawnattr_setflags(&ownSession, POSIX_SPAWN_SETSID);
  pid_t started;
  int error = posix_spawnp(&started, command[0], nullptr, &ownSession, const_cast<char**>(command), environ);
  posix_spawnattr_destroy(&ownSession);
  if (error) return Platform::Current().onUnopenedPage.Invoke(page);
  auto* start = World::Current().Create<BrowserStart>("BrowserStart");
  start->gameObject().KeepAcrossScenes();
  start->command = started;
  start->page = page;
}

}  // namespace velden
