#include "home/missions/mission_row.h"

#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "basics/utility.h"
#include "home/missions/mission_master.h"
#include "home/missions/mission_screen.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(MissionRow)

namespace {

std::int64_t EndTimeOf(const MissionEntry& info, const MissionMaster& master) {
  if (info.Type == EnumGameMissionType::LIMITED) return static_cast<std::int64_t>(SpanOfTerm(master.TermId).end);
  return info.Type == EnumGameMissionType::DAILY ? info.Owner->DailyEndTime : info.Owner->WeeklyEndTime;
}

}  // namespace

void MissionRow::Created() {
  OnClick(_receiveBtn, [this] { OnClickedReceiveBtn(); });
  OnClick(_informationBtn, [this] { return OnClickedInformationBtn(); });
}

void MissionRow::Setup(const MissionEntry& info) {
  _info = info;
  const CommonGameMissionRecord& mission = *info.Mission;
  MissionMaster master = MissionMasterOf(info.Type, mission.Id);
  _titleText->text = MissionTitle(master.DisplayName);
  _progressBar->Setup(mission.ValueNow, mission.ValueMax);

  _isNew = !mission.IsClear && !mission.IsReceive && !info.Owner->SeenMissions.IsSeen(info.Type, mission.Id);
  _newIcon->SetActive(_isNew);

  _allThumbnailController->gameObject().SetActive(mission.RewardListArray.Count() > 0);
  if (mission.RewardListArray.Count() > 0) {
    const CommonAllItem& reward = *mission.RewardListArray[0];
    _allThumbnailController->SetFitted(static_cast<EnumItemType>(reward.ItemType), reward.ItemId, reward.Amount,
                                       {.isUnowned = true, .isLvMax = true});
  }

  _receivedIcon->SetActive(mission.IsReceive);
  _receiveBtn->gameObject().SetActive(!mission.IsReceive);
  _receiveBtn->interactable = mission.IsClear;
  _remainingTimeBlock->SetActive(!mission.IsReceive && info.Type != EnumGameMissionType::REGULAR);
  _endTime = EndTimeOf(info, master);
  UpdateRemainingTime();
}

void MissionRow::UpdateRemainingTime() {
  if (!_info.Mission) return;
  std::int64_t seconds = _endTime - static_cast<std::int64_t>(Utility::GetServerTimeNow());
  if (std::exchange(_remainingTime, seconds) != seconds) _remainingTimeText->text = TextOfTimeLeft(seconds);
}

void MissionRow::NoteNewMarkSeen() {
  if (IsActive() && std::exchange(_isNew, false))
    _info.Owner->NewMissionList.emplace_back(_info.Type, _info.Mission->Id);
}

void MissionRow::OnClickedReceiveBtn() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _info.Owner->Receive(_info.Mission);
}

Task MissionRow::OnClickedInformationBtn() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  return _info.Owner->Explain(_info.Mission);
}

}  // namespace velden
