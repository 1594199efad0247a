#include "sandbox/player/tower_run.h"

#include "api/box/items.h"
#include "api/shared/item.h"
#include "basics/define.h"
#include "basics/id.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/tower_rewards.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/weighted_draw.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_stats.h"
#include "state/roster/unit_stats.h"

namespace velden::sandbox {
namespace {

using Event = EnumTowerFloorEventType;

constexpr std::uint32_t FullProgress = 10000;
constexpr std::uint64_t SettlingTime = 30 * 60;  // after a tower's end, to finish a walk that has begun

template <class Row>
bool HoldsFloor(const Row& row, std::uint32_t floor) {
  return row.UnderFloor <= floor && floor <= row.UpperFloor;
}

const MasterTowerFloorRecord& FloorRowOf(const TowerRun& run) {
  auto rows = MasterTowerFloor::Instance().GetList(MasterTower::Instance().Get(run.tower)->MasterTowerFloorId);
  for (auto& row : rows)
    if (HoldsFloor(row, run.floor)) return row;
  Refuse("there is no such floor");
}

std::uint32_t RecommendedPowerOf(const TowerRun& run) {
  const MasterTowerFloorRecord& row = FloorRowOf(run);
  std::uint32_t rise = row.UpperRecomCombatPower - row.UnderRecomCombatPower;
  return row.UnderRecomCombatPower +
         rise * (run.floor - row.UnderFloor) / std::max(row.UpperFloor - row.UnderFloor, 1u);
}

bool IsFavored(const String& riderId, const MasterTowerRecord& tower) {
  auto rate = RowOf<MasterTowerAbilityRate>(tower.MasterTowerAbilityRateId);
  auto person = MasterRiderCategory::Instance().Get(MasterRider::Instance().Get(riderId)->MasterRiderCategoryId);
  return rate && (person->Attribute == rate->AttributeId || person->RoleType == rate->RoleType);
}

Ref<CommonTowerRegularTag> BestTagOf(const Player& player, const Rider& rider, const String& towerId) {
  auto best = New<CommonTowerRegularTag>();
  for (auto& tavrin : player.tavrins) {
    if (!tavrin->slot || tavrin->owner != PersonOf(rider)) continue;
    auto tag = New<CommonTowerRegularTag>(rider.id, tavrin->id);
    tag->CombatPower = UnitStats::GetCombatPower(*TowerStats::RegularTagStats(towerId, tag));
    if (tag->CombatPower > best->CombatPower) best = tag;
  }
  return best;
}

PlayerNo DrawFromCircle(Player& player) {
  auto circle = CircleOf(player);
  return circle[player.Draw(static_cast<std::uint32_t>(circle.size()))];
}

Ref<TowerStep> DrawStep(Player& player, const TowerRun& run) {
  auto kind = DrawFor(player, MasterTowerEventLottery::Instance().GetList(FloorRowOf(run).MasterTowerEventLotteryId));
  auto step = New<TowerStep>(kind.EventType);
  if (kind.EventType == Number(Event::TREASURE)) {
    auto treasure = DrawFor(player, MasterTowerTreasureLottery::Instance().GetList(kind.EventId));
    step->find = New<Item>(ItemOf(*MasterTowerTreasureReward::Instance().Get(treasure.TreasureReward)));
  } else if (kind.EventType == Number(Event::FRIEND)) {
    step->who = DrawFromCircle(player);
  } else if (kind.EventType == Number(Event::BLESS)) {
    auto blessing = DrawFor(player, MasterTowerBlessLottery::Instance().GetList(kind.EventId));
    step->find = New<Item>(EnumItemType::TOWER_BLESS, blessing.MasterTowerBlessId);
  }
  return step;
}

}  // namespace

// ---- the tower

Ref<MasterTowerRecord> CurrentTower() {
  Ref<MasterTowerRecord> latest;
  for (auto& tower :
       MasterTower::Instance().AllWhere([](auto& row) { return row.Start <= Now() && Now() <= row.Delay; }))
    if (!latest || tower->Start > latest->Start) latest = tower;
  return latest;
}

TowerRun& FindOrAddRun(Player& player, const String& towerId) {
  auto tower = CurrentTower();
  Require(tower && tower->Id == towerId, "塔の開催期間が終了しています。");
  if (auto run = FindById(player.towers, &TowerRun::tower, towerId)) return *run;
  auto full = [](EnumConfig initial, EnumConfig most) {
    return New<StaminaState>(ConstantOf(initial), ConstantOf(most), Now());
  };
  TowerRun& run =
      Append(player.towers, {.tower = towerId,
                             .exploration = full(EnumConfig::TOWER_STAMINA_INITIAL, EnumConfig::MAX_TOWER_STAMINA),
                             .raids = full(EnumConfig::RAID_STAMINA_INITIAL, EnumConfig::MAX_RAID_STAMINA),
                             .rankedMonth = Current(Period::MONTH).start,
                             .beganAt = Now()});
  while (run.supporters.Count() < static_cast<int>(ConstantOf(EnumConfig::TOWER_DEFAULT_RENTAL_PARTY_NUM)))
    if (PlayerNo who = DrawFromCircle(player); !run.supporters.Contains(who)) run.supporters.Add(who);
  return run;
}

void RequireClimbOpen(const TowerRun& run) {
  Require(Now() <= MasterTower::Instance().Get(run.tower)->End + SettlingTime, "塔の探索は終了しました。");
}

// ---- the exploration team

std::uint32_t Explorers::Power() const {
  std::int64_t power = 0;
  for (auto& tag : special) power += tag->CombatPower;
  for (int i = 0; i < std::min<std::int64_t>(regular.Count(), maxRegular); ++i) power += regular[i]->CombatPower;
  return static_cast<std::uint32_t>(power);
}

Explorers ExplorersOf(const Player& player, const MasterTowerRecord& tower) {
  constexpr int MostFavored = 3;
  auto tags = Records<CommonTowerRegularTag>::Empty();
  for (auto& rider : player.riders)
    if (auto tag = BestTagOf(player, *rider, tower.Id); IsId(tag->RiderId)) tags.Add(tag);
  tags.Sort([](auto& a, auto& b) { return a->CombatPower > b->CombatPower; });
  Explorers team;
  for (auto& tag : tags) {
    bool isSpecial = team.special.Count() < MostFavored && IsFavored(tag->RiderId, tower);
    Append(isSpecial ? team.special : team.regular, *tag);
  }
  team.maxRegular = ConstantOf(EnumConfig::TOWER_INITIAL_REGULAR_TAG_NUM) +
                    player.AmountOf(EnumItemType::TOWER_REGULAR_TAG_UP, tower.TowerRegularTagUpItem);
  return team;
}

// ---- floors

std::uint32_t TopFloorOf(const MasterTowerRecord& tower) {
  std::uint32_t top = 0;
  for (auto& row : MasterTowerFloor::Instance().GetList(tower.MasterTowerFloorId))
    if (!row.LoopFlag) top = std::max(top, row.UpperFloor);
  return top;
}

CommonTowerFloorInfo FloorInfoOf(const Player& player, const TowerRun& run) {
  auto tower = MasterTower::Instance().Get(run.tower);
  return {run.floor, run.progress, RecommendedPowerOf(run), ExplorersOf(player, *tower).maxRegular};
}

Array<Ref<CommonTowerFloorEvent>> DrawEvents(Player& player, TowerRun& run) {
  std::uint32_t remaining = FullProgress - run.progress;
  int steps = static_cast<int>((remaining + run.progressPerStep - 1) / run.progressPerStep);
  while (run.steps.Count() < steps) run.steps.Add(DrawStep(player, run));

  auto events = Array<Ref<CommonTowerFloorEvent>>::Empty();
  auto add = [&](Event kind) -> CommonTowerFloorEvent& { return Append(events, {.EventType = Number(kind)}); };
  if (run.hasFallen) add(Event::FALL_DOWN);
  if (!run.progress) add(Event::START);
  for (int i = 0; i < steps; ++i) {
    const TowerStep& step = *run.steps[i];
    auto& event = add(static_cast<Event>(step.event));
    if (step.who) {
      PlayerProfile friendMet = ProfileOf(player, step.who);
      event.RiderCategoryId = friendMet.rider;
      event.TavrinId = friendMet.tavrin;
    }
    if (step.find) event.Item = New<CommonAllItem>(Number(step.find->type), step.find->id, step.find->amount);
  }
  add(FloorDragonOf(run) ? Event::FLOOR_BOSS : Event::GOAL);
  return events;
}

bool IsAtFloorsEnd(const TowerRun& run) { return run.progress >= FullProgress; }

void MoveTo(TowerRun& run, std::uint32_t floor, std::uint32_t progress) {
  run.floor = floor;
  run.progress = progress;
  run.steps.Clear();
  run.floorBoss = nullptr;
  if (!run.toppedAt && floor > TopFloorOf(*MasterTower::Instance().Get(run.tower))) run.toppedAt = Now();
}

CommonTowerFloorClearRewardInfo ClearFloor(Player& player, TowerRun& run) {
  auto rewards = TowerFloors::RewardsAt(run.tower, run.floor);
  auto received = player.Give(ItemsOf(rewards));
  NoteDeed(player, Deed::TOWER_FLOOR_CLEAR);
  MoveTo(run, run.floor + 1);
  return {rewards.ToArray(), received.Any([](auto& item) { return !item->ConvertedToArray.IsNull(); })};
}

void FallFromFloorBoss(TowerRun& run) {
  run.progress -= std::min(run.progress, ConstantOf(EnumConfig::TOWER_FALL_DOWN_PROGRESS));
  run.hasFallen = true;
}

}  // namespace velden::sandbox
