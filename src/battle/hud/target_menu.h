// The choice of a target: a row of cards for each side that the skill concerns, and the way back to the skills.
// Its template is UI/Battle/Prefab/TargetMenu.
#pragma once
#include "combat/core/fixed_list.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"

namespace velden {

class BattleActiveSkillBase;
class TargetCard;

// The rows of cards, without their frame.
class TargetRows : public Component {
 public:
  static constexpr int CardsPerRow = 3;

  void Init();
  void ShowSkill(BaseBattleUnit& unit, BattleActiveSkillBase& skill, const Rect& skillArea);
  int RowCount() const { return _rowCount; }
  void Update() override;

 private:
  using Cards = PartList<TargetCard>;
  void ShowSide(const Cards& cards, const UnitList& side, const UnitList& selectable, bool isSingle);
  void Confirm(int targetNo) const;
  void ConfirmOnlyChoice() const;
  String WhyNoTarget() const;

  Cards _enemyCards{this, "_enemyCard", CardsPerRow}, _playerCards{this, "_playerCard", CardsPerRow};
  Cards _friendCards{this, "_friendCard", CardsPerRow};
  Part<Button> _allUnitButton{this, "_AllUnitBtn"}, _randomUnitButton{this, "_RandomUnitBtn"};
  Part<Button> _onlyUnitButton{this, "_onlyUnitBtn"};
  // Lies where the skill's button was, for as long as a second tap there may still belong to a double tap.
  Part<Button> _doubleTapButton{this, "_againBtn"};
  Part<GameObject> _prompt{this, "_promptObj"}, _alertBlock{this, "_AlertObj"};
  Part<TextElement> _alertText{this, "_AlertTxt"};
  BaseBattleUnit* _actingUnit = nullptr;
  BattleActiveSkillBase* _skill = nullptr;
  int _rowCount = 0;
  double _doubleTapEnd = 0;
};

// Their frame, with the return button and the back key.
class TargetMenu : public Component {
 public:
  void Init();
  // Opens it, with the skill's detail. `skillArea` is where the skill was chosen, from the panel's lower left corner.
  void ShowSkill(BaseBattleUnit& unit, BattleActiveSkillBase& skill, const Rect& skillArea);
  void Hide() const;
  float ExtraHeight() const;  // of all rows after the first

 private:
  void OnTargetCancelClicked() const;

  Part<TargetRows> _rows{this, "_SkillTargetController"};
  Part<Button> _returnButton{this, "_ReturnBtn"};
  Setting<float> _rowPitch{this, "_rowPitch"};
};

}  // namespace velden
