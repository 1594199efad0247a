#include "engine/platform/platform.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"

namespace velden {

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
  const char* command[] = {"setsid", "--fork", "xdg-open", url.c_str(), nullptr};  // lives on without us
  pid_t starter;
  if (posix_spawnp(&starter, command[0], nullptr, nullptr, const_cast<char**>(command), environ))
    return Log::Warning("there is no browser");
  waitpid(starter, nullptr, 0);
}

}  // namespace velden
