// A build-up from its confirmation to the last window of its result.
#include "api/box/rider_calls.h"
#include "api/box/rider_request.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrin_request.h"
#include "api/party/party.h"
#include "api/tutorial/tutorial_twin.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "master/riders/riders.h"
#include "master/system/tutorial.h"
#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/result/after_levelup.h"
#include "roster/build_up/result/buildup_show.h"
#include "roster/build_up/result/tavrin_cries.h"
#include "roster/build_up/select/confirm_modals.h"
#include "roster/build_up/select/step_screen.h"
#include "roster/items/items_received_modal.h"
#include "sound/players/sound_player.h"
#include "sound/rider_voices.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/economy/rewards.h"
#include "state/home/city_bless_info.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

Refresh ItemsAndAchievements(bool withEggs) {
  InputUserResource parts{.BoxItem = true, .BoxEgg = withEggs};
  parts.GameMissionInfo = parts.NewPresent = parts.BoxEmblem = true;
  return Refresh().Resources(parts);
}

std::uint32_t HomeBlessingRank(const RiderInfo& rider) {
  auto bless = Owned::CityBless(MasterRiderCategory::Instance().Get(rider.MasterRiderCategoryId)->MasterCityId);
  return bless ? bless->Rank : 0;
}

NewBelongings BelongingsAfterPaying(const BuildupMaterialList& materials) {
  NewBelongings news;
  for (auto& item : materials) news.NotePaid(item.ItemType, item.ItemId, item.ConsumeAmount);
  return news;
}

// Shows the rewards that the answer names. If the answer was lost, shows those of the steps that were taken.
template <class Output>
Task ShowLevelRewards(const Ref<Output>& answer, Rewards rewardsOfSteps, const NewBelongings& news) {
  if (answer) {
    rewardsOfSteps = {};
    rewardsOfSteps.AddAll(answer->RewardItemsArray);
  }
  return ShowReceived(rewardsOfSteps, {.type = ItemsReceivedModal::MODAL_TYPE::BUILDUP,
                                       .overflows = news.HaveOverflowed(rewardsOfSteps)});
}

}  // namespace

Task BuildupStepScreen::OnDecideButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  BuildupMaterialList items = _ladder.Materials().ConsumedItems();
  TaskOf<bool> confirm = _buildupType == BuildupType::LEVELUP
                             ? ConfirmLevelup(items)
                             : ConfirmBuildup(_buildupType, items, _ladder.UsedCommonItemName());
  if (!co_await std::move(confirm)) co_return;

  BuildupStep step = *_ladder.Chosen();
  if (step.IsTavrin && step.Type == BuildupType::LEVELUP)
    co_await LevelUpTavrin(step);
  else if (step.IsTavrin)
    co_await BreakTavrinLimit(step);
  else if (step.Type == BuildupType::LEVELUP)
    co_await LevelUpRider(step);
  else if (step.Type == BuildupType::LIMIT_BREAK)
    co_await BreakRiderLimit(step);
  else if (step.Type == BuildupType::TRUE_LIMIT_BREAK)
    co_await BreakRiderTrueLimit(step);
  else if (step.Type == BuildupType::POTENTIAL)
    co_await RaiseRiderPotential(step);
  else
    co_await RaiseRiderTrust(step);
}

// ---- what all kinds share

// After a failure the step stays chosen, so that the player can try again. If only the answer was lost, the unit has
// been raised.
template <class Output>
TaskOf<bool> BuildupStepScreen::Raise(Call<Output> call, Refresh refresh) {
  std::uint32_t levelBefore = CurrentLevel();
  bool isAnswered = co_await SendChange(call, refresh);
  FindTargetsAgain();
  if (!isAnswered && !IsChosenStepReached()) co_return false;
  co_await ShowRaised(levelBefore, CombatPowersIn(call.Answer()));
  co_return true;
}

std::uint32_t BuildupStepScreen::CurrentLevel() const {
  switch (_buildupType) {
    case BuildupType::TRUST:
      return _riderInfo->Trust;
    case BuildupType::POTENTIAL:
      return _riderInfo->PotentialLevel;
    case BuildupType::LEVELUP:
      return _tavrinInfo ? _tavrinInfo->Level : _riderInfo->Level;
    default:
      return _tavrinInfo ? _tavrinInfo->MaxLevel : _riderInfo->MaxLevel;
  }
}

Task BuildupStepScreen::ShowRaised(std::uint32_t levelBefore, std::optional<TotalCombatPowers> power) {
  _buildupButton->interactable = false;
  StoreRaisedTrust();
  BuildupOutcome outcome{.levelBefore = levelBefore, .levelAfter = CurrentLevel(), .power = power};
  if (_tavrinInfo)
    outcome.tavrinId = _tavrinInfo->Tavrin;
  else
    outcome.riderId = _riderInfo->Rider;
  co_await BuildupShow::Perform(_buildupType, outcome, Guard(this, [this] { OnRevealed(); }));
}

void BuildupStepScreen::FindTargetsAgain() {
  if (auto rider = Owned::Rider(_riderInfo->Rider)) _riderInfo = rider;
  if (_tavrinInfo)
    if (auto tavrin = Owned::Tavrin(_riderInfo->MasterRiderCategoryId, _tavrinInfo->Tavrin)) _tavrinInfo = tavrin;
}

bool BuildupStepScreen::IsChosenStepReached() const {
  BuildupLadder ladder = CreateLadder();
  return ladder.Steps()[ladder.IndexOf(_ladder.Chosen()->Level)].Status == StepStatus::REACHED;
}

