#include "boot/movie/movie_player.h"

#include "basics/wait_objects.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "sound/audio.h"

namespace velden {

VELDEN_COMPONENT(MoviePlayer, "MoviePlayerController")

void MoviePlayer::Created() {
  OnClick(_skipButton, &MoviePlayer::AskToSkip);
  _moviePlayer->onPrepared.Add([this](VideoPlayer&) { OnPrepared(); });
  _moviePlayer->onEnded.Add([this](VideoPlayer&) { OnMovieFinished(); });
}

void MoviePlayer::PlayOncePrepared(Ref<VideoClip> clip) {
  constexpr float NineToSixteen = 0.5625f;
  Vector2 screen = Interface::ScreenSize();
  _moviePlayer->clip = std::move(clip);
  _moviePlayer->output = Audio::GetAudioMixerManager()->GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME::INGAME_BGM);
  _moviePlayer->aspectRatio =
      screen.x / screen.y < NineToSixteen ? VideoAspectRatio::FIT_HORIZONTALLY : VideoAspectRatio::FIT_VERTICALLY;
  _loading.emplace(/*blocksTouches=*/false);
  _moviePlayer->Prepare();
}

// On taller phones the film is dimly reflected above and below it.
void MoviePlayer::Update() {
  const RawImage& screen = _moviePlayer->Screen();
  if (!screen.texture) return;
  Vector2 film = screen.transform().Size();
  float room = std::max((transform().Size().y - film.y) / 2, 0.0f), part = room / film.y;
  _reflections[0]->uvRect = {0, 1, 1, -part};
  _reflections[1]->uvRect = {0, part, 1, -part};
  for (auto& reflection : _reflections) {
    reflection->texture = screen.texture;
    reflection->color = Color{0.45f, 0.45f, 0.5f, 1};
    reflection->transform().SetSize({film.x, room});
  }
}

void MoviePlayer::OnPrepared() {
  _loading.reset();
  _moviePlayer->Play();
  StartTask(Uncover());
}

Task MoviePlayer::Uncover() {
  co_await WaitForSecondsRealTime(1);
  _blackBackground->SetActive(false);
  _backgroundCanvas->SetActive(false);
}

void MoviePlayer::PlayAgain() {
  _skipButton->gameObject().SetActive(true);
  _moviePlayer->Play();
}

void MoviePlayer::OnMovieFinished() {
  ++TimesEnded;
  _skipButton->gameObject().SetActive(false);
  _loading.reset();  // a film that can't play ends at once
  if (repeats) PlayAgain();
}

Task MoviePlayer::AskToSkip() {
  if (!_moviePlayer->IsPlaying()) co_return;
  PopupOptions options{.yesText = "スキップ", .noText = "キャンセル"};
  if (co_await AskYesNo("ムービーのスキップ", "スキップしてよろしいですか", options))
    _moviePlayer->SetTime(_moviePlayer->clip->length);
}

Task MoviePlayer::FadeOutAndStop() {
  auto& volumes = _moviePlayer->trackVolumes;
  while (std::ranges::any_of(volumes, [](float volume) { return volume > 0; })) {
    for (float& volume : volumes) volume = std::max(volume - World::Current().deltaTime * VolumeLostPerSecond, 0.0f);
    co_await NextFrame();
  }
  _moviePlayer->Stop();
}

}  // namespace velden
