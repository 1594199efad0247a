// The two modals of a level-up: the skills of one kind that were learned, and a blessing before and after its rise.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/layout.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/build_up/result/new_skills.h"
#include "roster/skills/active_skill_panel.h"
#include "roster/skills/passive_skill_panel.h"

namespace velden {

class NewSkillsModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedSkillGetModal";
  void Open(const NewSkills& skillList);
  void LateUpdate() override;  // the window is as high as its rows, until they have to scroll

 private:
  void AddRow(NewSkills::Kind kind, const NewSkills::Skill& skill) const;

  Layout<TextElement> _headlineText{this, "_headlineText"};
  Layout<GameObject> _contentObj{this, "_contentObj"};
  Layout<LayoutElement> _scroll{this, "_scroll"};
  Template<ActiveSkillPanel> _activeSkillPrefab{this, "_activeSkillPrefab", ActiveSkillPanel::PREFAB};
  Template<PassiveSkillPanel> _passiveSkillPrefab{this, "_passiveSkillPrefab", PassiveSkillPanel::PREFAB};
};

class BlessingRiseModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedBlessLevelupModal";
  void Open(const String& cityId, std::uint32_t beforeRank, std::uint32_t afterRank);

 private:
  static constexpr int StatCount = 5;

  Layout<TextElement> _beforeRankText{this, "_beforeRankText"}, _afterRankText{this, "_afterRankText"};
  Layout<TextElement> _cityText{this, "_cityText"};
  Layout<AtlasImage> _cityIconImage{this, "_cityIconImage"};
  // HP, attack, defense, intelligence, speed.
  Layouts<TextElement> _beforeTexts{this, "_beforeTexts", StatCount}, _afterTexts{this, "_afterTexts", StatCount};
  LatestSprite _cityIcon;
};

}  // namespace velden
