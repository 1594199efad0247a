// The cover over the whole screen while one scene gives way to the next.
#pragma once
#include <optional>

#include "basics/singleton.h"
#include "engine/app/hurry.h"
#include "engine/ui/image.h"
#include "engine/values/enums.h"
#include "frame/input/input_locks.h"

namespace velden {

VELDEN_ENUM(FadeInOut_FADE_TIME, SHORT, MIDDLE, LONG, SUPER_SHORT, ULTRA_SHORT)

//   FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
//
// Input is off from the start of a fade-out to the end of the next fade-in. A fade-out that is under way can only be
// replaced by another: calls that cover or uncover the screen do nothing.
class FadeInOut : public SingletonSceneComponent<FadeInOut> {
 public:
  using FADE_TIME = FadeInOut_FADE_TIME;
  // OUT_END: the screen is covered, and stays so until the new scene fades in.
  VELDEN_ENUM_IN(FADE_STATUS, NONE, IN, IN_END, OUT, OUT_END)
  static constexpr auto PREFAB = "UI/Common/Prefab/FadeInOutCanvas";
  static constexpr float ShortFadeTime = 1, MiddleFadeTime = 2, LongFadeTime = 3, SuperShortFadeTime = 0.2f,
                         UltraShortFadeTime = 0.1f;

  // Does nothing unless the screen is covered.
  void FadeIn(float r, float g, float b, FADE_TIME time, Action<> fadeInEndEvent = {});
  // With `fadesMusic` the music fades too, and the end event waits until it is silent.
  void FadeOut(float r, float g, float b, FADE_TIME time, bool fadesMusic = false, Action<> fadeOutEndEvent = {});
  void CoverAtOnce(float r, float g, float b);
  void UncoverAtOnce();
  void EndFade();

  bool IsFadingOrCovered() const { return _status != FADE_STATUS::NONE; }
  bool IsCovered() const { return _status == FADE_STATUS::OUT_END; }
  static float SecondsOf(FADE_TIME time);  // 0 for an unknown value

  void Init() override;
  void Update() override;

 private:
  void Start(FADE_STATUS status, Color color, FADE_TIME time, Action<> endEvent);
  void JumpTo(FADE_STATUS status, Color color);
  bool Advance(float goal);  // true: the goal has been shown
  bool IsMusicHeard() const;
  void ReachEnd(FADE_STATUS status);

  FADE_STATUS _status = FADE_STATUS::NONE;
  Color _color{0, 0, 0, 0};
  float _seconds = 0, _secondsLeft = 0;
  Action<> _endEvent;
  bool _fadesMusic = false;
  InputLock _lock;
  Listening _onSceneLeft;
  std::optional<Hurry> _hurry;  // while the screen is covered, since nothing is seen
  Part<Image> _fadeImage{this, "FadeInOut"};
};

}  // namespace velden
