// One level of a party skill as a card: its effect, its conditions, and the button that learns it.
#pragma once
#include "engine/objects/templates.h"
#include "roster/skills/passive_skill_panel.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/thumbnails/rider_thumbnail.h"

namespace velden {

struct PartySkillConditionInfo;
struct PartySkillInfo;

// One condition: the rider or the item, the level or amount that is needed, and how many learning items make up for it
// while it isn't met.
class PartySkillCondition : public Component {
 public:
  static constexpr Color MetColor{49 / 255.0f, 33 / 255.0f, 14 / 255.0f, 1};
  static constexpr Color UnmetColor{221 / 255.0f, 42 / 255.0f, 42 / 255.0f, 1};
  void Set(const PartySkillConditionInfo& condition, bool framesConditions) const;

 private:
  void SetRider(const PartySkillConditionInfo& condition, Color color) const;

  Part<ItemThumbnail> _itemThumbnail{this, "_stoneThumbnailController"};
  Part<RiderThumbnail> _riderThumbnail{this, "_riderThumbnailController"};
  Part<TextElement> _neededText{this, "_necessaryInfoText"};
  Part<TextElement> _learnItemsText{this, "_necessaryStoneInfoText"};
  Part<GameObject> _learnItemsMark{this, "_necessaryStoneBlock"}, _metMark{this, "_necessaryOKBlock"};
  Part<GameObject> _notOwnedCover{this, "_nothingBlock"}, _conditionFrame{this, "_setBlock"};
};

struct PartySkillCardOptions {
  bool framesConditions = false;  // frames the conditions, unless all of them are met
  bool marksLearned = false;      // a learned level says so, and one that can't be learned next is locked
  bool hasLearnButton = false;    // the footer with the button
  bool hasPageButton = true;
};

// Its template is UI/Parts/Prefab/PartySkillCard: 950 or wider, 580 high with its footer and 470 without.
class PartySkillCard : public Component {
 public:
  Action<> OnLearnClicked;

  void Set(const PartySkillInfo& info, PartySkillCardOptions options = {});
  Ptr<Button> GetPartySkillDetailButton() const { return _passiveSkillPanel->GetPartySkillDetailButton(); }
  const std::vector<Ptr<PartySkillCondition>>& Conditions() const { return _conditions; }
  void Created() override { OnClick(_learnButton, &PartySkillCard::OnLearnButtonClicked); }

 private:
  void ShowConditions(const PartySkillInfo& info, bool framesConditions);
  void SetFooter(const PartySkillInfo& info, bool marksLearned) const;
  void OnLearnButtonClicked();

  Part<PassiveSkillPanel> _passiveSkillPanel{this, "_passiveSkillPanel"};
  Part<GameObject> _conditionBlock{this, "_conditionAreaObject"}, _noConditionText{this, "_noConditionText"};
  Part<GameObject> _conditionSlots{this, "_conditionSlots"};  // the five places behind the conditions
  Template<PartySkillCondition> _conditionTemplate{this, "_conditionTemplate", "UI/Parts/Prefab/PartySkillCondition"};
  Part<GameObject> _ridersHeading{this, "riderDispAreaBlock"}, _itemsHeading{this, "stoneDispAreaBlock"};
  Part<GameObject> _ridersAndItemsHeading{this, "riderAndStoneDispAreaBlock"};
  Part<GameObject> _footerBlock{this, "_footerBlockObject"};
  Part<Button> _learnButton{this, "_executeButton"};
  Part<GameObject> _doneMark{this, "_doneObject"}, _conditionsMetNote{this, "_compInfoObject"};
  Part<GameObject> _learnItemsNote{this, "_useItemInfoObject"}, _lock{this, "_lockObject"};
  Part<TextElement> _lockText{this, "_lockText"};
  std::vector<Ptr<PartySkillCondition>> _conditions;
};

// Fills a passive skill's panel with a level of a party skill.
void ShowPartySkill(PassiveSkillPanel& panel, const PartySkillInfo& info, bool hasPageButton = true);

}  // namespace velden
