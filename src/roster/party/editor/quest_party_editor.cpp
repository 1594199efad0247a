#include "roster/party/editor/quest_party_editor.h"

#include "api/box/accessory_request.h"
#include "api/party/party_request.h"
#include "api/shared/word_check.h"
#include "engine/ui/player_text.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "roster/party/editor/paste_modal.h"
#include "roster/party/roster_actions.h"
#include "roster/party_skills/new_party_skills_modal.h"
#include "roster/views/name_change_modal.h"
#include "sound/se.h"
#include "state/roster/party_skill.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(QuestPartyEditor, "PartyEditController")

namespace {

void ChooseForQuests(std::uint32_t setNo) {
  VeldenManager::state->roster->selectedPartyNo = setNo;
  UserLocalData::SaveSelectedParty();
}

}  // namespace

void QuestPartyEditor::UpdatePartyList() {
  _partyList = List<Ref<CommonPartyInfo>>(VeldenManager::state->roster->partyList.ToArray());
}

// A player who comes back finds the party that he left, though an empty one can't go on quests.
void QuestPartyEditor::BeforeShowing() {
  _opening = TakeOpening();
  std::uint32_t& chosen = VeldenManager::state->roster->selectedPartyNo;
  std::uint32_t shown = _opening.party && _opening.party->place.setNo ? _opening.party->place.setNo : chosen;
  if (shown != 0 && shown <= static_cast<std::uint32_t>(_partyList.Count()))
    _currentIndex = static_cast<int>(shown) - 1;
  _scrollView->ShowPages(_currentIndex);
  _scrollView->WhenTurned(Guard(this, [this](int now, int before) { OnPageChanged(now, before); }));
  if (CurrentCombatPower() == 0) chosen = UserLocalData::Load()->PartySetNo;
  _copyFromPartyIndex = -1;
}

void QuestPartyEditor::AfterShowing() {
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_SCENE)) StartTutorial(1, {[this] { OnClickedRiderButton(1, 3); }});
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_SCENE_2))
    StartTutorial(1, {[this] { OnClickedTavrinButton(1, 1); }});
  StartTutorialOfCompletion();

  if (_opening.party) {                                 // the player comes back
    _copyFromPartyIndex = _opening.party->copiedParty;  // first, as the screen that reopens passes it on
    Reopen(_opening);
  } else if (_opening.page == ScenePage::PARTY_BLESS) {
    OpenFirstCityBless();
  } else if (!IsInTutorial()) {
    ShowNews();
  }
}

void QuestPartyEditor::StartTutorialOfCompletion() {
  if (IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_COMPLETE) ||
      IsAtTutorialStep(EnumTutorialStep::PARTY_EDIT_COMPLETE_2))
    StartTutorial(1);
}

void QuestPartyEditor::OpenFirstCityBless() {
  std::uint32_t setNo = VeldenManager::state->roster->selectedPartyNo;
  if (!HasWholeTag(static_cast<int>(setNo) - 1)) return;
  OnClickedCityBlessButton(setNo,
                           _partyList[setNo - 1]->TagListArray.FindIndex(UnitStats::IsWholeTag<CommonPartyTag>) + 1);
}

void QuestPartyEditor::ShowNews() const {
  if (HelpPages::HasBeenShown(HelpKind()))
    NewPartySkillsModal::OpenForNews();
  else
    HelpPages::ShowOnce(HelpKind());
}

void QuestPartyEditor::BindOwnButtons() {
  OnClick(_nameChangeButton, [this] { Act(OnNameChangeButtonClicked()); });
  OnClick(_pasteButton, [this] { Act(OnPasteButtonClicked()); });
  OnClick(_copyButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _copyFromPartyIndex = _currentIndex;
  });
  UpdateButtonsOfTheParty();
}

std::uint32_t QuestPartyEditor::CurrentCombatPower() const {
  return UnitStats::GetCombatPower(GetCurrentPartyInfo()->TagListArray);
}

void QuestPartyEditor::RedrawCombatPower() { _combatPower->Set(CurrentCombatPower()); }
void QuestPartyEditor::RedrawPartyName() { _partyNameText->text = PlainText(GetCurrentPartyInfo()->Name); }

