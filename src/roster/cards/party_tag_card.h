// The tall card of one of a party's tags, with pages of skills, stats and accessories. Its template is
// UI/Parts/Prefab/PartyTagCard: 336 wide, 1080 high or more. More of its buttons are in tag_card_base.h.
#pragma once
#include "roster/cards/tag_card_base.h"
#include "roster/skills/skill_slots.h"

namespace velden {

class PartyTagCard : public TagCardBase {
 public:
  void Set(const Ref<CommonPartyTag>& tagInfo, std::uint32_t tagOrder);  // it keeps its page
  void ShowNextPage();
  void UpdateProfile() const;
  void Clear() { ClearTag(); }
  bool IsDone() const { return IsEmpty(_tagInfo) || _tagImage->IsDone(); }

  void SetSkillEditAction(Action<> action) const;
  void SetSkillSlotAction(ActiveSkillSlot type, Action<> action) const;
  void SetSlotsSelectable(bool areSelectable) const;  // true lets the slots take touches, and hides the edit button

 private:
  void SetEmpty(std::uint32_t tagOrder) const;
  void ShowCurrentPage() const;
  void SetTagParamPage() const;

  Part<GameObject> _tagInfoBlock{this, "_blockTagInfo"}, _emptyBlock{this, "_blockEmpty"};
  Part<TextElement> _emptyTagText{this, "_emptyTagText"}, _orderText{this, "_orderText"};
  SkillSlots _skillSlots{this};
  Part<Button> _skillEditButton{this, "_skillEditButton"};
  SpTexts _sp{this};
  int _pageIndex = 0;
};

}  // namespace velden
