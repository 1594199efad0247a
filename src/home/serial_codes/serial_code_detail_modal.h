// One serial-code campaign: its terms, the player's progress, and the codes to copy.
#pragma once
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"
#include "roster/views/parts/amounts.h"
#include "state/home/serial_code_info.h"

namespace velden {

// The declaration is enough here, since the record is only named through a reference and a Ref.
// Code that reads its fields must include the record's own header.
struct MasterGameMissionSerialCampaignRecord;

class SerialCodeDetailModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/SerialCode/Prefab/SerialCodeMissionDetailModal";
  // The row that opens this modal rereads its new mark as soon as the modal has closed, so the
  // viewed state must be stored by then.
  void Open(const SerialCodeInfo& item);  // marks it as viewed
  void Initialize() override;

 private:
  void SetTexts(const MasterGameMissionSerialCampaignRecord& row) const;
  void ShowOneCode(const SerialCodeInfo& item);
  void ShowTwoCodes(const SerialCodeInfo& item);
  static void CopyCode(const String& code, const String& codeName);
  void OnClickedChallengeButton();

  // Several quoted names differ from their fields, such as "_completeObj" for _completeMark, so
  // renaming a field must leave its string alone.
  Part<TextElement> _campaignText{this, "_campaignText"}, _descriptionText{this, "_descriptionText"};
  Part<TextElement> _holdingPeriodText{this, "_holdingPeriodText"}, _conditionText{this, "_conditionText"};
  Part<ProgressBar> _progressBar{this, "_progressBar"};
  Part<GameObject> _singleBlock{this, "_blockSingle"}, _twinBlock{this, "_blockTwin"};
  Part<GameObject> _completeMark{this, "_completeObj"}, _codeCover{this, "_hideCodeObj"};
  Part<GameObject> _noCodesLeftNote{this, "_depletionCodeObj"};
  Part<TextElement> _serialCodeText{this, "_serialCodeText"}, _trackingCodeText{this, "_trackingCodeText"};
  Part<TextElement> _enablePeriodText{this, "_enablePeriodText"};
  Part<Button> _codeCopyButton{this, "_codeCopyButton"}, _trackingCodeCopyButton{this, "_trackingCodeCopyButton"};
  Part<Button> _challengeButton{this, "_challengeButton"};
  // Kept as a member so the row is still at hand in handlers that run after Open has returned.
  Ref<MasterGameMissionSerialCampaignRecord> _row;
};

}  // namespace velden
