// A party that another player lends, in detail: its tags with their skills, stats and accessories.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/screens/screen_controller.h"
#include "modes/raid/parts/support_cards.h"
#include "roster/cards/combat_power_number.h"
#include "roster/skills/tag_skill_panel.h"

namespace velden {

// What the detail and the carousel share: a party's name and power, and the ways from its cards.
class SupportPartyScreen : public ScreenController {
 public:
  void Initialize() override;

 protected:
  void ShowParty(const Ref<CommonRaidSupportParty>& party);  // null: none
  void Fill(SupportPartyPanel& panel, const Ref<CommonRaidSupportParty>& party);
  virtual void ShowNextPage() = 0;

  Part<Button> _nextPageButton{this, "_dispChangeButton"};

 private:
  Task OpenSkills(Ref<CommonRaidPartyTag> tag);
  Task OpenPassiveSkills(Ref<CommonRaidPartyTag> tag);
  Task OpenAccessories(Ref<CommonRaidPartyTag> tag);

  Part<CombatPowerNumber> _combatPower{this, "_combatPowerController"};
  Part<TextElement> _partyNameText{this, "_partyNameText"};
  Part<GameObject> _nameAndPower{this, "_partyNameAddObj"};  // holds the name and the power
};

class SupportPartyDetailScreen : public SupportPartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/SupportPartyDetail";
  void Set(const Ref<CommonRaidSupportParty>& party);

 private:
  void ShowNextPage() override { _tagCardsPanel->ShowNextPage(); }
  Part<SupportPartyPanel> _tagCardsPanel{this, "_partySetController"};
};

// The active skills of one of its tags.
class SupportTagSkillsScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/SupportTagSkills";
  void Set(const Ref<CommonRaidPartyTag>& tag);

 private:
  void AddSkill(EnumBattleActiveSkillType type, const String& skillId);

  Part<TagSkillPanel> _skillPanel{this, "_tagInfoWindowCtrl"};
  Part<GameObject> _skillRows{this, "_skillListContentTransform"};
  Part<GameObject> _noSkillsNote{this, "_alertNoSelectionObj"};
};

}  // namespace velden
