// On the map: announces a new chapter, and offers to go to new difficulties.
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/modal.h"
#include "frame/screens/sub_screen.h"
#include "frame/sprites/latest_sprite.h"
#include "master/quests/quest_families.h"
#include "quest/map/chapter_select_screen.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/story_notices.h"

namespace velden {

// Shows the chapter's banner, and the player's own tag on its way there.
class ChapterReleaseModal : public ModalWindow {
 public:
  void Open(const String& chapterId) {
    _messageText->text = chapterId + "が解放されました。";
    if (auto chapter = QuestFamily::Of(EnumQuestCategory::STORY_QUEST).GetNode(chapterId))
      _bannerSprite.Load(_banner, chapter->ResourcePath);
    SetUsualCloseAction();
    PlaySe(Se::SND_SYSTEM_INFOMENU);
    PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
    ModalOpen();
  }

 private:
  Part<TextElement> _messageText{this, "_messageText"};
  Part<AtlasImage> _banner{this, "_banner"};
  LatestSprite _bannerSprite;
};
VELDEN_COMPONENT(ChapterReleaseModal, "ChapterReleaseController")

// As long as there is something to announce, the map stays in sight, and no list opens at once.
void ChapterSelectScreen::PrepareReleases() {
  _hasNewDifficulty = StoryNotices::FindNewDifficulty().has_value();
  _hasNewChapter = StoryNotices::FindNewChapter().has_value();
  if (!_hasNewChapter) return;
  _jingle = World::Current().Create<StreamPlayer>("ChapterReleaseSndObj");
  _jingle->Load("Sound/se/jingle_str/snd_jingle_str_stqr");
}

Task ChapterSelectScreen::AnnounceChapter(TouchBlock block) {
  int last = _chapters.Count() - 1;
  _scrollView->TurnRight();
  _newChapterAnimator->gameObject().SetActive(true);
  while (_scrollView->State != HorizontalScrollView::SLIDE_STATE::STOP) co_await NextFrame();

  _newChapterAnimator->Play("In");
  _jingle->Request(SoundNumbers::SndJingleStr::SND_JINGLENEWQUEST);
  auto isBefore = [this](float part) { return _newChapterAnimator->CurrentState().normalizedTime < part; };
  while (isBefore(0.55f)) co_await NextFrame();
  Ptr<GameObject> effect = _chapterEffectTemplate.Create(_newChapterAnimator->gameObject().parent());
  while (isBefore(0.8f)) co_await NextFrame();
  _chapterButtons[last]->transform().scale = {1, 1, 1};
  while (isBefore(1)) co_await NextFrame();
  _newChapterAnimator->gameObject().SetActive(false);
  effect->Destroy();
  block.Release();

  String id = _chapters[last]->NodeInfo->Id;
  SubScreen<ChapterReleaseModal> news("UI/QuestStory/Prefab/ChapterRelease");
  news->Open(id);
  co_await news.Closed();
  StoryNotices::MarkChapterAsTold(last);
  _hasNewChapter = false;
}

// Offers one after another until the player accepts.
Task ChapterSelectScreen::OfferNewDifficulties() {
  while (auto release = StoryNotices::FindNewDifficulty()) {
    String news = Format("{0}の\n「{1}」が解放されました。\n\n解放されたクエストに移動しますか？", release->chapter,
                         QuestManager::DifficultyText(release->difficulty));
    bool goes = co_await AskYesNo("難易度解放", news, {.additionalSe = Se::SND_SYSTEM_LB_CONTENT_INFO});
    StoryNotices::MarkDifficultyAsTold(release->chapterIndex, release->difficulty);
    if (!goes) continue;
    QuestPlace place{.category = EnumQuestCategory::STORY_QUEST, .questId = release->questId};
    co_return LoadScene(this, SceneName::QuestStorySelect, {.quest = place, .skipsNotices = true});
  }
  _hasNewDifficulty = false;
}

}  // namespace velden
