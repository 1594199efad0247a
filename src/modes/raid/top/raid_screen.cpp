#include "modes/raid/top/raid_screen.h"

#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "master/raid/raid_rewards.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "modes/raid/ranking/raid_group_modal.h"
#include "modes/tower/tower_ways.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/raid_bonus.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "storage/records/mode_records.h"

namespace velden {

VELDEN_COMPONENT(RaidScreen, "UICanvasRaidTopController")

namespace {

Ref<CommonRaidGroupInfo> Group() {  // null: none
  auto& groups = TowerCommon::state->RaidGroups;
  return groups.Count() ? groups[0] : nullptr;
}

String GroupId() { return Group() ? Group()->GroupId : ""; }

// How many more dragons the group must defeat for the next mission; 0: all missions are done.
std::uint32_t DefeatsToNextMission(std::uint32_t defeats) {
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (tower)
    for (auto& mission : MasterTowerDefeatMission::Instance().GetListOrNone(tower->MasterTowerDefeatMissionId))
      if (mission.DefeatNum > defeats) return mission.DefeatNum - defeats;
  return 0;
}

}  // namespace

RaidScreen::RaidScreen() : RaidScreenBase(EnumRaidBattleType::RAID_BATTLE) {}

void RaidScreen::ShowPartsOfThisRaid() {
  constexpr std::uint32_t Min = FirstBonusIndex, Max = LastBonusIndex;
  _towerId = TowerCommon::CurrentTowerId();
  _groupId = GroupId();
  auto choices = RaidLocalData::Load();
  if (const std::uint32_t* kept = choices.StaminaBonusByTower.Find(_towerId); kept && HasBoss())
    _bonusIndex = std::clamp(*kept, Min, Max);
  ShowBonus();
  ShowProgress();

  OnClick(_staminaMagnificationResetButton, [this] { ChooseBonus(Min, Se::SND_SYSTEM_RESET); });
  OnClick(_staminaMagnificationMinusButton, [this] { ChooseBonus(_bonusIndex - 1, Se::SND_SYSTEM_CURSOR); });
  OnClick(_staminaMagnificationPlusButton, [this] { ChooseBonus(_bonusIndex + 1, Se::SND_SYSTEM_CURSOR); });
  OnClick(_staminaMagnificationMaxButton, [this] { ChooseBonus(Max, Se::SND_SYSTEM_UNDERCURSOR); });
  OnClick(_damageRankButton, &RaidScreen::OpenDamageRanking);
  OnClick(_towerButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    TowerWays::ReturnToTower(this);
  });
}

void RaidScreen::Destroyed() {
  RaidScreenBase::Destroyed();
  if (_towerId.IsNullOrEmpty()) return;
  RaidLocalData file = RaidLocalData::Load();
  file.StaminaBonusByTower[_towerId] = HasStarted() ? FirstBonusIndex : _bonusIndex;
  file.Save();
}

// ---- the group's dragon

void RaidScreen::ShowProgress() const {
  auto group = Group();
  _dragonNumberText->text = group ? Format("{0}体目", group->DefeatNum + 1) : "体目";
  _dragonNumberText->gameObject().SetActive(HasBoss());
  _damageRankButton->gameObject().SetActive(HasBoss());
  std::uint32_t defeatsLeft = HasBoss() && group ? DefeatsToNextMission(group->DefeatNum) : 0;
  _nextMissionAnimator->gameObject().SetActive(defeatsLeft > 0);
  _nextMissionText->text = Format("次の討伐ミッションまであと{0}体", defeatsLeft);
}

void RaidScreen::Update() {
  RaidScreenBase::Update();
  if (_nextMissionAnimator->gameObject().activeSelf() && _nextMissionAnimator->CurrentState().normalizedTime >= 1)
    _nextMissionAnimator->gameObject().SetActive(false);
  _remainingTimeBlock->SetActive(HasBoss());
  if (HasBoss()) _remainingTimeText->text = TowerSchedule::GroupCountdown();
}

Task RaidScreen::OpenDamageRanking() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<RaidGroupModal> ranking(RaidGroupModal::PREFAB);
  ranking->Open();
  co_await ranking.Closed();
}

// ---- the stamina bonus

Ref<MasterRaidGuardianDragonStaminaBonusRecord> RaidScreen::ChosenBonus() const {
  auto rows = MasterRaidGuardianDragonStaminaBonus::Instance().Records();
  int index = std::min(static_cast<int>(_bonusIndex), rows.Count() - 1);
  return index < 0 ? nullptr : rows[index];
}

String RaidScreen::StaminaBonusId() const { return ChosenBonus() ? ChosenBonus()->Id : ""; }

std::uint32_t RaidScreen::StaminaCost() const { return RaidBonus::Of(ChosenBonus()).StaminaCost(); }
std::uint32_t RaidScreen::MostBlessings() const { return RaidBonus::Of(ChosenBonus()).MostBlessings(); }
std::uint32_t RaidScreen::BonusPercent() const { return ChosenBonus() ? ChosenBonus()->DamageBonusRate / 100 : 0; }

void RaidScreen::ChooseBonus(std::uint32_t index, std::int32_t se) {
  PlaySe(se);
  _bonusIndex = std::clamp(index, FirstBonusIndex, LastBonusIndex);
  ShowBonus();
  ShowBlessings();
}

void RaidScreen::ShowBonus() {
  bool isLeast = _bonusIndex == FirstBonusIndex;
  bool isMost = _bonusIndex == LastBonusIndex;
  for (Button* less : {_staminaMagnificationResetButton.get(), _staminaMagnificationMinusButton.get()})
    less->interactable = HasBoss() && !isLeast;
  for (Button* more : {_staminaMagnificationPlusButton.get(), _staminaMagnificationMaxButton.get()})
    more->interactable = HasBoss() && !isMost;
  _staminaMagnificationText->text = Format("×{0}", RaidBonus::Of(ChosenBonus()).staminaTimes);
  _blessMaxText->text = Format("守護竜特効は{0}個まで", MostBlessings());
}

// ---- the battle

// Others fight the same dragon, and the group's time runs out. So this asks the servers again before anything is paid.
Task RaidScreen::OnBattleClicked() {
  if (!co_await RefreshOrLeave() || co_await TowerWays::LeaveEndedTower(this)) co_return;
  if (std::max(StaminaBeforeStart(), TowerStaminaClock::RaidStaminaNow()) >= StaminaCost()) {
    co_await RaidScreenBase::OnBattleClicked();
    co_return;
  }
  if (co_await AskYesNo("守護竜戦スタミナ不足",
                        "クエストに出発するための\n守護竜戦スタミナが不足しています。\n回復しますか？"))
    co_await OpenStaminaRecovery();
}

TaskOf<bool> RaidScreen::RefreshOrLeave() {
  {
    LoadingHold loading;
    Ref<AnyCall> call = RaidRequest::AllResources(_towerId);
    if (!co_await WebRequestManager::RunInOrder({call})) co_return false;
  }
  if (TowerFloors::IsDefeatUnseen()) {
    co_await TowerWays::LeaveForResult(this, /*fades=*/true).IgnoringResult();
    co_return false;
  }
  if (IsBossUnchanged() && GroupId() == _groupId) {
    ShowLatest();
    co_return true;
  }
  co_await TellAndWait("守護竜戦", "戦う守護竜が変わりました。\n最新の情報を表示します。", Se::SND_SYSTEM_DECIDE, {});
  LoadScene(this, SceneName::Raid);
  co_return false;
}

}  // namespace velden
