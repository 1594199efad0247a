#include "basics/utility.h"

#include <cmath>
#include <filesystem>

#include "basics/define.h"
#include "basics/game_day.h"
#include "basics/latest_answer.h"
#include "basics/scene_names.h"
#include "basics/wait_objects.h"
#include "engine/motion/animator.h"
#include "engine/platform/platform.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {

constinit Global<LatestAnswer> LatestAnswer::state;

std::uint64_t Utility::GetDeviceTimeNow() { return ToUnixTime(DateTime::Now()); }

// The server's time is never before its last answer, even if the device's clock is set back.
std::uint64_t Utility::GetServerTimeNow() {
  auto [serverThen, deviceThen] = *LatestAnswer::state;
  std::uint64_t deviceNow = GetDeviceTimeNow();
  return serverThen + (deviceNow > deviceThen ? deviceNow - deviceThen : 0);
}
void Utility::SetServerTime(std::uint64_t unix) { *LatestAnswer::state = {unix, GetDeviceTimeNow()}; }

String Utility::RemainingTimeText(std::uint64_t endDate) {
  if (endDate == 0) return "";
  std::uint64_t now = GetServerTimeNow(), seconds = endDate > now ? endDate - now : 0;
  if (seconds < 60) return seconds ? "1分" : "0分";
  if (seconds < 60 * 60) return Format("{0}分", seconds / 60);
  if (seconds < SecondsOfADay) return Format("{0}時間", seconds / (60 * 60));
  std::uint64_t days = seconds / SecondsOfADay;
  return days > 99 ? "" : Format("{0}日", days);
}

bool Utility::HasNewDayBegun(const String& sceneName, DateTime since) {
  for (const char* scene : {SceneName::MaintenanceCheck, SceneName::Startup, SceneName::Title, SceneName::Battle,
                            SceneName::GachaPerformance, SceneName::GachaResult})
    if (sceneName == scene) return false;
  return ToUnixTime(since) < GameDay::Of(GetDeviceTimeNow()).Dawn();
}

bool Utility::IsAppVersion(VersionComparison comparison, const String& otherVersion) {
  auto numbers = [](const String& version) {
    Array<String> parts = version.Split(".");
    std::int32_t major = 0, minor = 0;
    if (parts.Length() < 2 || !TryParse(parts[0].view(), major) || !TryParse(parts[1].view(), minor))
      throw std::invalid_argument("not a version: " + version.str());
    return std::pair(major, minor);
  };
  auto app = numbers(Platform::Current().appVersion), other = numbers(otherVersion);
  using CHECK = VersionComparison;
  switch (comparison) {
    case CHECK::EQUAL:
      return app == other;
    case CHECK::AT_LEAST:
      return app >= other;
    case CHECK::AT_MOST:
      return app <= other;
    case CHECK::OVER:
      return app > other;
    case CHECK::UNDER:
      return app < other;
    default:
      return false;
  }
}

std::uint64_t Utility::GetFreeDiskSpace() {
  DiskSpace space = DiskSpace::At(Platform::Current().paths.persistent);
  Log::Debug(Format("■getAvailableBlocks={0}", space.availableBlocks));
  Log::Debug(Format("■getBlockSize={0}", space.blockSize));
  Log::Debug(Format("■freeBytes={0}", space.Bytes()));
  return space.Bytes();
}

bool Utility::IsBackKeyDown() { return Input::IsBackKeyDown(); }

void Utility::DeleteContents(const String& path, bool itselfToo) {
  std::filesystem::path folder = path.str();
  if (!std::filesystem::is_directory(folder)) return;
  for (auto& entry : std::filesystem::directory_iterator(folder)) std::filesystem::remove_all(entry);
  if (itselfToo) std::filesystem::remove(folder);
}

std::uint32_t Utility::RankPerTenThousand(std::uint32_t rank, std::uint32_t rankedPlayers) {
  if (!rankedPlayers) return 10;
  auto share = static_cast<std::uint64_t>(rank) * 10000 / rankedPlayers;  // from rank 429,497 on, 32 bits are too few
  return std::max(static_cast<std::uint32_t>((share + 9) / 10 * 10), 10u);
}

std::int32_t Utility::ValueAtLevel(std::int32_t level, std::int32_t lowestLevel, std::int32_t highestLevel,
                                   std::int32_t valueAtLowest, std::int32_t valueAtHighest) {
  float part = static_cast<float>(level - lowestLevel) / static_cast<float>(highestLevel - lowestLevel);
  return valueAtLowest + static_cast<std::int32_t>(part * static_cast<float>(valueAtHighest - valueAtLowest));
}

Color Utility::ColorFromRgb(std::uint32_t color) {
  if (!(color >> 24)) color = color << 8 | 0xFF;
  auto channel = [color](int shift) { return static_cast<float>(color >> shift & 0xFF) * (1 / 255.0f); };
  return {channel(24), channel(16), channel(8), channel(0)};
}

void Utility::ResetAllTriggers(Ptr<Animator> animator) { animator->ResetTriggers(); }

Task Utility::CallAfter(float waitTime, Action<> action) {
  co_await WaitForSecondsRealTime(waitTime);
  action();
}

}  // namespace velden
