// The name of the skill that is being staged, with the button that skips its scene.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

class SkillLabel : public Component {
 public:
  void WhenSkipped(Action<> action);  // also by the back key
  void ShowSkill(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit);
  void Hide();

 private:
  Part<AtlasImage> _skillCategoryBackImage{this, "_skillCategoryBackImage"};
  Part<AtlasImage> _skillCategoryFrameImage{this, "_skillCategoryFrameImage"};
  Part<TextElement> _skillCategoryText{this, "_skillCategoryText"}, _skillNameText{this, "_skillNameText"};
  Part<Button> _skipButton{this, "_skipButton"};
  Action<> _skip;
};

}  // namespace velden