bool QuestPartyEditor::HasWholeTag(int partyIndex) const {
  return partyIndex >= 0 && partyIndex < _partyList.Count() &&
         _partyList[partyIndex]->TagListArray.Any(UnitStats::IsWholeTag<CommonPartyTag>);
}

void QuestPartyEditor::OnPartyShown(int nowIndex, int) {
  if (CurrentCombatPower() != 0) ChooseForQuests(nowIndex + 1);
}

void QuestPartyEditor::AfterVisit(std::uint32_t setNo, bool isUpdated) {
  UpdateButtonsOfTheParty();
  if (!isUpdated) return;
  ChooseForQuests(setNo);
  StartTutorialOfCompletion();
}

// A party that the servers have not accepted gets no accessories, and is not chosen.
Task QuestPartyEditor::FillParty(std::uint32_t setNo) {
  LoadingHold loading;
  InputPartySetBulk party = RequestToFill(EnumPartyType::QUEST, setNo, ChooseStrongestTags());
  if (co_await RosterActions::EditParty(EnumPartyType::QUEST, PartyRequest::SetWholeParty(party))) {
    UpdatePartyList();
    co_await FillAccessories(setNo);
    ChooseForQuests(setNo);
  }
  UpdatePartyList();
  RefillCards();
}

// Overwriting or copying a whole party waits until one rests in the middle.
void QuestPartyEditor::UpdateButtonsOfTheParty() const {
  bool isStill = _scrollView->State == HorizontalScrollView::SLIDE_STATE::STOP;
  bool hasSource = HasWholeTag(_copyFromPartyIndex);  // it may have been emptied since
  bool showsSource = hasSource && _copyFromPartyIndex == _currentIndex;
  _autoEditButton->interactable = isStill;
  _copyButton->interactable = isStill && !showsSource && HasWholeTag(_currentIndex);
  _pasteButton->interactable = isStill && !showsSource && hasSource;
  _copyFromMark->SetActive(showsSource);
}

// ---- copying

Task QuestPartyEditor::OnPasteButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  int from = _copyFromPartyIndex, to = _currentIndex;
  SubScreen<PartyPasteModal> modal(PartyPasteModal::PREFAB);
  modal->Open(_partyList[from]->Name, _partyList[to]->Name);
  if (co_await modal.Result()) co_await PasteParty(from, to);
}

Task QuestPartyEditor::PasteParty(int copyFromIndex, int copyToIndex) {
  for (auto [index, role] : {std::pair(copyFromIndex, "コピー元"), std::pair(copyToIndex, "コピー先")}) {
    if (index >= 0 && index < _partyList.Count()) continue;
    Log::Error(Format("パーティコピー：{0}のパーティIndex不正[{1}]", role, index));
    co_return;
  }
  Ref<CommonPartyInfo> source = _partyList[copyFromIndex], destination = _partyList[copyToIndex];
  AccessoryChanges accessories = AccessoryDifferences(*source, *destination);
  LoadingHold loading;
  auto paste = PartyRequest::SetWholeParty(CopyOf(*source, *destination));
  if (co_await RosterActions::EditParty(EnumPartyType::QUEST, paste)) {
    co_await SetAccessories(destination, accessories, EquipAction::PARTY_COPY);
    ChooseForQuests(destination->SetNo);
  }
  UpdatePartyList();
  RefillCards();
}

// ---- renaming

Task QuestPartyEditor::OnNameChangeButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  int index = _currentIndex;
  SubScreen<NameChangeModal> modal(NameChangeModal::PREFAB);
  modal->Open(NameChangeModal::MODE::PARTY, _partyList[index]->Name);
  String name = co_await modal.Result();
  if (!name.IsNull()) co_await RenameParty(index, name);
}

Task QuestPartyEditor::RenameParty(int index, String name) {
  Ref<CommonPartyInfo> party = _partyList[index];
  auto change = PartyRequest::ChangeNameAndSkill(*party, name, party->PartySkill);
  if (!co_await RosterActions::EditParty(EnumPartyType::QUEST, change)) {
    UpdatePartyList();
    RedrawPartyName();
    co_return;
  }
  const auto& check = change.Answer()->CheckResult;
  party->Name = check->Checked;
  RedrawPartyName();
  if (!check->ErrorsArray.IsNullOrEmpty()) NameChangeModal::TellOfForbiddenLetters();
}

}  // namespace velden
