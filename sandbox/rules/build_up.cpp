// Raising riders and tavrins: levels, limit breaks, potential and trust. Each costs as much as the steps that the
// client shows, and is refused if the client wouldn't offer the step.
#include "api/box/rider_calls.h"
#include "api/box/tavrin_calls.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/id.h"
#include "master/riders/riders.h"
#include "master/system/tutorial.h"
#include "roster/build_up/ladder/ladders.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/gifts.h"
#include "sandbox/player/pay_for_buildup.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"

namespace velden::sandbox {
namespace {

BuildupLadder LadderOf(BuildupType type, const Player& player, const Rider& rider) {
  return RiderLadder(type, RiderInfo::Create(RiderView(player, rider)));
}
BuildupLadder LadderOf(BuildupType type, const Tavrin& tavrin) {
  return TavrinLadder(type, TavrinInfo::Create(New<CommonBoxTavrin>(TavrinView(tavrin))));
}

// Pays for all levels up to this one, and counts a deed for each. Gives the player their rewards, and returns them.
Array<Ref<CommonAllItem>> RaiseLevel(Player& player, const BuildupLadder& ladder, std::uint32_t& level,
                                     std::uint32_t toLevel, Deed deed) {
  PayForBuildup(player, ladder, toLevel);
  NoteDeed(player, deed, toLevel - level);
  auto rewards = Array<Ref<CommonAllItem>>::Empty();
  while (level < toLevel) {
    int index = ladder.IndexOf(++level);
    if (index == BuildupLadder::NoStep || !ladder.Steps()[index].Reward) continue;
    player.Give({ItemOf(Append(rewards, *ladder.Steps()[index].Reward))});
  }
  return rewards;
}

template <class From, class To>
void CopyCombatPower(const From& from, To& to) {
  to.MaxTotalCombatPower = from.MaxTotalCombatPower;
  to.TotalCombatPower = from.TotalCombatPower;
  to.TotalCombatPowerBefore = from.TotalCombatPowerBefore;
}

}  // namespace

// ---- riders

VELDEN_RULE(BoxRiderLevelup) {
  std::uint32_t powerBefore = TotalCombatPower(player);
  Rider& rider = RiderOf(player, in.MasterRiderId);
  out.RewardItemsArray =
      RaiseLevel(player, LadderOf(BuildupType::LEVELUP, player, rider), rider.level, in.ToLevel, Deed::LEVELUP_RIDER);

  out.Rider = RiderView(player, rider);
  String city = MasterRiderCategory::Instance().Get(PersonOf(rider))->MasterCityId;
  auto bless = FindById(CityBlessViews(player), &CommonBoxCityBless::MasterCityId, city);
  out.CityBless = bless ? bless : New<CommonBoxCityBless>(CommonBoxCityBless{.MasterCityId = NoId});
  FillCombatPower(player, powerBefore, out);
}

VELDEN_RULE(BoxRiderLimitBreak) {
  Rider& rider = RiderOf(player, in.MasterRiderId);
  PayForBuildup(player, LadderOf(BuildupType::LIMIT_BREAK, player, rider), rider.maxLevel + in.BreakCount);
  rider.maxLevel += in.BreakCount;
  out.Rider = RiderView(player, rider);
}

VELDEN_RULE(BoxRiderTrueLimitBreak) {
  Rider& rider = RiderOf(player, in.MasterRiderId);
  BuildupLadder ladder = LadderOf(BuildupType::TRUE_LIMIT_BREAK, player, rider);
  auto step = std::ranges::find(ladder.Steps(), in.TrueBreakCount, &BuildupStep::TrueBreakCount);
  PayForBuildup(player, ladder, step == ladder.Steps().end() ? 0 : step->Level);
  rider.trueBreaks = in.TrueBreakCount;
  out.Rider = RiderView(player, rider);
}

VELDEN_RULE(BoxRiderPotentialLevelup) {
  std::uint32_t powerBefore = TotalCombatPower(player);
  Rider& rider = RiderOf(player, in.MasterRiderId);
  PayForBuildup(player, LadderOf(BuildupType::POTENTIAL, player, rider), in.ToPotentialLevel);
  rider.potential = in.ToPotentialLevel;
  out.Rider = RiderView(player, rider);
  FillCombatPower(player, powerBefore, out);
}

VELDEN_RULE(BoxRiderTrustLevelup) {
  std::uint32_t powerBefore = TotalCombatPower(player);
  Rider& asked = RiderOfPerson(player, in.MasterRiderCategoryId);
  PayForBuildup(player, LadderOf(BuildupType::TRUST, player, asked), in.ToLevel);
  String trustPerson = GrowthRules::TrustPersonOf(in.MasterRiderCategoryId);
  for (auto& rider : player.riders)
    if (GrowthRules::TrustPersonOf(PersonOf(*rider)) == trustPerson) rider->trust = in.ToLevel;
  FillCombatPower(player, powerBefore, out);
}

VELDEN_RULE(BoxRiderInfoByCategories) {
  auto riders = RiderViews(player);
  for (const String& person : in.MasterRiderCategoryIdListArray) {
    auto& found = Append(out.BoxRiderCategoriesArray, {person, Array<Ref<CommonBoxRider>>::Empty()});
    for (auto& rider : riders)
      if (rider->MasterRiderCategoryId == person) Append(found.RidersArray, *rider);
  }
}

// ---- tavrins

VELDEN_RULE(BoxRiderTavrinLevelup) {
  std::uint32_t powerBefore = TotalCombatPower(player);
  Tavrin& tavrin = TavrinOf(player, in.MasterRiderCategoryId, in.MasterTavrinId);
  out.RewardItemsArray =
      RaiseLevel(player, LadderOf(BuildupType::LEVELUP, tavrin), tavrin.level, in.ToLevel, Deed::LEVELUP_TAVRIN);
  *out.Tavrin = TavrinView(tavrin);
  FillCombatPower(player, powerBefore, out);
}

VELDEN_RULE(BoxRiderTavrinLimitBreak) {
  Tavrin& tavrin = TavrinOf(player, in.MasterRiderCategoryId, in.MasterTavrinId);
  PayForBuildup(player, LadderOf(BuildupType::LIMIT_BREAK, tavrin), tavrin.maxLevel + in.BreakCount);
  tavrin.maxLevel += in.BreakCount;
  *out.Tavrin = TavrinView(tavrin);
}

// ---- their twins in the tutorial

VELDEN_RULE(TutorialBoxRiderLevelup) {
  auto done = RunRule<OutputBoxRiderLevelup>(player, InputBoxRiderLevelup{in.MasterRiderId, in.ToLevel});
  if (player.tutorialStep == Number(EnumTutorialStep::LEVEL_UP_SCENE)) {
    player.tutorialStep = Number(EnumTutorialStep::LEVEL_UP_RIDER);
    player.Give(GiftForLevelLesson());
  }
  out = {done->Rider, done->CityBless, player.tutorialStep, done->RewardItemsArray};
  CopyCombatPower(*done, out);
}

VELDEN_RULE(TutorialBoxRiderTavrinLevelup) {
  auto done = RunRule<OutputBoxRiderTavrinLevelup>(
      player, InputBoxRiderTavrinLevelup{in.MasterRiderCategoryId, in.MasterTavrinId, in.ToLevel});
  if (player.tutorialStep == Number(EnumTutorialStep::TAVRIN_EGG_HATCH))
    player.tutorialStep = Number(EnumTutorialStep::LEVEL_UP_TAVRIN);
  out = {done->Tavrin, player.tutorialStep, done->RewardItemsArray};
  CopyCombatPower(*done, out);
}

VELDEN_RULE(TutorialForcedOperationBoxRiderTrustLevelup) {
  auto done =
      RunRule<OutputBoxRiderTrustLevelup>(player, InputBoxRiderTrustLevelup{in.MasterRiderCategoryId, in.ToLevel});
  std::uint32_t operation = Number(EnumTutorialForcedOperation::TRUST_LEVEL_UP);
  if (!player.forcedOperations.Contains(operation)) player.forcedOperations.Add(operation);
  out.CompletedOperationsArray = player.forcedOperations.ToArray();
  CopyCombatPower(*done, out);
}

VELDEN_RULE(BoxRiderTavrinProficiencyLimitBreak) {
  const String& species = in.MasterTavrinCategoryId;
  Require(UnitStats::ProficiencySpeciesOf(species) == species, "そのタヴリンの熟練度はありません。");
  std::uint32_t limit = ProficiencyView(player, species).LimitLevel;
  Require(limit >= GrowthRules::LastCommonProficiencyCap(), "熟練度Lvの上限は、まだ解放できません。");
  PayForBuildup(player, ProficiencyLadder(species), limit + in.BreakCount);
  auto held = FindById(player.proficiencies, &Proficiency::category, species);
  (held ? *held : Append(player.proficiencies, {species})).boughtLimit = limit + in.BreakCount;
  *out.TavrinProficiency = ProficiencyView(player, species);
}

// The battle that raised the limit has already announced it. This repeats the news if the app was killed before the
// player had closed it.
VELDEN_RULE(ProficiencyTavrinProficiencyCheckLimitRelease) {
  std::uint32_t limit = CommonProficiencyLimit(player), before = player.unseenRiseFrom;
  *out.TavrinProficiencyLimitLevel = {before != 0, before ? before : limit, limit};
}

VELDEN_RULE(ProficiencyTavrinProficiencyViewLimitRelease) {
  Require(in.LimitLevel <= CommonProficiencyLimit(player), "熟練度Lvの上限は、まだ解放されていません。");
  player.unseenRiseFrom = 0;
}

}  // namespace velden::sandbox
