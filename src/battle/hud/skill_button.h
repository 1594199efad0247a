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

class SkillButton : public SteadyPaceComponent {
 public:
  enum class STATE { EMPTY, USABLE, UNUSABLE };  // EMPTY: the slot has no skill
  STATE State = STATE::EMPTY;

  void ShowSkill(BattleActiveSkillBase* skill, const BaseBattleUnit& unit);  // null: an empty slot
  void ShowStoneArmed(bool isArmed) const;
  BattleActiveSkillBase* activeSkill() const { return _activeSkill; }
  BattleLongPressButton& button() const { return *_button; }

  void Created() override { KeepPaceOf(_buttonAnimator); }

 private:
  void ShowCategory(const BattleActiveSkillBase& skill) const;
  void ShowLimits(const BattleActiveSkillBase& skill) const;

  Part<BattleLongPressButton> _button{this, "_Button"};
  Part<Animator> _buttonAnimator{this, "_ButtonAnimator"};
  Part<TextElement> _activeSkillNameText{this, "_ActiveSkillNameTxt"}, _spText{this, "_SpNumberTxt"};
  Part<AtlasImage> _skillCategoryIcon{this, "_SkillCategoryIcon"};  // the plate behind everything else
  Part<AtlasImage> _skillIcon{this, "_SkillIcon"}, _attributeIcon{this, "_AttributeIcon"};
  Part<GameObject> _stateChangeIcon{this, "_StateChangeIconObj"}, _sealedMark{this, "_SealedObj"};
  Part<GameObject> _alert{this, "_AlertObj"}, _activeMemoryStoneMark{this, "_ActiveMemoryStoneObj"};
  Part<TextElement> _skillCountText{this, "_skillCountText"}, _skillCoolTimeText{this, "_skillCoolTimeTxt"};
  Part<GameObject> _skillCoolTimeBlock{this, "_skillCoolTimeObj"};
  BattleActiveSkillBase* _activeSkill = nullptr;
};

}  // namespace velden
