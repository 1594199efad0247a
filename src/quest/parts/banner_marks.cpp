#include "quest/parts/banner_marks.h"

#include "basics/define.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/quests/event_points.h"
#include "master/quests/quest_conditions.h"

namespace velden {

VELDEN_COMPONENT(OrderMarks)
VELDEN_COMPONENT(EventPointLock)

String ReleaseConditionLines(const String& conditionId) {
  if (!IsId(conditionId)) return "";
  std::string lines;
  for (auto& condition : MasterQuestCommonReleaseCondition::Instance().GetList(conditionId))
    lines += (lines.empty() ? "" : "\n") + condition.Description.str();
  return lines;
}

String CampaignLabelOf(QuestCampaign type) {
  constexpr const char* Labels[] = {"", "キャンペーン中！", "受注回数増加中！", "スタミナ半減中！"};
  return Labels[static_cast<int>(type)];
}

void ShowCampaignLabel(GameObject& label, TextElement& text, QuestCampaign type) {
  text.text = CampaignLabelOf(type);
  label.SetActive(type != QuestCampaign::NONE);
}

void OrderMarks::ShowOrder(bool isShown) {
  _hasOrder = isShown;
  ShowMarks();
}
void OrderMarks::ShowProficiencyCampaign(bool isShown) {
  _hasCampaign = isShown;
  ShowMarks();
}
void OrderMarks::ShowMarks() {
  _questOrderMark->SetActive(_hasOrder);
  _proficiencyCampaignMark->SetActive(_hasCampaign);
  _background->SetActive(_hasOrder || _hasCampaign);
}

void EventPointLock::Set(const String& itemId, std::uint32_t currentTotalAmount, std::uint32_t requiredAmount) {
  auto point = IsId(itemId) ? MasterEventPoint::Instance().Get(itemId) : nullptr;
  if (!point) return;
  _itemIcon->gameObject().SetActive(false);
  if (IsId(point->ThumbnailId)) _icon.Load(_itemIcon, point->ThumbnailId);
  _itemNameText->text = point->DisplayName;
  _itemAmountText->text = Format("{0}/{1}", currentTotalAmount, requiredAmount);
}

void MarkedBanner::ShowMark(Mark mark) const {
  _newIcon->SetActive(mark == Mark::NEW);
  _clearIcon->SetActive(mark == Mark::CLEAR);
  _completeIcon->SetActive(mark == Mark::COMPLETE);
}

void MarkedBanner::ShowLock(bool isLocked, const String& text) const {
  _lockBlock->SetActive(isLocked);
  _lockText->text = text;
  button().interactable = !isLocked;
}

}  // namespace velden
