// All that the player touches in a battle: the choice of a skill and a target, the memory stone, the head menu, the
// menu and the pause. It shows and hides each at the conductor's cues. The parts ask the units what can be chosen, and
// report the choice through the conductor's button handlers. Its template is UI/Battle/Prefab/Battle.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

class AtlasImage;
class BattleMemoryStone;
class SkillMenu;
class TargetMenu;
class SkillDetail;
class HeadMenu;
class MemoryStoneButton;
class MemoryStoneDetail;
class MemoryStoneGlow;
class MemoryStoneBreaking;
class BattleMenu;
class PauseScreen;

class BattleHud : public ScreenPart<BattleHud> {
 public:
  static BattleHud& Current();                                           // of the battle that is shown
  static void ShowAttribute(AtlasImage& icon, EnumAttribute attribute);  // hides the icon if there is none

  void Init() override;
  void On(const cue::SkillSelect&);
  void On(const cue::TargetSelect&);
  void On(const cue::Controls& controls);
  void On(const cue::OpenPause& pause);
  void On(const cue::Timeline&) { HideChoiceAndMenus(); }
  void On(const cue::Moment& moment);
  void On(const cue::ActionMoment& moment);
  bool IsBusy(Lane lane) const override;

  // Called by its parts.
  void OpenMenu() const;
  void ClosePause() const;
  void ShowSkillDetail(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill, bool isLongPress) const;
  void CloseSkillDetail() const;
  void ShowMemoryStoneDetail(const BattleMemoryStone& stone) const;
  void CloseMemoryStoneDetail() const;
  void ShowStoneArmed(bool isArmed) const;

  Action<> MemoryStoneTap() const;  // does what a tap on the stone's button does

 private:
  void CreateMemoryStoneTimelines(GameObject& hud);
  void ShowSkillChoice() const;
  void HideSkillAndTargetMenus() const;
  void SetMemoryStoneShown(bool isShown) const;
  void HideChoice() const;
  void HideMenus() const;
  void HideChoiceAndMenus() const;
  void HideAll() const;

  Ptr<HeadMenu> _headMenu;
  Ptr<BattleMenu> _menu;
  Ptr<PauseScreen> _pause;
  Ptr<SkillMenu> _skillMenu;
  Ptr<TargetMenu> _targetMenu;
  Ptr<SkillDetail> _skillDetail;
  Ptr<MemoryStoneButton> _memoryStone;
  Ptr<MemoryStoneDetail> _memoryStoneDetail;
  Ptr<MemoryStoneBreaking> _stoneBreaking;  // null: its templates are missing
  Ptr<MemoryStoneGlow> _stoneGlow;          // likewise
};

}  // namespace velden
