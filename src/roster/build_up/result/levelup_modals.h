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

class NewSkillsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedSkillGetModal";
  void Open(const NewSkills& skillList);
  void LateUpdate() override;  // makes the window as high as its rows, up to a limit

 private:
  void AddRow(NewSkills::Kind kind, const NewSkills::Skill& skill) const;

  Part<TextElement> _headlineText{this, "_headlineText"};
  Part<GameObject> _content{this, "_contentObj"};
  Part<LayoutElement> _scroll{this, "_scroll"};
  Template<ActiveSkillPanel> _activeSkillTemplate{this, "_activeSkillPrefab", ActiveSkillPanel::PREFAB};
  Template<PassiveSkillPanel> _passiveSkillTemplate{this, "_passiveSkillPrefab", PassiveSkillPanel::PREFAB};
};

class BlessingRiseModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedBlessLevelupModal";
  void Open(const String& cityId, std::uint32_t beforeRank, std::uint32_t afterRank);

 private:
  static constexpr int StatCount = 5;

  Part<TextElement> _beforeRankText{this, "_beforeRankText"}, _afterRankText{this, "_afterRankText"};
  Part<TextElement> _cityText{this, "_cityText"};
  Part<AtlasImage> _cityIconImage{this, "_cityIconImage"};
  // HP, attack, defense, intelligence, speed.
  PartList<TextElement> _beforeTexts{this, "_beforeTexts", StatCount}, _afterTexts{this, "_afterTexts", StatCount};
  LatestSprite _cityIcon;
};

}  // namespace velden
