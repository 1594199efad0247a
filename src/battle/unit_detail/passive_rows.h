// A passive skill as a row of a list, and the panel that shows its full text while the row's button is held.
#pragma once
#include "combat/units/event_bonus.h"
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class BaseBattleUnit;
class BattlePassiveSkill;

// What the row and the panel have in common.
class PassiveSkillView : public Component {
 protected:
  bool ShowSkill(const BattlePassiveSkill& skill, bool changesForm) const;  // true: a free text was shortened
  void SetFormMarksShown(bool changesForm) const;
  void HideEmptyLines() const;

  Part<TextElement> _nameText{this, "nameText"}, _conditionText{this, "conditionText"};
  PartList<TextElement> _infoTexts{this, "infoText", 1};
  Part<AtlasImage> _skillIconImage{this, "SkillIconImage"};
  Part<GameObject> _specialMark{this, "SpecialImageObj"}, _combatPowerIcon{this, "CombatPowerIconObj"};
  Part<GameObject> _formBackground{this, "stateChangeBgImage"}, _formIcon{this, "stateChangeIconImage"};
  Part<TextElement> _partySkillLevelText{this, "_partySkillLvText"};
};

// The panel.
class PassivePanel : public PassiveSkillView {
 public:
  void SetUp(const BattlePassiveSkill& passiveSkill, bool changesForm) const;
};

// The row. Its skill must live as long as the row can be pressed.
class PassiveRow : public PassiveSkillView {
 public:
  static constexpr auto PlayerPrefab = "UI/Battle/Prefab/PassiveRow";
  static constexpr auto EnemyPrefab = "UI/Battle/Prefab/EnemyPassiveRow";

  void SetUp(const BattlePassiveSkill& passiveSkill, Ptr<PassivePanel> panel);  // outside a battle
  void SetUp(const BattlePassiveSkill& passiveSkill, Ptr<PassivePanel> panel, const BaseBattleUnit& owner);
  void SetUp(const BattleUnitEventBonus::Bonus& specialEffect);

  void OnPointerDown();  // on its button
  void OnPointerUp();
  void Disabled() override { OnPointerUp(); }  // the back key may close the list under the finger

 private:
  Part<TextElement> _heading{this, "ConditionText"}, _conditionErrText{this, "conditionErrText"};
  Part<GameObject> _button{this, "buttonObj"};
  Part<Animator> _disableAnimator{this, "disableAnimator"};
  const BattlePassiveSkill* _passiveSkill = nullptr;
  Ptr<PassivePanel> _passivePanel;
  bool _changesForm = false, _isHeld = false;
};

}  // namespace velden
