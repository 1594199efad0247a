#include "quest/map/chapter_select_screen.h"

#include "basics/define.h"
#include "frame/kit/each_second.h"
#include "frame/menu/footer_menu_button.h"
#include "frame/scenes/scene_history.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/quests/story_quests.h"
#include "quest/lists/quest_lists.h"
#include "sound/se.h"
#include "state/content_release.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/story_notices.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ChapterSelectScreen, "ChapterSelectController")

namespace {

void SaveChapterIndex(int index) {
  auto data = UserLocalData::Load();
  if (std::exchange(data->ScrollChapterIndex, index) != index) UserLocalData::Save(data);
}

}  // namespace

void ChapterSelectScreen::Begin() {
  if (auto& story = VeldenManager::state->quests->mainStoryQuestList; story.Count())
    for (auto& chapter : story[0]->NodeList)
      if (chapter->IsOpenNode()) _chapters.Add(chapter);
  SceneOpening opening = TakeOpening();
  TakeTutorialStep(opening);
  bool leadsToOtherQuests = opening.quest && opening.quest->category != EnumQuestCategory::STORY_QUEST;
  if (!opening.skipsNotices && !leadsToOtherQuests) PrepareReleases();

  _shownChapter = FirstShownChapter(_hasNewChapter);
  Task lists = opening.quest && !_hasNewDifficulty && !_hasNewChapter ? ShowListsOf(opening) : Task();
  OpenOnReturn([map = Ptr<ChapterSelectScreen>(this)] { return map ? map->OpeningOnReturn() : SceneOpening(); });
  _onFadeOut = {SceneHistory::state->onFadeOut, [this](std::int32_t) { _disasterEffect->SetActive(false); }};
  CreateChapters();
  BindButtons();
  if (lists) {
    ShowMap(/*withStorm=*/false);
    SaveChapterIndex(_shownChapter);
    StartTask(WaitBehind(std::move(lists)));
    StartTutorial();
  } else {
    StartTask(Enter());
  }
  StartTask(PlaceLoadedChapters());
}

SceneOpening ChapterSelectScreen::OpeningOnReturn() const {
  SceneOpening again = _lists->OpeningOnReturn();
  again.skipsNotices = again.quest.has_value();
  return again;
}

int ChapterSelectScreen::FirstShownChapter(bool hasNewChapter) const {
  int last = _chapters.Count() - 1;
  int wanted = _tutorialStep ? last : UserLocalData::Load()->ScrollChapterIndex;  // guides show the newest chapter
  return std::max(hasNewChapter ? last - 1 : std::min(wanted, last), 0);
}

std::uint32_t ChapterSelectScreen::AreaOf(int chapterIndex) const {
  if (chapterIndex >= _chapters.Count()) return 0;
  auto chapter = MasterQuestStoryChapter::Instance().Get(_chapters[chapterIndex]->NodeInfo->Id);
  return chapter ? chapter->AreaNo : 0;
}

void ChapterSelectScreen::CreateChapters() {
  GameObject* content = _scrollView->gameObject().Find(HorizontalScrollView::ContentPath);
  int count = _chapters.Count();
  _scrollView->gameObject().SetActive(count > 0);
  for (int i = 0; i < count; ++i) {
    ChapterButton* chapter = _chapterTemplate.Create(content);
    chapter->gameObject().name = Format("Chapter{0}", i);
    chapter->Set(_chapters[i], /*appearsLater=*/_hasNewChapter && i == count - 1);
    OnClick(chapter->Get<Button>(), [this, i] { return OnChapterClicked(i); });
    _chapterButtons.emplace_back(chapter);
  }
  _scrollView->WhenTurned(Guard(this, [this](int now, int) { OnPageChanged(now); }));
}

void ChapterSelectScreen::BindButtons() {
  for (auto* buttons : {&_questSelectButtons, &_eventSelectButtons})
    for (auto& kind : *buttons)
      OnClick(kind->_button, [this, tab = kind->_tabType.value] { return OnKindClicked(tab); });
  UpdateKindButtons();
  EachSecond(*this, [this] {
    for (auto* buttons : {&_questSelectButtons, &_eventSelectButtons})
      for (auto& kind : *buttons) kind->FollowSchedule();
  });
}

void ChapterSelectScreen::UpdateKindButtons() {
  for (auto* buttons : {&_questSelectButtons, &_eventSelectButtons})
    for (auto& kind : *buttons) kind->UpdateMarks();
}

Task ChapterSelectScreen::PlaceLoadedChapters() {
  for (auto& chapter : _chapterButtons)
    while (!chapter->IsLoaded) co_await NextFrame();
  _scrollView->ShowPages(_shownChapter);
}

