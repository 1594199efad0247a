// The choice of a skill: the acting unit with its pages of skills and its plain attack, and the rest of its side.
// Its template is UI/Battle/Prefab/SkillMenu.
#pragma once
#include "battle/gauges/unit_status.h"
#include "battle/hud/skill_button.h"
#include "combat/core/fixed_list.h"
#include "engine/ui/input/button.h"

namespace velden {

// Formerly Package037Controller.
class SkillMenu : public UnitPanel {
 public:
  static constexpr int MaxSkillNum = 4, MaxMemberNum = 3;  // of a page, of a list of members

  void Init();
  void SetShown(bool isShown) const;
  bool IsShown() const;
  void ShowSkillsOf(BaseBattleUnit& unit);
  void ShowStoneArmed(bool isArmed) const;
  Rect PlaceOf(const BattleActiveSkillBase& skill) const;  // its button's, from the panel's lower left corner

 private:
  void Listen(BattleLongPressButton& button, const Func<BattleActiveSkillBase*>& skill);
  void ChooseSkill(BattleActiveSkillBase& skill);
  int& CurrentPage();
  Task TurnPage(int step);
  void ShowPage();

  Layouts<SkillButton> _skillButtons{this, "_ActiveSkillControllerList", MaxSkillNum};
  Layout<BattleLongPressButton> _FightBtn{this, "_FightBtn"};
  Layout<GameObject> _ActiveMemoryStoneObj{this, "_ActiveMemoryStoneObj"};
  Layout<UnitFace> _face{this, "_face"};
  Layout<TextElement> _unitNameText{this, "_unitNameText"};
  Layouts<PartyUnitPanel> _partyPanels{this, "_NormalPartyUnitControllerList", MaxMemberNum};
  Layouts<PartyUnitPanel> _friendPanels{this, "_RaidFriendUnitControllerList", MaxMemberNum};
  Layout<Button> _nextPageButton{this, "_nextPageButton"}, _previousPageButton{this, "_previousPageButton"};
  Layout<Animator> _skillPageChangeAnimator{this, "_skillPageChangeAnimator"};

  BaseBattleUnit* _actingUnit = nullptr;
  std::array<int, UnitNoCount> _pageOfUnit{};  // the page that each unit was left on
  int _pageCount = 1;
};

}  // namespace velden
