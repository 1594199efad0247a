#include "home/serial_codes/serial_code_detail_modal.h"

#include "basics/utility.h"
#include "engine/platform/platform.h"
#include "frame/menu/footer_menu.h"
#include "frame/popups/questions.h"
#include "home/missions/mission_detail_modal.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/mission_kinds.h"
#include "sound/se.h"
#include "storage/records/serial_campaigns.h"

namespace velden {

VELDEN_COMPONENT(SerialCodeDetailModal, "SerialCodeMissionDetailModalController")

void SerialCodeDetailModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_challengeButton, &SerialCodeDetailModal::OnClickedChallengeButton);
}

void SerialCodeDetailModal::Open(const SerialCodeInfo& item) {
  ViewedSerialCampaignsFile().MarkAsSeen(item.Id);
  _row = MasterGameMissionSerialCampaign::Instance().Find(item.Id);
  _campaignText->text = item.DisplayName;
  if (_row) SetTexts(*_row);

  _serialCodeText->text = item.Code;
  OnClick(_codeCopyButton, [code = item.Code] { CopyCode(code, "シリアルコード"); });
  _completeMark->SetActive(item.IsClear);
  _enablePeriodText->gameObject().SetActive(item.IsClear);
  if (item.TrackingCode.IsNullOrEmpty() || (item.Code.IsNullOrEmpty() && item.IsFinished))
    ShowOneCode(item);
  else
    ShowTwoCodes(item);
  _challengeButton->gameObject().SetActive(_row && !item.IsClear && !item.IsFinished);
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void SerialCodeDetailModal::SetTexts(const MasterGameMissionSerialCampaignRecord& row) const {
  auto textOf = [](std::uint64_t time) {
    return Utility::ToDateTime(time).ToString(Utility::DateTimeWithSecondsFormat);
  };
  _campaignText->text = row.DisplayName;
  _descriptionText->text = row.Description;
  _conditionText->text = row.ConditionDescription;
  _holdingPeriodText->text = Format("{0}～{1} まで", textOf(row.CampaignStart), textOf(row.CampaignEnd));
  _enablePeriodText->text = "有効期限 : " + textOf(row.SerialValidUntil);
}

void SerialCodeDetailModal::ShowOneCode(const SerialCodeInfo& item) {
  bool isCovered = !item.IsClear && !item.IsFinished;
  _progressBar->Setup(item.ValueNow, item.ValueMax);
  _codeCover->SetActive(isCovered);
  _serialCodeText->gameObject().SetActive(!isCovered);
  _noCodesLeftNote->SetActive(item.Code.IsNullOrEmpty() && item.IsFinished);
  _codeCopyButton->interactable = item.IsClear && !item.IsFinished;
}

void SerialCodeDetailModal::ShowTwoCodes(const SerialCodeInfo& item) {
  _singleBlock->SetActive(false);
  _twinBlock->SetActive(true);
  _trackingCodeText->text = item.TrackingCode;
  OnClick(_trackingCodeCopyButton, [code = item.TrackingCode] { CopyCode(code, "管理番号"); });
}

void SerialCodeDetailModal::CopyCode(const String& code, const String& codeName) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Platform::Current().SetClipboardText(code);
  Tell("確認", codeName + "をコピーしました。");
}

// The jump runs on the global menu, because it may outlast this modal.
void SerialCodeDetailModal::OnClickedChallengeButton() {
  using Jump = EnumGameMissionJumpSceneType;
  if (!IsModalOpen()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ModalClose();
  auto jump = static_cast<Jump>(_row->JumpSceneType);
  if (jump < Jump::STORY_QUEST_TOP || jump > Jump::BUILDUP_LEVELS) return;
  MissionDetailModal::Jump(FooterMenu::Instance(), jump, static_cast<EnumGameMissionConditionType>(_row->ConditionType),
                           _row->ConditionId);
}

}  // namespace velden
