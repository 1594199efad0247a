// The climb: its floors, its walks, and what is found on them.
#include "api/shared/item.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower_calls.h"
#include "engine/values/rate.h"
#include "master/items/tower_items.h"
#include "master/tower/tower_lotteries.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rule.h"
#include "sandbox/rules/events.h"
#include "sandbox/rules/tower_others.h"

namespace velden::sandbox {
namespace {

using Event = EnumTowerFloorEventType;

// What the player's blessings for the climb add to each step, per 10,000. They are never used up.
std::uint64_t ProgressUpOf(const Player& player) {
  std::uint64_t sum = 0;
  for (auto& blessing : MasterItemTowerBless::Instance().Records())
    if (blessing.Effect == Number(EnumTowerBlessEffect::PROGRESS_UP) &&
        player.AmountOf(EnumItemType::TOWER_BLESS, blessing.Id))
      sum += blessing.Value;
  return sum;
}

// Weaker teams climb more slowly, and find more on a floor. Bonuses on speed count for every team.
std::uint32_t ProgressPerStep(const Player& player, const TowerRun& run) {
  Explorers team = ExplorersOf(player, *MasterTower::Instance().Get(run.tower));
  auto tags = Records<Tag>::Empty();
  auto add = [&](auto& tag) { Append(tags, {.rider = tag->RiderId, .tavrin = tag->TavrinId}); };
  for (auto& tag : team.special) add(tag);
  for (int i = 0; i < std::min<int>(team.regular.Count(), team.maxRegular); ++i) add(team.regular[i]);
  std::uint64_t progress = ConstantOf(EnumConfig::TOWER_PROGRESS_PER_STEP_BASIS) * std::uint64_t{team.Power()} /
                           std::max(FloorInfoOf(player, run).RecomCombatPower, 1u);
  progress = std::clamp<std::uint64_t>(progress, ConstantOf(EnumConfig::TOWER_LOWER_PROGRESS_PER_STEP),
                                       ConstantOf(EnumConfig::TOWER_UPPER_PROGRESS_PER_STEP));
  return Rate::WithBonus(ProgressUpOf(player)).Of(progress) + ProgressBonusIn(run.tower, player, tags);
}

void AddFind(Array<Ref<CommonAllItem>>& finds, const Item& find) {  // each kind once
  auto known = FindById(finds, &CommonAllItem::ItemId, find.id);
  if (known && known->ItemType == Number(find.type))
    known->Amount += find.amount;
  else
    Append(finds, {Number(find.type), find.id, find.amount});
}

// If there are too many lenders, the weakest of the old ones leaves.
void AddSupporter(TowerRun& run, PlayerNo who) {
  auto& lenders = run.supporters;
  auto powerOf = [&](PlayerNo lender) { return SupportPowerOf(run.tower, lender); };
  lenders.Remove(who);
  if (lenders.Count() && lenders.Count() >= static_cast<int>(ConstantOf(EnumConfig::MAX_FRIEND_PARTY_NUM_IN_TOWER)))
    lenders.RemoveAt(std::ranges::min_element(lenders.data(), lenders.dataEnd(), {}, powerOf) - lenders.data());
  lenders.Add(who);
}

void TakeStep(Player& player, TowerRun& run, const TowerStep& step, OutputTowerEnd& out) {
  *run.exploration = Spend(StaminaNow(*run.exploration), ConstantOf(EnumConfig::CONSUME_STAMINA_PER_STEP));
  run.progress = std::min(run.progress + run.progressPerStep, 10000u);
  if (step.event != Number(Event::NONE)) NoteDeed(player, Deed::TOWER_EVENT);
  if (step.find) {
    player.Give({*step.find});
    AddFind(step.event == Number(Event::BLESS) ? out.TowerBlessListArray : out.ProgressRewardListArray, *step.find);
  }
  if (step.who) {
    AddSupporter(run, step.who);
    Append(out.MetPartyListArray, *SupportPartyOf(step.who));
  }
  if (step.event == Number(Event::GROUP_BOSS)) out.RaidBossListArray = {MeetGroupBoss(player, run)};
}

}  // namespace

VELDEN_RULE(TowerList) {
  if (auto tower = CurrentTower()) out.MasterTowerIdListArray = {tower->Id};
}

VELDEN_RULE(TowerResource) {
  TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  if (in.Stamina) Append(out.StaminaArray, ViewOf<CommonTowerStamina>(StaminaNow(*run.exploration)));
  if (in.Floor) Append(out.FloorInfoArray, FloorInfoOf(player, run));
  if (in.SupportParties) out.SupportPartiesArray = {SupportPartiesOf(run)};
  if (in.RegularTag) {
    Explorers team = ExplorersOf(player, *MasterTower::Instance().Get(run.tower));
    out.RegularTagArray = {team.regular};
    out.SpecialRegularTagArray = {team.special};
  }
  out.HasClimbBegun = run.progressPerStep > 0;
}

VELDEN_RULE(TowerStart) {
  TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  RequireClimbOpen(run);
  run.progressPerStep = ProgressPerStep(player, run);
  out = {DrawEvents(player, run), run.progressPerStep};
}

VELDEN_RULE(TowerEnd) {
  TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  RequireClimbOpen(run);
  Require(run.progressPerStep > 0, "塔の探索が始まっていません。");
  auto events = DrawEvents(player, run);
  Require(in.Step <= static_cast<std::uint32_t>(events.Count()), "その先には進めません。");
  out.BeforeFloorInfo = New<CommonTowerFloorInfo>(FloorInfoOf(player, run));
  for (std::uint32_t i = 0; i < in.Step; ++i) switch (static_cast<Event>(events[i]->EventType)) {
      case Event::START:
        break;
      case Event::FALL_DOWN:
        run.hasFallen = false;
        break;
      case Event::FLOOR_BOSS:
        out.SoloRaidBossListArray = {MeetFloorBoss(run)};
        break;
      case Event::GOAL:
        out.FloorClearRewardInfo = New<CommonTowerFloorClearRewardInfo>(ClearFloor(player, run));
        out.TowerSummaryListArray = FriendsIfPassed(player, run);
        break;
      default:
        TakeStep(player, run, *run.steps[0], out);
        run.steps.RemoveAt(0);
    }
  out.AfterFloorInfo = New<CommonTowerFloorInfo>(FloorInfoOf(player, run));
}

}  // namespace velden::sandbox
