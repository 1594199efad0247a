// The choice of a skill: the acting unit with its pages of skills and its plain attack, and the rest of its side.
// Its template is UI/Battle/Prefab/SkillMenu.
#pragma once
#include "battle/gauges/unit_panels.h"
#include "battle/hud/skill_button.h"
#include "combat/core/fixed_list.h"
#include "engine/ui/input/button.h"

namespace velden {

class SkillMenu : public UnitPanel {
 public:
  static constexpr int SkillsPerPage = 4, PanelsPerSide = 3;

  void Init();
  void SetShown(bool isShown) const;
  bool IsShown() const;
  void ShowSkillsOf(BaseBattleUnit& unit);
  void ShowStoneArmed(bool isArmed) const;
  Rect ButtonAreaOf(const BattleActiveSkillBase& skill) const;  // from the panel's lower left corner

 private:
  void ConnectButton(BattleLongPressButton& button, const Func<BattleActiveSkillBase*>& skill);
  void ChooseSkill(BattleActiveSkillBase& skill);
  int& CurrentPage();
  Task TurnPage(int step);
  void ShowPage();

  PartList<SkillButton> _skillButtons{this, "_ActiveSkillControllerList", SkillsPerPage};
  Part<BattleLongPressButton> _fightButton{this, "_FightBtn"};
  Part<GameObject> _activeMemoryStoneMark{this, "_ActiveMemoryStoneObj"};
  Part<UnitFace> _face{this, "_face"};
  Part<TextElement> _unitNameText{this, "_unitNameText"};
  PartList<PartyUnitPanel> _partyPanels{this, "_NormalPartyUnitControllerList", PanelsPerSide};
  PartList<PartyUnitPanel> _friendPanels{this, "_RaidFriendUnitControllerList", PanelsPerSide};
  Part<Button> _nextPageButton{this, "_nextSkillBtn"}, _previousPageButton{this, "_preSkillBtn"};
  Part<Animator> _skillPageChangeAnimator{this, "_skillPageChangeAnimator"};

  BaseBattleUnit* _actingUnit = nullptr;
  std::array<int, UnitNoCount> _pageOfUnit{};  // the page that each unit was left on
  int _pageCount = 1;
};

}  // namespace velden
