#include "boot/movie/movie_scene.h"

#include "boot/download/data_download.h"
#include "boot/movie/movie_download.h"
#include "boot/movie/movie_player.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/tutorial_manager.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/roster_state.h"
#include "state/user_local_data.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(MovieScene, "MovieSceneController")

namespace {

// The scene's own text shows how far the download is.
class ProgressText : public DownloadView {
 public:
  explicit ProgressText(Ptr<TextElement> text) : _text(std::move(text)) {}
  void Update(float percent) override { _text->text = DataDownloadUtility::PercentText(percent); }

 private:
  Ptr<TextElement> _text;
};

}  // namespace

void MovieScene::Setup() {
  _moviePlayer->gameObject().SetActive(false);
  _text->gameObject().SetActive(false);
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  StartTask(RunTogether(Tasks(SetupScene()), [] {}));
}

Task MovieScene::SetupScene() {
  FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::ULTRA_SHORT);
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();
  _loading.emplace(/*blocksTouches=*/false);
  StartTask(Download());
}

Task MovieScene::Download() {
  bool asksPlayer = true;
  float percentBefore = 0;
  if (GameObject* begun = World::Current().Find("DataDownloadController")) {  // begun at the title, with his consent
    asksPlayer = false;
    percentBefore = begun->Get<DataDownload>()->DownloadedPercent();
    begun->Destroy();
  }

  auto returnToTitle = [this] {
    _loading.reset();
    LoadScene(this, SceneName::MaintenanceCheck);
  };
  if (!co_await _movieDownload->Fetch(asksPlayer)) co_return returnToTitle();
  auto plan = co_await _dataDownload->Prepare(
      New<ProgressText>(_text.get()), {.asksPlayer = asksPlayer,
                                       .title = "ゲームデータダウンロード",
                                       .message = "物語の続きに必要なデータを、\nムービーの間にダウンロードします。\n"
                                                  "キャンセルすると、タイトルに戻ります。",
                                       .percentBefore = percentBefore});
  if (plan != DownloadPlan::ACCEPTED && plan != DownloadPlan::NOT_NECESSARY) co_return returnToTitle();
  _text->gameObject().SetActive(true);
  StartTask(PlayMovie());
  if (plan == DownloadPlan::ACCEPTED && !co_await _dataDownload->Fetch()) co_return returnToTitle();
  _loading.reset();
  _moviePlayer->repeats = false;
  // After the film the player is told that all data is here, even if there was nothing to download.
  co_await PrepareGame(/*tellsOfDownloadEnd=*/!co_await WaitForNextBeforeEnd());
}

// True: the player went on by the button before seeing it once.
TaskOf<bool> MovieScene::WaitForNextBeforeEnd() {
  if (_moviePlayer->TimesEnded) co_return false;
  auto isPressed = New<bool>(false);
  _text->text = "次へ▶";
  _text->gameObject().GetOrAdd<Button>()->onClick.Add([isPressed] {
    if (!std::exchange(*isPressed, true)) PlaySe(Se::SND_SYSTEM_DECIDE);
  });
  while (!*isPressed && !_moviePlayer->TimesEnded) co_await NextFrame();
  co_return *isPressed;
}

Task MovieScene::PlayMovie() {
  TutorialOverlay::ChooseDataByStep(/*isMoviePlaying=*/true);
  auto clip = co_await ResourceLoading::Load<VideoClip>("movie/opmovie", LifeSpan::UNTIL_FOLDER_CHANGES);
  if (!clip) clip = New<VideoClip>();  // the log says why; it counts as ended
  _moviePlayer->gameObject().SetActive(true);
  _moviePlayer->PlayOncePrepared(clip);
  _loading.reset();
}

Task MovieScene::PrepareGame(bool tellsOfDownloadEnd) {
  VeldenManager::state->roster->selectedPartyNo = 1;
  UserLocalData::SaveSelectedParty();
  co_await TutorialOverlay::Load();
  Audio::DestroyPlayersForTitle();
  LoadingIndicators::DestroyTipsAndTables();
  auto tips = co_await ResourceLoading::Load<TemplateFile>("UI/Tips/Prefab/TipsLoading", LifeSpan::FOREVER);
  if (tips) LoadingIndicators::InstallTips(*tips);
  if (tellsOfDownloadEnd) {
    _afterFilm->SetActive(true);
    _text->gameObject().SetActive(false);
    LoadingPause question;
    co_await TellAndWait("ダウンロード完了", "ゲームデータのダウンロードが完了しました。", Se::SND_SYSTEM_DECIDE,
                         {.openSe = Se::SND_SYSTEM_WINDOW_OPEN, .additionalSe = Se::SND_SYSTEM_MONEY});
  }
  co_await FinishMovie();
}

Task MovieScene::FinishMovie() {
  TouchBlock block;
  co_await _moviePlayer->FadeOutAndStop();
  block.Release();
  co_await TutorialManager::Instance()->FinishStep().IgnoringResult();
}

}  // namespace velden
