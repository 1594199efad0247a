// The name of the skill that is being staged, with the button that skips its scene.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class BaseBattleUnit;
class BattleActiveSkillBase;

// Formerly UIBattleSkillLabelController.
class SkillLabel : public Component {
 public:
  void WhenSkipped(Action<> action);  // of the back key too
  void ShowSkill(const BattleActiveSkillBase& skill, const BaseBattleUnit& unit);
  void Hide();

 private:
  Layout<AtlasImage> _skillCategoryBackImage{this, "_skillCategoryBackImage"};
  Layout<AtlasImage> _skillCategoryFrameImage{this, "_skillCategoryFrameImage"};
  Layout<TextElement> _skillCategoryText{this, "_skillCategoryText"}, _skillNameText{this, "_skillNameText"};
  Layout<Button> _skipButton{this, "_skipButton"};
  Action<> _skip;
};

}  // namespace velden
