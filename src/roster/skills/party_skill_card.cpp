#include "roster/skills/party_skill_card.h"

#include "master/enums/items.h"
#include "master/riders/riders.h"
#include "state/roster/party_skill.h"

namespace velden {

VELDEN_COMPONENT(PartySkillCondition)
VELDEN_COMPONENT(PartySkillCard)

void ShowPartySkill(PassiveSkillPanel& panel, const PartySkillInfo& info, bool hasPageButton) {
  panel.SetPassiveSkillParty(info.PassiveSkillPartySet, info.Level,
                             PartySkill::GetPartySkillMaxLevel(info.MasterPartySkillTreeId),
                             {.ignoresTouches = true, .hasPageButton = hasPageButton});
}

// ---- a condition

void PartySkillCondition::Set(const PartySkillConditionInfo& condition, bool framesConditions) const {
  bool isMet = condition.IsMet(), isRider = condition.ItemType == EnumItemType::RIDER;
  Color color = isMet ? MetColor : UnmetColor;
  _riderThumbnail->gameObject().SetActive(isRider);
  _itemThumbnail->gameObject().SetActive(!isRider);
  if (isRider) {
    SetRider(condition, color);
  } else {
    _itemThumbnail->Set(condition.ItemType, condition.ItemId, condition.NowAmount);
    _itemThumbnail->SetItemAmountColor(color);
  }

  _neededText->text = Format("{0}{1}", String(isRider ? "Lv." : "×"), condition.ConditionAmount);
  _neededText->color = color;
  _metMark->SetActive(isMet);
  _learnItemsMark->SetActive(!isMet);
  _learnItemsText->text = ToText(isMet ? 0 : condition.ItemsInstead);
  _notOwnedCover->SetActive(condition.NowAmount == 0);
  _conditionFrame->SetActive(framesConditions);
}

void PartySkillCondition::SetRider(const PartySkillConditionInfo& condition, Color color) const {
  auto rider = MasterRider::Instance().Get(condition.ItemId);
  if (!rider) return;
  bool isOwned = condition.NowAmount != 0;
  _riderThumbnail->Set(
      condition.ItemId, MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId),
      {.hidesInfo = !isOwned, .isPickup = !isOwned, .isFullyGrown = !isOwned, .unloadsAfterwards = !isOwned});
  if (!isOwned) return;
  _riderThumbnail->SetMainInfo(true, Format("Lv.{0}", condition.NowAmount));
  _riderThumbnail->SetMainInfoColor(color);
}

// ---- the card

void PartySkillCard::Set(const PartySkillInfo& info, PartySkillCardOptions options) {
  ShowPartySkill(*_passiveSkillPanel, info, options.hasPageButton);
  ShowConditions(info, options.framesConditions);
  _footerBlock->SetActive(options.hasLearnButton);
  if (options.hasLearnButton) SetFooter(info, options.marksLearned);
}

void PartySkillCard::ShowConditions(const PartySkillInfo& info, bool framesConditions) {
  bool hasRiders = info.ConditionList.Any([](auto& condition) { return condition->ItemType == EnumItemType::RIDER; });
  bool hasItems = info.ConditionList.Any([](auto& condition) { return condition->ItemType != EnumItemType::RIDER; });
  _ridersAndItemsHeading->SetActive(hasRiders && hasItems);
  _ridersHeading->SetActive(hasRiders && !hasItems);
  _itemsHeading->SetActive(!hasRiders && hasItems);
  _noConditionText->SetActive(!hasRiders && !hasItems);
  _conditionSlots->SetActive(hasRiders || hasItems);

  for (auto& cell : std::exchange(_conditions, {})) {
    cell->gameObject().SetActive(false);
    cell->gameObject().Destroy();
  }
  for (auto& condition : info.ConditionList) {
    _conditions.emplace_back(_conditionTemplate.Create(_conditionBlock.get()));
    _conditions.back()->Set(*condition, framesConditions && !info.AreConditionsMet);
  }
}

void PartySkillCard::SetFooter(const PartySkillInfo& info, bool marksLearned) const {
  std::uint32_t learned = PartySkill::GetPartySkillLevel(info.MasterPartySkillTreeId);
  bool isDone = marksLearned && info.Level <= learned, isLocked = marksLearned && info.Level > learned + 1;
  bool isOpen = !isDone && !isLocked;
  _learnButton->label->text = info.Level == 1 ? String("修得する") : Format("Lv.{0}修得", info.Level);
  _learnButton->gameObject().SetActive(!isDone);
  _learnButton->interactable = !isLocked;
  _doneMark->SetActive(isDone);
  _conditionsMetNote->SetActive(isOpen && info.AreConditionsMet);
  _learnItemsNote->SetActive(isOpen && !info.AreConditionsMet &&
                             PartySkill::GetLearnItemAmount() >= info.ItemsForUnmetConditions);
  _lock->SetActive(isLocked);
  _lockText->text = Format("Lv.{0}修得で解放", info.Level - 1);
}

void PartySkillCard::OnLearnButtonClicked() {
  if (Action<> learn = OnLearnClicked) learn();  // a copy, as the action may replace itself
}

}  // namespace velden
