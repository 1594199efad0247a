// The first screen of the quest scene: the story's chapters before the world's map, and the ways to all other quests.
#pragma once
#include <optional>

#include "engine/motion/animator.h"
#include "frame/input/input_locks.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "quest/map/quest_kind_button.h"
#include "quest/map/world_map.h"

namespace velden {

class AudioStreamRequest;
struct QuestPlace;
struct SceneOpening;

class ChapterSelectController : public Component {
 public:
  void Begin();  // once, with the tables and the quest list at hand
  void Show();   // the list that had hidden it has closed

 private:
  // ---- the map (chapter_select.cpp)
  void Hide();
  void CreateChapters();
  void BindButtons();
  Task WaitChapterSetup();
  Task Enter();
  void MapWait(bool isDispDhdEffect);
  void OnChapterClicked(int index);
  void OnScrollChangedCallback(int nowIndex);
  Task OnKindClicked(EnumQuestListTabType tab);
  std::uint32_t AreaOf(int chapterIndex) const;  // 0: there is no such chapter
  int GetChapterScrollIndex(bool isChapterNotifyCheck) const;
  void TakeTutorialStep(SceneOpening& opening);
  void StartTutorial();

  SceneOpening OpeningOnReturn() const;  // the list that is open, if any

  // ---- the list that opens at once (first_view.cpp). True: one has opened.
  bool OpenPlace(const QuestPlace& place);
  void OpenTab(EnumQuestListTabType tab);
  bool OpenStory(const QuestPlace& place);
  bool OpenNode(const QuestPlace& place);

  // ---- what has been released (release_notices.cpp)
  void ReleaseNotifyCheck();
  Task AnnounceChapter(TouchBlock block);
  Task OfferNewDifficulties();

  Optional<WorldMap> _worldMap{this, "_worldMap"};
  Optional<GameObject> _categorySelectUI{this, "_categorySelectUI"}, _nodeSelectUI{this, "_nodeSelectUI"};
  Optional<GameObject> _questSelectUI{this, "_questSelectUI"};
  Optional<GameObject> _dodevoDidivaDisasterEffect{this, "_dodevoDidivaDisasterEffect"};
  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<HorizontalScrollView> _scrollView{this, "_scrollView"};
  Layouts<QuestSelectButton> _questSelectButtonList{this, "_questSelectButtonList"};
  Layouts<QuestSelectButton> _eventSelectButtonList{this, "_eventSelectButtonList"};
  Layout<Animator> _newChapterAnim{this, "_newChapterAnim"};
  Template<ChapterButton> _chapterPrefab{this, "_chapterPrefab"};
  Template<GameObject> _chapterEffectPrefab{this, "_chapterEffectPrefab"};

  List<Ref<QuestNodeInfo>> _displayChapterNodeInfoList = List<Ref<QuestNodeInfo>>::Empty();
  std::vector<Ptr<ChapterButton>> _chapterObjList;
  int _scrollCurrentIndex = 0;
  bool _isDetour = false;                                      // the lists lead back to the scene before
  bool _isNotifyCheck = false, _isChapterNotifyCheck = false;  // a difficulty, a chapter waits to be announced
  Ptr<AudioStreamRequest> SeStreamRequest;
  Listening _fadeOut;

  struct TutorialStep;
  const TutorialStep* _tutorialStep = nullptr;
  std::optional<TouchBlock> _tutorialBlock;
};

}  // namespace velden
