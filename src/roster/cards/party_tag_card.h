// The tall card of one of a party's tags, with pages of skills, stats and accessories. Its template is
// UI/Parts/Prefab/PartyTagCard: 336 wide, 1080 high or more. More of its buttons are in tag_card_base.h.
#pragma once
#include "roster/cards/tag_card_base.h"
#include "roster/skills/skill_slots.h"

namespace velden {

// Formerly Package098Controller.
class PartyTagCard : public TagCardBase {
 public:
  void Set(const Ref<CommonPartyTag>& tagInfo, std::uint32_t tagOrder);  // it keeps its page
  void ShowNextPage();
  void UpdateProfile() const;
  void Clear() { ClearTag(); }
  bool IsDone() const { return IsEmpty(_tagInfo) || _characterTag->IsDone(); }

  void SetActiveSkillButtonClickedAction(Action<> action) const;  // of the edit button
  void SetActiveSkillButtonClickedAction(Common::Define::ActiveSkillSlotType type, Action<> action) const;
  void SetSlotsSelectable(bool areSelectable) const;  // the slots take touches instead of the edit button

 private:
  void SetEmpty(std::uint32_t tagOrder) const;
  void ShowCurrentPage() const;
  void SetTagParamPage() const;

  Layout<GameObject> _blockTagInfo{this, "_blockTagInfo"}, _blockEmpty{this, "_blockEmpty"};
  Layout<TextElement> _emptyTagText{this, "_emptyTagText"}, _orderText{this, "_orderText"};
  SkillSlots _skillSlots{this};
  Layout<Button> _skillEditButton{this, "_skillEditButton"};
  SpTexts _sp{this};
  int _pageIndex = 0;
};

}  // namespace velden
