#include "roster/party_skills/learn_screen.h"

#include "frame/screens/open_list.h"
#include "frame/tutorial/help_pages.h"
#include "master/enums/items.h"
#include "roster/party_skills/learn_flow.h"
#include "roster/party_skills/new_party_skills_modal.h"
#include "roster/party_skills/party_skill_levels_modal.h"
#include "sound/se.h"
#include "state/roster/party_skill_mark.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PartySkillLearnScreen, "BuildupCharacteristicAcquiredController")

void PartySkillLearnScreen::Open() {
  BeginSetup();
  OnClick(_helpButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::PARTY_SKILL);
  });
  OnClick(_closeButton, [this] { OpenList::Leave(gameObject()); });
  SetWayBack([this] { Close(/*isUpdated=*/true); });

  _pager->onTurn.Add(Guard(this, [this](std::uint32_t page) { ShowPage(page); }));
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (tab == _tab) return;
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    SwitchTab(static_cast<PageTab>(tab));
  }));
  RefreshDisplay();
  EndSetup();
  if (!IsInTutorial()) ShowNews();
  PartySkillMark::Instance()->MarkAsSeen();
}

void PartySkillLearnScreen::ShowNews() const {
  constexpr auto Kind = EnumTutorialFirstViewScene::PARTY_SKILL;
  if (!HelpPages::HasBeenShown(Kind)) {
    HelpPages::ShowOnce(Kind);
    PartySkill::MarkNewAsSeen();
  } else {
    NewPartySkillsModal::OpenForNews();
  }
}

void PartySkillLearnScreen::RefreshDisplay() {
  _learnItemAmount->Set(EnumItemType::MISC, PartySkill::GetLearnItemId(),
                        static_cast<std::int32_t>(PartySkill::GetLearnItemAmount()), /*showsType=*/false);
  _toLearn = PartySkill::SkillsToLearn();
  _learned = PartySkill::LearnedSkills();
  SwitchTab(_tab);
}

void PartySkillLearnScreen::SwitchTab(PageTab type) {
  _tab = type;
  bool showsLearned = type == TAB_LEARNED;
  _headerText->text = showsLearned ? "修得済のパーティ特性一覧です" : "修得するパーティ特性を選択してください";
  _toLearnList->gameObject().SetActive(!showsLearned);
  _learnedList->gameObject().SetActive(showsLearned);
  ShowPage();
}

void PartySkillLearnScreen::ShowPage(std::uint32_t page) {
  bool showsLearned = _tab == TAB_LEARNED;
  PartySkillLearnList& list = showsLearned ? *_learnedList : *_toLearnList;
  list.ClearEntries();
  for (const Ref<PartySkillInfo>& info : _pager->ShowItemsOf(page, showsLearned ? _learned : _toLearn, PAGE_SIZE)) {
    auto learn = [=, this] {
      if (_work.IsOver()) _work = StartTask(LearnPartySkill(info, [this] { ShowWhatIsLearned(); }));
    };
    auto detail = [=, this] {
      if (_work.IsOver()) _work = StartTask(OnDetailAction(info));
    };
    list.AddEntry({.SkillInfo = info, .OnLearn = Guard(this, learn), .OnDetailAction = Guard(this, detail)});
  }
  list.ShowFromTop();
}

Task PartySkillLearnScreen::OnDetailAction(Ref<PartySkillInfo> info) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (co_await ShowPartySkillLevels(info)) ShowWhatIsLearned();
}

void PartySkillLearnScreen::ShowWhatIsLearned() {
  PartySkillMark::Instance()->MarkAsSeen();
  RefreshDisplay();
}

}  // namespace velden
