#include "home/missions/mission_row.h"

#include "api/mission/missions.h"
#include "api/shared/item.h"
#include "basics/utility.h"
#include "frame/kit/each_second.h"
#include "home/missions/mission_master.h"
#include "home/missions/mission_screen.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(MissionRow)

namespace {

std::int64_t EndTimeOf(const MissionEntry& entry, const MissionMaster& master) {
  if (entry.Type == EnumGameMissionType::LIMITED) return static_cast<std::int64_t>(SpanOfTerm(master.TermId).end);
  return entry.Type == EnumGameMissionType::DAILY ? entry.Owner->DailyEndTime : entry.Owner->WeeklyEndTime;
}

}  // namespace

void MissionRow::Created() {
  OnClick(_receiveButton, [this] { OnClickedReceiveButton(); });
  OnClick(_informationButton, [this] { return OnClickedInformationButton(); });
}

void MissionRow::Setup(const MissionEntry& entry) {
  _entry = entry;
  const CommonGameMissionRecord& mission = *entry.Mission;
  MissionMaster master = MissionMasterOf(entry.Type, mission.Id);
  _titleText->text = ShortMissionTitle(master.DisplayName);
  _progressBar->Setup(mission.ValueNow, mission.ValueMax);

  _isNew = !mission.IsClear && !mission.IsReceived && !entry.Owner->SeenMissions.IsSeen(entry.Type, mission.Id);
  _newIcon->SetActive(_isNew);

  _anyThumbnail->gameObject().SetActive(mission.RewardListArray.Count() > 0);
  if (mission.RewardListArray.Count() > 0) {
    const CommonAllItem& reward = *mission.RewardListArray[0];
    _anyThumbnail->SetFitted(static_cast<EnumItemType>(reward.ItemType), reward.ItemId, reward.Amount,
                             {.isUnowned = true, .isFullyGrown = true});
  }

  _receivedIcon->SetActive(mission.IsReceived);
  _receiveButton->gameObject().SetActive(!mission.IsReceived);
  _receiveButton->interactable = mission.IsClear;
  _remainingTimeBlock->SetActive(!mission.IsReceived && entry.Type != EnumGameMissionType::REGULAR);
  EachSecond(*this, [this, end = EndTimeOf(entry, master)] {
    _remainingTimeText->text = MissionTimeLeftText(end - static_cast<std::int64_t>(Utility::GetServerTimeNow()));
  });
}

void MissionRow::NoteNewMarkSeen() {
  if (IsActive() && std::exchange(_isNew, false))
    _entry.Owner->NewMarksSeen.emplace_back(_entry.Type, _entry.Mission->Id);
}

void MissionRow::OnClickedReceiveButton() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _entry.Owner->Receive(_entry.Mission);
}

Task MissionRow::OnClickedInformationButton() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  return _entry.Owner->OpenDetail(_entry.Mission);
}

}  // namespace velden