Rewards BuildupStepScreen::RewardsUpTo(const BuildupStep& chosen) const {
  Rewards rewards;
  for (auto& step : _ladder.Steps())
    if (step.Reward && step.Level <= chosen.Level && step.Status != StepStatus::REACHED)
      rewards.Add(static_cast<EnumItemType>(step.Reward->ItemType), step.Reward->ItemId, step.Reward->Amount);
  return rewards;
}

// The new trust comes only with the refresh. It is stored here as well, so that the step isn't offered again if the
// refresh fails.
void BuildupStepScreen::StoreRaisedTrust() const {
  if (_buildupType != BuildupType::TRUST) return;
  String person = GrowthRules::TrustPersonOf(_riderInfo->MasterRiderCategoryId);
  for (auto& rider : VeldenManager::state->roster->riderList)
    if (GrowthRules::TrustPersonOf(rider->MasterRiderCategoryId) == person)
      rider->Trust = std::max(rider->Trust, _ladder.Chosen()->Level);
}

void BuildupStepScreen::OnRevealed() {
  PlaySe(Se::SND_SYSTEM_LB_STAMP);
  PlayVoice();
  RenewLadder();
  _stepTable->ShowSteps(_ladder);
}

void BuildupStepScreen::LoadVoices() {
  _soundPlayer = gameObject().GetOrAdd<SoundPlayer>();
  StartTask(_soundPlayer->LoadAndWait(
      _tavrinInfo ? TavrinCries::Bank : RiderCallPath(MasterRider::Instance().Get(_riderInfo->Rider)->ResourceId)));
}

void BuildupStepScreen::PlayVoice() const {
  constexpr std::int32_t LevelUp = 1500, LimitBreak = 1501, Trust = 1502;
  constexpr std::int32_t RiderVoices[] = {LevelUp, LimitBreak, LimitBreak, LevelUp, Trust};  // by BuildupType
  if (!_tavrinInfo) return _soundPlayer->Request(RiderVoices[static_cast<int>(_buildupType)]);
  TavrinCries::Play(*_soundPlayer, _tavrinInfo->MasterTavrinCategoryId);
}

// ---- the seven kinds

Task BuildupStepScreen::LevelUpRider(BuildupStep step) {
  std::uint32_t beforeLevel = _riderInfo->Level, beforeBlessingRank = HomeBlessingRank(*_riderInfo);
  Rewards rewards = RewardsUpTo(step);
  NewBelongings news = BelongingsAfterPaying(_ladder.Materials().ConsumedItems());
  auto call = RiderRequest::LevelUp(step.UnitId, step.Level);
  if (!co_await Raise(call, Refresh::AfterRiderLevelup())) co_return;
  co_await AfterLevelup::ShowRiderGains(_riderInfo, beforeLevel, _riderInfo->Level, beforeBlessingRank,
                                        HomeBlessingRank(*_riderInfo));
  co_await ShowLevelRewards(call.Answer(), rewards, news);
  ContinueTutorial();
}

Task BuildupStepScreen::LevelUpTavrin(BuildupStep step) {
  std::uint32_t beforeLevel = _tavrinInfo->Level;
  String owner = _riderInfo->MasterRiderCategoryId;
  Rewards rewards = RewardsUpTo(step);
  NewBelongings news = BelongingsAfterPaying(_ladder.Materials().ConsumedItems());
  auto call = TavrinRequest::LevelUp(owner, step.UnitId, step.Level);
  if (!co_await Raise(call, Refresh::AfterTavrinLevelup(owner))) co_return;
  co_await AfterLevelup::ShowTavrinGains(_tavrinInfo, beforeLevel, _tavrinInfo->Level);
  co_await ShowLevelRewards(call.Answer(), rewards, news);
  ContinueTutorial();
}

Task BuildupStepScreen::BreakRiderLimit(BuildupStep step) {
  auto call = RiderRequest::LimitBreak(step.UnitId, step.Level - _riderInfo->MaxLevel);
  return Raise(call, Refresh::AfterRiderLevelup()).IgnoringResult();
}

Task BuildupStepScreen::BreakTavrinLimit(BuildupStep step) {
  auto call =
      TavrinRequest::LimitBreak(_riderInfo->MasterRiderCategoryId, step.UnitId, step.Level - _tavrinInfo->MaxLevel);
  return Raise(call, ItemsAndAchievements(/*withEggs=*/true).Parties(EnumPartyType::QUEST)).IgnoringResult();
}

Task BuildupStepScreen::BreakRiderTrueLimit(BuildupStep step) {
  std::uint32_t before = GrowthRules::RiderCeiling(_riderInfo);
  auto call = RiderRequest::TrueLimitBreak(step.UnitId, step.TrueBreakCount);
  if (!co_await Raise(call, ItemsAndAchievements(/*withEggs=*/false))) co_return;
  co_await TellAndWait("限界突破上限Lv上昇", Format("限界突破上限Lv\n{0} → {1}", before, step.Level),
                       Se::SND_SYSTEM_CANCEL);
}

Task BuildupStepScreen::RaiseRiderPotential(BuildupStep step) {
  auto call = RiderRequest::RaisePotential(step.UnitId, step.Level);
  return Raise(call, Refresh::AfterRiderLevelup()).IgnoringResult();
}

Task BuildupStepScreen::RaiseRiderTrust(BuildupStep step) {
  bool isFirst = IsFirstGiftDue();
  auto call = RiderRequest::RaiseTrust(_riderInfo->MasterRiderCategoryId, step.Level);
  if (!co_await Raise(call, Refresh::AfterTrustLevelup())) co_return;
  if (isFirst) StartGuideAfterFirstGift();
}

}  // namespace velden
