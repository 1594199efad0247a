// The screen on which a party is given one of the party skills that the player has learned.
#pragma once
#include "api/party/party.h"
#include "basics/id.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/kit/pager.h"
#include "frame/scenes/scene_opening.h"
#include "roster/party/party_screen.h"
#include "roster/party_skills/choice_list.h"
#include "roster/skills/passive_skill_panel.h"
#include "state/roster/party_skill.h"

namespace velden {

class PartySkillChoiceScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyCharacteristicSet";
  static constexpr int PAGE_SIZE = 30;

  // Takes the place of `opener` until it has closed. True if the party has another one now.
  static TaskOf<bool> Open(Ptr<GameObject> opener, EditorPlace party);

 private:
  void Init(const EditorPlace& party);
  Ref<CommonPartyInfo> EditedParty() const;
  void ReloadSkills();
  void ShowPage(std::uint32_t page = 1);
  void ShowSelected() const;
  void OnSkillTapped(const String& treeId);
  Task OnDetailAction(Ref<PartySkillInfo> info);
  void OnLevelsClosed(bool hasLearned);
  Task OnSkillSetButtonClicked();
  void OnSkillLearnButtonClicked();

  Part<TextElement> _headerText{this, "_headerText"};
  Part<PassiveSkillPanel> _headerPanel{this, "_headerPanel"};
  Part<GameObject> _noSkillNotice{this, "_noSkillNotice"};
  Part<PartySkillChoiceList> _list{this, "_verticalController"};
  Part<Pager> _pager{this, "_pager"};
  Part<Button> _helpButton{this, "_btnHelp"};
  Part<Button> _skillSetButton{this, "_skillSetButton"}, _skillLearnButton{this, "_skillLearnButton"};

  EditorPlace _party;                // the build-up leads back to it
  String _savedSkill, _chosenSkill;  // the party's, and the selected one; NoId for none
  List<Ref<PartySkillInfo>> _skills;
  StartedTask _detail;
};

}  // namespace velden
