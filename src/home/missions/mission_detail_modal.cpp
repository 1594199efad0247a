#include "home/missions/mission_detail_modal.h"

#include "api/mission/game_mission_request.h"
#include "api/mission/mission_calls.h"
#include "api/mission/missions.h"
#include "api/user/user_request.h"
#include "engine/ui/canvas.h"
#include "engine/values/find_by_id.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "home/missions/mission_common.h"
#include "master/missions/missions.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(TrophyThumbnail, "TrophyThumbController")
VELDEN_COMPONENT(MissionDetailModal, "GameMissionDetailModalController")

namespace {

const Array<Ref<CommonGameMissionRecord>>& BeginnerMissionsNow() {
  return VeldenManager::state->missions->summary->OpenBeginnerMissionsArray;
}

std::uint32_t LastBeginnerMissionNumber() {
  std::uint32_t last = 1;
  for (auto& row : MasterGameMissionBeginner::Instance().Records()) last = std::max(last, row.SortNumber);
  return last;
}

Ref<CommonGameMissionRecord> FinishedBeginnerMission() {
  auto& open = BeginnerMissionsNow();
  auto* finished = open.IsNullOrEmpty() ? nullptr : open.Find([](auto& mission) { return IsRewardWaiting(*mission); });
  return finished ? *finished : nullptr;
}

bool IsStillOpen(const CommonGameMissionRecord& mission) {
  auto listed = FindById(BeginnerMissionsNow(), &CommonGameMissionRecord::Id, mission.Id);
  return listed && !listed->IsReceived;
}

}  // namespace

void TrophyThumbnail::Setup(EnumGameMissionTrophy trophy) {
  Ptr<CanvasGroup> group = gameObject().GetOrAdd<CanvasGroup>();
  group->alpha = 0;
  _amountText->text = "×1";
  String path = Format("UI/IconTrophy/Atlas/icon_mission_trophy_0{0}", std::clamp(static_cast<int>(trophy), 1, 4));
  _icon.Load(_iconImage, path, Guard(this, [group] { group->alpha = 1; }));
}

TaskOf<MissionOutcome> MissionDetailModal::Open(EnumGameMissionType type, Ref<CommonGameMissionRecord> mission) {
  SubScreen<MissionDetailModal> modal(type == EnumGameMissionType::BEGINNER ? BeginnerPrefab : PREFAB);
  modal->Show(type, mission);
  co_return co_await modal.Result();
}

void MissionDetailModal::Show(EnumGameMissionType type, const Ref<CommonGameMissionRecord>& mission) {
  _mission = mission;
  _master = MissionMasterOf(type, mission->Id);
  _titleText->text = ShortMissionTitle(_master.DisplayName);
  _explanationText->text = _master.Description;
  _progressBar->Setup(mission->ValueNow, mission->ValueMax);
  for (auto& reward : mission->RewardListArray)
    _thumbnailTemplate.Create(_rewardContent.get())
        ->SetFitted(static_cast<EnumItemType>(reward->ItemType), reward->ItemId, reward->Amount,
                    {.isUnowned = true, .isFullyGrown = true});
  if (type == EnumGameMissionType::REGULAR) _trophyTemplate.Create(_rewardContent.get())->Setup(_master.Trophy);
  if (type == EnumGameMissionType::BEGINNER) SetupBeginner();

  bool canReceive = type == EnumGameMissionType::BEGINNER && IsRewardWaiting(*mission);
  bool canChallenge = !mission->IsReceived && !mission->IsClear && CanJump(_master.JumpSceneType);
  _closeButton->gameObject().SetActive(!canReceive);
  _challengeButton->gameObject().SetActive(canReceive || canChallenge);
  _challengeButton->label->text = canReceive ? "受け取る" : "挑戦する";
  if (canReceive)
    OnClick(_challengeButton, &MissionDetailModal::ReceiveFinishedMissions);
  else
    OnClick(_challengeButton, &MissionDetailModal::OnClickedChallengeButton);

  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void MissionDetailModal::SetupBeginner() {
  _clearedMask->SetActive(IsRewardWaiting(*_mission));
  OnClick(_rewardListButton, &MissionDetailModal::OnClickedRewardListButton);
  _missionTipsText->text = _master.HintMessage;
  _missionNumberText->text = ToText(_master.SortNumber);
  std::uint32_t last = LastBeginnerMissionNumber();
  _missionCountText->text = ToText(last);
  _slider->SetValue(static_cast<float>(_master.SortNumber) / static_cast<float>(last));
}

void MissionDetailModal::OnClickedChallengeButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Jump(this, _master.JumpSceneType, _master.ConditionType, _master.ConditionId);
}

void MissionDetailModal::OnClickedRewardListButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  result->asksForRewardList = true;
  gameObject().Destroy();
}

Task MissionDetailModal::ReceiveFinishedMissions() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  MissionOutcome& outcome = *result;
  for (Ref<CommonGameMissionRecord> mission = _mission; mission;) {
    NewBelongings news;
    auto received = co_await SendChange(GameMissionRequest::Receive(EnumGameMissionType::BEGINNER, mission->Id),
                                        Refresh::AfterReceiving().Then(UserRequest::Profile()));
    if (received) mission->IsReceived = true;  // if the refresh failed, the state still lists it as open
    if (mission->Id == MasterGameMissionBeginner::BeginnerMissionIdOrderOpen)
      outcome.unlocksOrders = !IsStillOpen(*mission);
    outcome.overflows |= news.HaveOverflowed(mission->RewardListArray);
    if (!received) {
      outcome.received.AddAll(news.SinceThen().Items());  // though the answer was lost
      break;
    }
    outcome.received.AddAll(received->RewardListArray);
    String name = MissionMasterOf(EnumGameMissionType::BEGINNER, mission->Id).DisplayName;
    if (!name.IsNullOrEmpty()) outcome.finishedMissions.push_back(name);
    mission = FinishedBeginnerMission();  // the next mission may already be done, too
  }

  gameObject().Destroy();
}

}  // namespace velden
