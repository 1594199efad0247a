#include "roster/party_skills/choice_screen.h"

#include "api/party/party_request.h"
#include "basics/id.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "roster/party/roster_actions.h"
#include "roster/party_skills/party_skill_levels_modal.h"
#include "sound/se.h"
#include "state/roster/party_skill_mark.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PartySkillChoiceScreen, "PartyCharacteristicSetController")

TaskOf<bool> PartySkillChoiceScreen::Open(Ptr<GameObject> opener, EditorPlace party) {
  SubScreen<PartySkillChoiceScreen> screen(PREFAB, {.opener = opener});
  screen->Init(party);
  co_return co_await screen.Result();
}

void PartySkillChoiceScreen::Init(const EditorPlace& party) {
  constexpr auto Explanation = EnumTutorialFirstViewScene::PARTY_SKILL;
  BeginSetup();
  _party = party;
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  OnClick(_skillSetButton, &PartySkillChoiceScreen::OnSkillSetButtonClicked);
  OnClick(_skillLearnButton, &PartySkillChoiceScreen::OnSkillLearnButtonClicked);
  OnClick(_helpButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(Explanation);
  });
  _pager->onTurn.Add(Guard(this, [this](std::uint32_t page) { ShowPage(page); }));

  _headerText->text = "選択中のパーティ特性";
  _savedSkill = _chosenSkill = EditedParty()->PartySkill;
  ReloadSkills();
  ShowSelected();
  EndSetup();
  HelpPages::ShowOnce(Explanation);
}

Ref<CommonPartyInfo> PartySkillChoiceScreen::EditedParty() const { return _party.place.Party(); }

void PartySkillChoiceScreen::ReloadSkills() {
  _skills = PartySkill::LearnedSkills();
  if (_skills.Count() > 0) _skills.Add(New<PartySkillInfo>(PartySkillInfo{.MasterPartySkillTreeId = NoId}));
  ShowPage();
}

void PartySkillChoiceScreen::ShowPage(std::uint32_t page) {
  _list->ClearEntries();
  for (const Ref<PartySkillInfo>& info : _pager->ShowItemsOf(page, _skills, PAGE_SIZE)) {
    String id = info->MasterPartySkillTreeId;
    auto detail = [this, info] {
      if (_detail.IsOver()) _detail = StartTask(OnDetailAction(info));
    };
    _list->AddEntry({.SkillInfo = info,
                     .IsChosen = id == _chosenSkill,
                     .IsInUse = id == _savedSkill,
                     .OnSkillTapped = Guard(this, [this, id] { OnSkillTapped(id); }),
                     .OnDetailAction = Guard(this, detail)});
  }
  _list->ShowFromTop();
}

void PartySkillChoiceScreen::ShowSelected() const {
  std::uint32_t level = PartySkill::GetPartySkillLevel(_chosenSkill);
  auto info = PartySkill::SkillAtLevel(_chosenSkill, level, /*withConditions=*/true);
  _headerPanel->gameObject().SetActive(bool(info));
  _noSkillNotice->SetActive(!info);
  if (info) ShowUsablePartySkill(*_headerPanel, *info, /*isTouchable=*/false);
  _skillSetButton->interactable = _chosenSkill != _savedSkill;
}

// A tap on the selected skill takes it off.
void PartySkillChoiceScreen::OnSkillTapped(const String& treeId) {
  bool isSelected = treeId == _chosenSkill;
  if (isSelected && !IsId(treeId)) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _chosenSkill = isSelected ? String(NoId) : treeId;
  _list->SetFocus(_chosenSkill);
  ShowSelected();
}

Task PartySkillChoiceScreen::OnDetailAction(Ref<PartySkillInfo> info) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  OnLevelsClosed(co_await ShowPartySkillLevels(info));
}

void PartySkillChoiceScreen::OnLevelsClosed(bool hasLearned) {
  if (!hasLearned) return;
  ReloadSkills();
  ShowSelected();

  auto marks = PartySkillMark::Instance();
  bool wasNew = marks->IsNew();
  marks->RefreshMark(/*mayClear=*/true);
  if (wasNew && !marks->IsNew()) marks->MarkAsSeen();
}

// After a failure the editor comes back with the party's old skill.
Task PartySkillChoiceScreen::OnSkillSetButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Ref<CommonPartyInfo> party = EditedParty();
  auto change = PartyRequest::ChangeNameAndSkill(*party, party->Name, _chosenSkill);
  bool isSet = co_await RosterActions::EditParty(_party.place.partyType, change);
  if (isSet) party->PartySkill = _chosenSkill;
  Close(isSet);
}

void PartySkillChoiceScreen::OnSkillLearnButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  auto onReturn = New<SceneOpening>(SceneOpening{.page = ScenePage::PARTY_SKILL, .party = _party});
  LoadScene(this, SceneName::Buildup,
            {.page = ScenePage::BUILDUP_PARTY_SKILLS, .party = _party, .isInHistory = true, .onReturn = onReturn});
}

}  // namespace velden
