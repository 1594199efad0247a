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
  static constexpr const char *DateTimeSecondsFormat = "yyyy/MM/dd HH:mm:ss", *DATE_TIME_FORMAT = "yyyy/MM/dd HH:mm",
                              *DATE_FORMAT = "yyyy/MM/dd", *TIME_FORMAT = "HH:mm";
  static DateTime ToDateTime(std::uint64_t unix) { return {static_cast<std::int64_t>(unix)}; }
  static std::uint64_t ToUnixTime(DateTime dateTime) { return static_cast<std::uint64_t>(dateTime.unixSeconds); }
  static std::uint64_t GetDeviceTimeNow();
  static std::uint64_t GetServerTimeNow();
  static void SetServerTime(std::uint64_t unix);           // as an answer has just told it
  static String RemainingTimeText(std::uint64_t endDate);  // "3日"; empty: no end, or none in sight
  static bool HasNewDayBegun(const String& sceneName, DateTime beforeTime);

  // The app and its device. Of a version only the first two numbers count.
  static bool IsAppVersion(VersionComparison check, const String& ver);
  static std::uint64_t GetFreeDiskSpace();  // bytes
  static bool IsBackKeyDown();
  static void DeleteContents(const String& path, bool itselfToo = false);  // else it stays, empty

  // Values.
  static constexpr Vector2 UiCanvasSize{1080, 1920};
  static std::uint32_t RankPerTenThousand(std::uint32_t rank, std::uint32_t rankedPlayers);  // in whole tens
  static std::int32_t ValueAtLevel(std::int32_t lvNow, std::int32_t lvMin, std::int32_t lvMax, std::int32_t paramMin,
                                   std::int32_t paramMax);
  static Color ColorFromRgb(std::uint32_t color);  // 0xRRGGBB, or 0xRRGGBBAA where the top byte is not 0

  template <class E>
  static bool IsMemberOf(std::int32_t value) {
    bool exists = !NameOf(static_cast<E>(value)).IsNull();
    if (!exists) Log::Warning(Format("未定義の値です\nenum : {0}  value : {1}", NameOfType<E>(), value));
    return exists;
  }
  // The texts beside an enumeration: basics/display_text.h.
  template <class E>
  static String GetEnumDescription(E obj) {
    String text = "";
    if constexpr (requires { TextsOf(obj); }) text = DisplayText(obj);
    if (NameOf(obj).IsNull())
      Log::Warning(Format("存在しないEnumが指定されました。 {0}:{1}", NameOfType<E>(), obj));
    else if (text.IsNullOrEmpty())
      Log::Warning("Descriptionが存在しません。");
    return text;
  }

  // Of an array; its elements are what a setting can be.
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
  static List<T> Shuffle(List<T> list) {  // the same list
    for (int i = 0; i < list.Count(); ++i) std::swap(list[i], list[World::Current().random.Range(0, list.Count())]);
    return list;
  }

  static void ResetAllTriggers(Ptr<Animator> self);
  static Task CallAfter(float waitTime, Action<> action);  // seconds of real time
};

}  // namespace velden
