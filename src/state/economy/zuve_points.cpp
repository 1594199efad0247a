#include "state/economy/zuve_points.h"

#include "basics/define.h"
#include "basics/id.h"
#include "engine/values/progress.h"
#include "master/enums/items.h"
#include "master/missions/campaign_missions.h"
#include "state/home/mission_info.h"
#include "state/items_state.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

namespace {

const Dictionary<String, std::uint32_t>* HeldPools() {
  return VeldenManager::state->items->amountsByType.Find(EnumItemType::ZUVE_POINT);
}

// On devices east of Japan, NoStart is before the first Unix second.
std::uint32_t UnixTimeOf(DateTime time) {
  return static_cast<std::uint32_t>(std::max<std::int64_t>(time.unixSeconds, 0));
}

Ref<ZuvePointPool> PoolOf(const String& id, std::uint32_t amount) {
  if (auto& groups = MasterZuvePointGameMissionGroup::Instance(); groups.ContainsKey(id)) {
    auto group = groups.Get(id);
    return New<ZuvePointPool>(id, amount, group->StartDate, group->EndDate, group->PointEndDate);
  }
  std::uint32_t never = UnixTimeOf(Common::Define::NoEnd());
  return New<ZuvePointPool>(id, amount, UnixTimeOf(Common::Define::NoStart()), never, never);
}

}  // namespace

void ZuvePointMissionInfo::Set(const GameMissionZuvePointInfo& info, const GameMissionZuvePointRecord& record) {
  auto& missions = MasterGameMissionZuvePoint::Instance();
  auto row = missions.ContainsKey(record.Id) ? missions.Get(record.Id) : nullptr;
  *this = {.GroupId = info.Id,
           .Start = info.Start,
           .End = info.End,
           .RecordId = record.Id,
           .IsClear = record.IsClear,
           .RewardValue = record.RewardValue,
           .ValueNow = record.ValueNow,
           .ValueMax = record.ValueMax,
           .DisplayName = row ? row->DisplayName : "",
           .DescriptionText = row ? row->Description : ""};
}

bool ZuvePointMissionInfo::HasTerm() const { return End != 0 && End < UnixTimeOf(Common::Define::NoEnd()); }

String ZuvePointMissionInfo::ProgressText() const {
  Progress progress{ValueNow, ValueMax};
  return progress.IsDone() ? "達成" : progress.Text();
}

Rate ZuvePointCommon::PointRate() { return Rate::WithBonus(VeldenManager::state->zuvePointBonusRate); }
std::uint32_t ZuvePointCommon::BonusPercent() { return VeldenManager::state->zuvePointBonusRate / 100; }
std::uint32_t ZuvePointCommon::PointsFor(std::int64_t orbs) {
  return static_cast<std::uint32_t>(PointRate().Of(orbs) / Common::Define::ZuvePointDefaultRate);
}
std::uint32_t ZuvePointCommon::PointsWithoutBonus(std::int64_t orbs) {
  return static_cast<std::uint32_t>(orbs / Common::Define::ZuvePointDefaultRate);
}

bool ZuvePointCommon::IsLimited(const String& id) { return IsId(id) && id != String(OrdinaryId); }

Ref<ZuvePointAmountInfo> ZuvePointCommon::GetZuvePointAmountInfo() {
  auto* pools = HeldPools();
  if (!pools) return nullptr;
  auto info = New<ZuvePointAmountInfo>();
  for (auto& [id, amount] : *pools) {
    (IsLimited(id) ? info->LimitedAmount : info->OrdinaryAmount) += amount;
    info->TotalAmount += amount;
  }
  return info;
}

List<Ref<ZuvePointPool>> ZuvePointCommon::GetPools() {
  auto* pools = HeldPools();
  if (!pools) return nullptr;
  auto list = List<Ref<ZuvePointPool>>::Empty();
  for (auto& [id, amount] : *pools) list.Add(PoolOf(id, amount));
  return list;
}

List<Ref<ZuvePointMissionInfo>> ZuvePointCommon::GetZuvePointMissionList() {
  auto list = List<Ref<ZuvePointMissionInfo>>::Empty();
  for (auto& group : VeldenManager::state->missions->zuvePointMissions)
    for (auto& mission : group->GameMissionListArray) {
      auto info = New<ZuvePointMissionInfo>();
      info->Set(*group, *mission);
      list.Add(info);
    }
  auto order = [](const ZuvePointMissionInfo& mission) { return std::pair(mission.IsClear, !mission.HasTerm()); };
  list.Sort([&](auto& a, auto& b) { return order(*a) < order(*b); });
  return list;
}

String ZuvePointCommon::CappedAmountText(std::uint32_t amount) {
  return amount > Common::Define::MaxZuvePoints ? Format("{0}+", Common::Define::MaxZuvePoints) : ToText(amount);
}

}  // namespace velden
