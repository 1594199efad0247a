// The button of one skill: what it is, what it costs, and why it can't be used. Its template is
// UI/Battle/Prefab/SkillButton.
#pragma once
#include "battle/hud/long_press_button.h"
#include "battle/hud/unscaled_animations.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

class SkillButton : public UnscaledAnimations {
 public:
  enum class STATE { EMPTY, USABLE, UNUSABLE };  // EMPTY: the slot has no skill
  STATE State = STATE::EMPTY;

  void ShowSkill(BattleActiveSkillBase* skill, const BaseBattleUnit& unit);  // null: an empty slot
  void ShowStoneArmed(bool isArmed) const;
  BattleActiveSkillBase* activeSkill() const { return _activeSkill; }
  BattleLongPressButton& button() const { return *_Button; }

  void Created() override { KeepPaceOf(_ButtonAnimator); }

 private:
  void ShowCategory(const BattleActiveSkillBase& skill) const;
  void ShowLimits(const BattleActiveSkillBase& skill) const;

  Part<BattleLongPressButton> _Button{this, "_Button"};
  Part<Animator> _ButtonAnimator{this, "_ButtonAnimator"};
  Part<TextElement> _ActiveSkillNameTxt{this, "_ActiveSkillNameTxt"}, _SpNumberTxt{this, "_SpNumberTxt"};
  Part<AtlasImage> _SkillCategoryIcon{this, "_SkillCategoryIcon"};  // the plate that all else lies on
  Part<AtlasImage> _SkillIcon{this, "_SkillIcon"}, _AttributeIcon{this, "_AttributeIcon"};
  Part<GameObject> _StateChangeIconObj{this, "_StateChangeIconObj"}, _SealedObj{this, "_SealedObj"};
  Part<GameObject> _AlertObj{this, "_AlertObj"}, _ActiveMemoryStoneObj{this, "_ActiveMemoryStoneObj"};
  Part<TextElement> _skillCountText{this, "_skillCountText"}, _skillCoolTimeTxt{this, "_skillCoolTimeTxt"};
  Part<GameObject> _skillCoolTimeObj{this, "_skillCoolTimeObj"};
  BattleActiveSkillBase* _activeSkill = nullptr;
};

}  // namespace velden
