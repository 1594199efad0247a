// Small rules that many features share.
#pragma once
#include "basics/date_time.h"
#include "engine/objects/fields.h"
#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "engine/values/json.h"
#include "engine/values/type_name.h"
#include "engine/values/vectors.h"

namespace velden {

class Animator;
class Utility_EndPointHandler;
class Utility_DelayedCall;
class Utility_ContinueCallbackBehavior;
class Utility_HoldOnCallbackBehavior;
class Utility_BgmFadeOutBehaviour;
class Utility_BgmVolumeFade;
enum class VersionComparison : std::int32_t;

struct Utility {
  using EndPointHandler = Utility_EndPointHandler;  // endpoint_handler.h
  // helper_behaviors.h
  using DelayedCall = Utility_DelayedCall;
  // unused/callback_behaviors.h
  using ContinueCallbackBehavior = Utility_ContinueCallbackBehavior;
  using HoldOnCallbackBehavior = Utility_HoldOnCallbackBehavior;
  // bgm_fades.h
  using BgmFadeOutBehaviour = Utility_BgmFadeOutBehaviour;
  using BgmVolumeFade = Utility_BgmVolumeFade;

  // Times, in Unix seconds. The server's clock decides what is open; the device's decides when a new day begins.
  static constexpr const char *DateTimeWithSecondsFormat = "yyyy/MM/dd HH:mm:ss", *DateTimeFormat = "yyyy/MM/dd HH:mm",
                              *DateFormat = "yyyy/MM/dd", *TimeFormat = "HH:mm";
  static DateTime ToDateTime(std::uint64_t unix) { return {static_cast<std::int64_t>(unix)}; }
  static std::uint64_t ToUnixTime(DateTime dateTime) { return static_cast<std::uint64_t>(dateTime.unixSeconds); }
  static std::uint64_t GetDeviceTimeNow();
  static std::uint64_t GetServerTimeNow();
  static void SetServerTime(std::uint64_t unix);           // from an answer that has just come
  static String RemainingTimeText(std::uint64_t endDate);  // "3日"; empty: no end, or one in more than 99 days
  // Whether a new day has begun since then. Always false in scenes that a new day doesn't interrupt, such as a battle.
  static bool HasNewDayBegun(const String& sceneName, DateTime since);

  // The app and its device. Only the first two numbers of a version count.
  static bool IsAppVersion(VersionComparison comparison, const String& otherVersion);
  static std::uint64_t GetFreeDiskSpace();  // bytes
  static bool IsBackKeyDown();
  static void DeleteContents(const String& path, bool itselfToo = false);  // of a folder; `itselfToo` deletes that, too

  // Values.
  static constexpr Vector2 UiCanvasSize{1080, 1920};
  static std::uint32_t RankPerTenThousand(std::uint32_t rank, std::uint32_t rankedPlayers);  // rounded up to tens
  static std::int32_t ValueAtLevel(std::int32_t level, std::int32_t lowestLevel, std::int32_t highestLevel,
                                   std::int32_t valueAtLowest, std::int32_t valueAtHighest);
  static Color ColorFromRgb(std::uint32_t color);  // 0xRRGGBB, or 0xRRGGBBAA if the top byte isn't 0

  template <class E>
  static bool IsMemberOf(std::int32_t value) {
    bool exists = !NameOf(static_cast<E>(value)).IsNull();
    if (!exists) Log::Warning(Format("未定義の値です\nenum : {0}  value : {1}", NameOfType<E>(), value));
    return exists;
  }
  // The texts beside an enumeration: basics/display_text.h.
  template <class E>
  static String GetEnumDescription(E member) {
    String text = "";
    if constexpr (requires { TextsOf(member); }) text = DisplayText(member);
    if (NameOf(member).IsNull())
      Log::Warning(Format("存在しないEnumが指定されました。 {0}:{1}", NameOfType<E>(), member));
    else if (text.IsNullOrEmpty())
      Log::Warning("Descriptionが存在しません。");
    return text;
  }

  // The elements of a JSON array, of any type that a template's setting can have.
  template <class T>
  static List<T> ListFromJson(const String& json) {
    Ref<const Json> array = ParseJson(json.view());
    auto list = List<T>::Empty();
    for (int i = 0; i < CountOf(*array); ++i) {
      T item{};
      if (!ReadSetting(ItemOf(*array, i), item)) throw std::invalid_argument("an item of another kind");
      list.Add(item);
    }
    return list;
  }
  template <class T>
  static List<T> Shuffle(List<T> list) {  // shuffles the list itself, and returns it
    for (int i = 0; i < list.Count(); ++i) std::swap(list[i], list[World::Current().random.Range(0, list.Count())]);
    return list;
  }

  static void ResetAllTriggers(Ptr<Animator> animator);
  static Task CallAfter(float waitTime, Action<> action);  // seconds of real time
};

}  // namespace velden
