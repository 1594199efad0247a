// The first screen of the quest scene: the story's chapters in front of the world map, and buttons to all other quests.
#pragma once
#include <optional>

#include "engine/motion/animator.h"
#include "frame/input/input_locks.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "quest/map/quest_select_button.h"
#include "quest/map/world_map.h"

namespace velden {

class StreamPlayer;
class QuestLists;
struct SceneOpening;

class ChapterSelectScreen : public Component {
 public:
  void Begin();  // call it once, when the tables and the quest list are loaded

 private:
  // ---- the map (chapter_select_screen.cpp)
  void CreateChapters();
  void BindButtons();
  void UpdateKindButtons();  // what is open, and what is new there
  Task PlaceLoadedChapters();
  Task Enter();
  Task WaitBehind(Task lists);
  void ShowMap(bool withStorm);
  Task OnChapterClicked(int index);
  void OnPageChanged(int nowIndex);
  Task OnKindClicked(EnumQuestListTabType tab);
  std::uint32_t AreaOf(int chapterIndex) const;  // 0: there is no such chapter
  int FirstShownChapter(bool hasNewChapter) const;
  void TakeTutorialStep(SceneOpening& opening);
  void StartTutorial();

  SceneOpening OpeningOnReturn() const;  // leads back to the list that is open, if any

  // ---- the lists that open at once, and the way back through them (opening_lists.cpp). Empty: there are none.
  Task ShowListsOf(const SceneOpening& opening);
  Task ShowStoryListOf(const SceneOpening& opening);
  Task ShowNodeListsOf(const SceneOpening& opening);

  // ---- what has been released (release_notices.cpp)
  void PrepareReleases();
  Task AnnounceChapter(TouchBlock block);
  Task OfferNewDifficulties();

  OptionalPart<WorldMap> _worldMap{this, "_worldMap"};
  OptionalPart<QuestLists> _lists{this, "_lists"};
  OptionalPart<GameObject> _disasterEffect{this, "_dodevoDidivaDisasterEffect"};
  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<HorizontalScrollView> _scrollView{this, "_scrollView"};
  PartList<QuestSelectButton> _questSelectButtons{this, "_questSelectButtonList"};
  PartList<QuestSelectButton> _eventSelectButtons{this, "_eventSelectButtonList"};
  Part<Animator> _newChapterAnimator{this, "_newChapterAnim"};
  Template<ChapterButton> _chapterTemplate{this, "_chapterPrefab"};
  Template<GameObject> _chapterEffectTemplate{this, "_chapterEffectPrefab"};

  List<Ref<QuestNodeInfo>> _chapters = List<Ref<QuestNodeInfo>>::Empty();
  std::vector<Ptr<ChapterButton>> _chapterButtons;
  int _shownChapter = 0;
  bool _hasNewDifficulty = false, _hasNewChapter = false;
  Ptr<StreamPlayer> _jingle;
  Listening _onFadeOut;

  struct TutorialStep;
  const TutorialStep* _tutorialStep = nullptr;
  std::optional<TouchBlock> _tutorialBlock;
};

}  // namespace velden