Task ChapterSelectScreen::Enter() {
  TouchBlock block;
  _canvasGroup->alpha = 0;
  _worldMap->FlyIn(AreaOf(_shownChapter));
  co_await Seconds(1);
  PlaySe(Se::SND_SYSTEM_LB_MAPMENU);
  auto isLoading = [](auto& chapter) { return !chapter->IsLoaded; };
  while (_worldMap->IsMoving() || std::ranges::any_of(_chapterButtons, isLoading)) co_await NextFrame();

  ShowMap(/*withStorm=*/true);
  constexpr float FadeSeconds = 0.15f;
  while (_canvasGroup->alpha < 1) {
    _canvasGroup->alpha = std::min(_canvasGroup->alpha + gameObject().world().deltaTime / FadeSeconds, 1.0f);
    co_await NextFrame();
  }
  if (_hasNewChapter) co_await AnnounceChapter(std::move(block));
  block.Release();
  StartTutorial();
  if (_hasNewDifficulty) co_await OfferNewDifficulties();
}

void ChapterSelectScreen::ShowMap(bool withStorm) {
  _worldMap->Focus(AreaOf(_shownChapter));
  bool isStormy = withStorm && !IsInTutorial() && ContentRelease::IsOpen(Common::Define::DisasterContentOpenKey) &&
                  Disaster::IsOpen();
  _disasterEffect->SetActive(isStormy);
}

// Hides the map's controls until the lists have closed.
Task ChapterSelectScreen::WaitBehind(Task lists) {
  {
    GroupHidden hidden(*_canvasGroup);
    _worldMap->SetDimmed(true);
    co_await lists;
  }
  if (StoryNotices::FindNewChapter()) {  // a new visit announces it
    _canvasGroup->alpha = 0;
    co_return LoadScene(this, SceneName::QuestStorySelect);
  }
  _worldMap->SetDimmed(false);
  UpdateKindButtons();
  for (int i = 0; i < std::ssize(_chapterButtons); ++i) _chapterButtons[i]->UpdateMarks(_chapters[i]);
  ShowMap(/*withStorm=*/true);
}

// ---- touches

Task ChapterSelectScreen::OnChapterClicked(int index) {
  int current = _scrollView->GetCurrentIndex();
  if (index < current) _scrollView->TurnLeft();
  if (index > current) _scrollView->TurnRight();
  if (index != current) return {};
  PlaySe(Se::SND_SYSTEM_DECIDE);
  return WaitBehind(_lists->ShowQuests(_chapters[index]));
}

void ChapterSelectScreen::OnPageChanged(int nowIndex) {
  using enum HorizontalScrollView::SLIDE_STATE;
  PlaySe(Se::SND_SYSTEM_PAPER);
  if (_scrollView->State != TOUCHING && _scrollView->State != COASTING) PlaySe(Se::SND_SYSTEM_CURSOR);
  _shownChapter = nowIndex;
  _worldMap->GlideTo(AreaOf(nowIndex));
  SaveChapterIndex(nowIndex);
}

Task ChapterSelectScreen::OnKindClicked(EnumQuestListTabType tab) {
  using enum EnumQuestListTabType;
  if (tab == DAILY || tab == EVENT || tab == CHALLENGE) co_return co_await WaitBehind(_lists->ShowCategories(tab));
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (tab == TOWER && !co_await FooterMenuButton::FetchTower()) co_return;
  const char* scene = tab == TOWER          ? SceneName::Tower
                      : tab == BATTLE_ARENA ? SceneName::BattleArena
                                            : SceneName::DodevoDidivaDisaster;
  LoadScene(this, scene, {.isInHistory = true});
}

// ---- the tutorial

struct ChapterSelectScreen::TutorialStep {
  EnumTutorialStep step;
  const char* questId = nullptr;  // if given, its list opens at once, and explains the step instead of the map
  int guide = 1;
};

void ChapterSelectScreen::TakeTutorialStep(SceneOpening& opening) {
  using enum EnumTutorialStep;
  static constexpr TutorialStep Steps[] = {{.step = INPUT_NAME_COMPLETE, .guide = 2},
                                           {.step = STORY_1_1_CLEAR, .questId = "第1章_バトルクエスト_1_N"},
                                           {.step = STORY_1_2_CLEAR, .questId = "第1章_シナリオクエスト_第二話"},
                                           {.step = STORY_1_3_CLEAR, .questId = "第1章_バトルクエスト_2_N"},
                                           {.step = PARTY_EDIT_TO_QUEST},
                                           {.step = STORY_1_4_CLEAR}};
  auto found = std::ranges::find(Steps, TutorialManager::Instance()->Step(), &TutorialStep::step);
  if (found == std::end(Steps)) return;
  _tutorialStep = found;
  _tutorialBlock.emplace();
  if (!found->questId) return;
  opening = {.quest = QuestPlace{.category = EnumQuestCategory::STORY_QUEST, .questId = found->questId},
             .skipsNotices = true};
}

void ChapterSelectScreen::StartTutorial() {
  _tutorialBlock.reset();
  if (!_tutorialStep || _tutorialStep->questId) return;
  TutorialManager::Instance()->StartGuide(_tutorialStep->guide);
}

}  // namespace velden
