// Zuve points, which players earn by spending orbs. They lie in pools: the ordinary ones last, the limited ones expire.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/rate.h"
#include "engine/values/string.h"
#include "master/items/currencies.h"

namespace velden {

struct GameMissionZuvePointInfo;
struct GameMissionZuvePointRecord;

struct ZuvePointAmountInfo {
  std::uint32_t TotalAmount{};
  std::uint32_t OrdinaryAmount{};
  std::uint32_t LimitedAmount{};
};

struct ZuvePointPool {
  String ZuvePointId;
  std::uint32_t Amount{};
  std::uint32_t EarnedFrom{};
  std::uint32_t EarnedUntil{};
  std::uint32_t ValidUntil{};  // then its points vanish
};

struct ZuvePointMissionInfo {  // a mission that raises the bonus rate, as it is shown
  String GroupId;
  std::uint64_t Start{};
  std::uint64_t End{};
  String RecordId;
  bool IsClear{};
  std::uint32_t RewardValue{};  // per 10,000
  std::uint32_t ValueNow{};
  std::uint32_t ValueMax{};
  String DisplayName;
  String DescriptionText;

  void Set(const GameMissionZuvePointInfo& info, const GameMissionZuvePointRecord& record);
  bool HasTerm() const;         // an end of 0, or in 2038 or later, means none
  String ProgressText() const;  // "3/5"
};

struct ZuvePointCommon {
  static constexpr auto OrdinaryId = MasterItemZuvePoint::Ordinary;
  static bool IsLimited(const String& id);

  // What spent orbs bring. At times there is a bonus.
  static Rate PointRate();
  static std::uint32_t BonusPercent();
  static std::uint32_t PointsFor(std::int64_t orbs);
  static std::uint32_t PointsWithoutBonus(std::int64_t orbs);

  // Both are null until the servers have sent zuve points. The list has the ordinary pools too.
  static Ref<ZuvePointAmountInfo> GetZuvePointAmountInfo();
  static List<Ref<ZuvePointPool>> GetPools();

  // Open ones come before cleared ones; within each group, those with a term come first.
  static List<Ref<ZuvePointMissionInfo>> GetZuvePointMissionList();
  static String CappedAmountText(std::uint32_t amount);
};

}  // namespace velden
