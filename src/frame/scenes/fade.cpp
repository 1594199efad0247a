#include "frame/scenes/fade.h"

#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/screens/ui_camera.h"
#include "sound/audio.h"

namespace velden {

VELDEN_COMPONENT(FadeInOut)

float FadeInOut::SecondsOf(FADE_TIME time) {
  constexpr float seconds[] = {ShortFadeTime, MiddleFadeTime, LongFadeTime, SuperShortFadeTime, UltraShortFadeTime};
  auto index = static_cast<std::size_t>(time);
  return index < std::size(seconds) ? seconds[index] : 0;
}

void FadeInOut::Init() {
  gameObject().SetActive(false);
  _onSceneLeft = {World::Current().onSceneLeft, [this](const Scene&, const Scene&) {
                    if (_status == FADE_STATUS::OUT) EndFade();  // the scene was left in another way
                  }};
}

void FadeInOut::FadeIn(float r, float g, float b, FADE_TIME time, Action<> fadeInEndEvent) {
  if (IsCovered()) Start(FADE_STATUS::IN, {r, g, b, 1}, time, std::move(fadeInEndEvent));
}

void FadeInOut::FadeOut(float r, float g, float b, FADE_TIME time, bool fadesMusic, Action<> fadeOutEndEvent) {
  Start(FADE_STATUS::OUT, {r, g, b, 0}, time, std::move(fadeOutEndEvent));
  // One lock, however many fades follow each other before the screen is shown again.
  _lock.Release();
  _lock = InputLock(InputLockReason::FADE_IN_OUT);
  Log::Debug("タッチ無効 FadeOut");
  _fadesMusic = fadesMusic;
  if (fadesMusic) Audio::MainMusicPlayer()->FadeOut(0, -1, static_cast<std::int32_t>(_seconds * 1000));
}

void FadeInOut::Start(FADE_STATUS status, Color color, FADE_TIME time, Action<> endEvent) {
  if (float seconds = SecondsOf(time); seconds > 0) _seconds = seconds;
  _secondsLeft = _seconds;
  _color = color;
  _endEvent = std::move(endEvent);
  _status = status;
  _hurry.reset();
  gameObject().SetActive(true);
}

void FadeInOut::CoverAtOnce(float r, float g, float b) { JumpTo(FADE_STATUS::OUT_END, {r, g, b, 1}); }
void FadeInOut::UncoverAtOnce() { JumpTo(FADE_STATUS::IN_END, {0, 0, 0, 0}); }

void FadeInOut::JumpTo(FADE_STATUS status, Color color) {
  if (_status == FADE_STATUS::OUT) return;
  _status = status;
  _hurry.emplace();
  _endEvent = {};
  _color = _fadeImage->color = color;
  gameObject().SetActive(true);
}

void FadeInOut::EndFade() {
  _status = FADE_STATUS::NONE;
  _endEvent = {};
  _hurry.reset();
  _lock.Release();
  Log::Debug("タッチ有効 FadeEnd");
}

// Draws first, then advances: each frame shows what the one before has reached.
void FadeInOut::Update() {
  if (auto* canvas = Get<Canvas>(); canvas && !canvas->worldCamera) canvas->worldCamera = FindUICamera();
  switch (_status) {
    case FADE_STATUS::NONE:
      return gameObject().SetActive(false);
    case FADE_STATUS::IN:
      if (Advance(0)) ReachEnd(FADE_STATUS::IN_END);
      return;
    case FADE_STATUS::IN_END:
      return EndFade();
    case FADE_STATUS::OUT:
      if (Advance(1) && !IsMusicHeard()) ReachEnd(FADE_STATUS::OUT_END);
      return;
    case FADE_STATUS::OUT_END:
      return;
  }
}

bool FadeInOut::Advance(float goal) {
  _fadeImage->color = _color;
  if (_color.a == goal) return true;
  _secondsLeft = std::max(_secondsLeft - World::Current().deltaTime, 0.0f);
  float remaining = _seconds > 0 ? _secondsLeft / _seconds : 0;
  _color.a = goal > 0 ? 1 - remaining : remaining;
  return false;
}

bool FadeInOut::IsMusicHeard() const {
  if (!_fadesMusic) return false;
  auto music = Audio::MainMusicPlayer();
  return music && music->IsSounding(0, -1);
}

void FadeInOut::ReachEnd(FADE_STATUS status) {
  _status = status;
  _hurry.emplace();
  _fadesMusic = false;
  if (auto ended = std::exchange(_endEvent, {})) ended();  // it may start the next fade
}

}  // namespace velden
