// One level of a party skill as a card: its effect, its conditions, and the button that learns it.
#pragma once
#include "engine/objects/templates.h"
#include "roster/skills/passive_skill_panel.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/rider_thumbnail.h"

namespace velden {

struct PartySkillConditionInfo;
struct PartySkillInfo;

// One condition: the rider or the item, what is needed of it, and the learning items that stand in for it. Formerly
// UiParts130Controller.
class PartySkillCondition : public Component {
 public:
  static constexpr Color MetColor{49 / 255.0f, 33 / 255.0f, 14 / 255.0f, 1};
  static constexpr Color UnmetColor{221 / 255.0f, 42 / 255.0f, 42 / 255.0f, 1};
  void Set(const PartySkillConditionInfo& condition, bool framesConditions) const;

 private:
  void SetRider(const PartySkillConditionInfo& condition, Color color) const;

  Layout<ItemThumbnailController> _stoneThumbnailController{this, "_stoneThumbnailController"};
  Layout<RiderThumbnailController> _riderThumbnailController{this, "_riderThumbnailController"};
  Layout<TextElement> _neededText{this, "_neededText"};
  Layout<TextElement> _learnItemsText{this, "_learnItemsText"};
  Layout<GameObject> _learnItemsMark{this, "_learnItemsMark"}, _metMark{this, "_metMark"};
  Layout<GameObject> _nothingBlock{this, "_nothingBlock"}, _setBlock{this, "_setBlock"};
};

struct PartySkillCardOptions {
  bool framesConditions = false;  // frames the conditions, unless all of them hold
  bool marksLearned = false;      // a level that is learned says so, and one beyond the next is locked
  bool hasLearnButton = false;    // the footer with the button
  bool hasPageButton = true;
};

// Its template is UI/Parts/Prefab/PartySkillCard: 950 or wider, 580 high with its footer and 470 without. Formerly
// Package158Controller.
class PartySkillCard : public Component {
 public:
  Action<> OnLearnClicked;

  void Set(const PartySkillInfo& info, PartySkillCardOptions options = {});
  Ptr<Button> GetPartySkillDetailButton() const { return _passiveSkillPanel->GetPartySkillDetailButton(); }
  const std::vector<Ptr<PartySkillCondition>>& ConditionItems() const { return _conditionItemList; }
  void Created() override { OnClick(_learnButton, &PartySkillCard::OnLearnButtonClicked); }

 private:
  void ShowConditions(const PartySkillInfo& info, bool framesConditions);
  void SetFooter(const PartySkillInfo& info, bool marksLearned) const;
  void OnLearnButtonClicked();

  Layout<PassiveSkillPanel> _passiveSkillPanel{this, "_passiveSkillPanel"};
  Layout<GameObject> _conditionAreaObject{this, "_conditionAreaObject"}, _noConditionText{this, "_noConditionText"};
  Layout<GameObject> _conditionSlots{this, "_conditionSlots"};  // the five places behind the conditions
  Template<PartySkillCondition> _partySkillConditionObject{this, "_partySkillConditionObject",
                                                           "UI/Parts/Prefab/PartySkillCondition"};
  Layout<GameObject> ridersHeading{this, "ridersHeading"}, itemsHeading{this, "itemsHeading"};
  Layout<GameObject> ridersAndItemsHeading{this, "ridersAndItemsHeading"};
  Layout<GameObject> _footerBlockObject{this, "_footerBlockObject"};
  Layout<Button> _learnButton{this, "_learnButton"};
  Layout<GameObject> _doneObject{this, "_doneObject"}, _conditionsMetNote{this, "_conditionsMetNote"};
  Layout<GameObject> _learnItemsNote{this, "_learnItemsNote"}, _lockObject{this, "_lockObject"};
  Layout<TextElement> _lockText{this, "_lockText"};
  std::vector<Ptr<PartySkillCondition>> _conditionItemList;
};

// Fills a passive skill's panel with a level of a party skill.
void ShowPartySkill(PassiveSkillPanel& panel, const PartySkillInfo& info, bool hasPageButton = true);

}  // namespace velden
