// The tags that cover the whole screen: fades, flashes and the vignette.
#include "talk/tags/panel_tags.h"

namespace velden {
namespace {

VELDEN_ENUM(FADE_ANIM_TYPE, NORMAL, VARLO)  // VARLO wipes the screen
VELDEN_ENUM(WHITE_OUT_TYPE, WHITE_OUT_TYPE_1, WHITE_OUT_TYPE_2)
VELDEN_ENUM(VIGNETTE_ANIM_TYPE, In1, In2, Out)
VELDEN_ENUM(VIGNETTE_STAY_TYPE, Normal, Loop)

struct FadeArgs {
  static constexpr auto Form = "<fadeIn, #000000, 1.0, 0, 1>";
  std::optional<Color> FadeColor;  // missing: black or, for the wipe, the previous color
  float FadeTimeRate = 1;
  FADE_ANIM_TYPE FadeAnimType{};
  WaitFlag IsWaitAnimEnd{true};
};

// No touch cuts a fade short. With an unknown type, or a speed of 0 or less, it jumps to its end.
class TalkFadeTag : public TalkTag<FadeArgs> {
 protected:
  struct States {
    const char *normal, *wipe, *end;
  };
  void Play(States states) {
    MayJumpToEnd = false;
    if (!IsWipe()) _view->fullScreenImage->color = _args.FadeColor.value_or(Color{0, 0, 0, 1});
    bool moves = _args.FadeTimeRate > 0 && !NameOf(_args.FadeAnimType).IsNull();
    _endState = states.end;
    _view->fullScreenAnimator->speed = moves ? _args.FadeTimeRate : 1;
    _view->fullScreenAnimator->Play(!moves ? states.end : IsWipe() ? states.wipe : states.normal);
    if (!moves || !_args.IsWaitAnimEnd) ReleaseScript();
  }
  bool IsWipe() const { return _args.FadeAnimType == FADE_ANIM_TYPE::VARLO; }

 private:
  void UpdateHolding() override {
    if (_view->fullScreenAnimator->IsIn(_endState)) ReleaseScript();
  }
  const char* _endState = "";
};

class TalkTagFadeIn : public TalkFadeTag {
  void Start() override {
    if (_args.FadeColor) _view->fullScreenImage->color = *_args.FadeColor;
    Play({"In", "VarloIn", "Wait"});
  }
};
VELDEN_TALK_TAG(TalkTagFadeIn)

class TalkTagFadeOut : public TalkFadeTag {
  void Start() override {
    // After a skip, a covered scene isn't uncovered just to fade out again.
    if (_variables->isSkipped && _view->fullScreenAnimator->IsIn("Stay")) return ReleaseScript();
    Play({"Out", "VarloOut", "Stay"});
    if (_view->IsTextWindowClosed()) return;
    _view->LogAndClearText();
    _view->CloseAnyTextWindow();
  }
};
VELDEN_TALK_TAG_AS(FadeOut, TalkTagFadeOut, "<fadeOut, #000000, 1.0, 0, 1>")

struct FlashArgs {
  static constexpr auto Form = "<flush, #FFFFFF, 0, 1.0, 1>";
  Color FlashColor{0, 0, 0, 0};
  WHITE_OUT_TYPE Type{};
  float AnimSpeedRate = 1;
  WaitFlag IsWaitAnimEnd{true};
};
class TalkTagFlash : public TalkTag<FlashArgs> {
  void Start() override {
    if (_args.AnimSpeedRate <= 0) return ReleaseScript();
    _view->flashImage->color = _args.FlashColor;
    if (_args.Type == WHITE_OUT_TYPE::WHITE_OUT_TYPE_1) _view->flashAnimator->Play("White1");
    if (_args.Type == WHITE_OUT_TYPE::WHITE_OUT_TYPE_2) _view->flashAnimator->Play("White2");
    SetSpeed();
    if (!_args.IsWaitAnimEnd) ReleaseScript();
  }
  void UpdateHolding() override {
    if (_view->flashAnimator->IsIn("Wait")) ReleaseScript();
  }
  void StartAuto() override { SetSpeed(); }
  void StopAuto() override { SetSpeed(); }
  void SetSpeed() const { _view->flashAnimator->speed = _variables->animationTimeScale * _args.AnimSpeedRate; }
};
VELDEN_TALK_TAG(TalkTagFlash)

struct VignetteArgs {
  static constexpr auto Form = "<vignette, 0,#FFFFFF,0>";
  VIGNETTE_ANIM_TYPE VignetteType{};
  Color VignetteColor;
  VIGNETTE_STAY_TYPE AnimType{};
};
class TalkTagVignette : public TalkTag<VignetteArgs> {
  void Start() override {
    _state = NameOf(_args.VignetteType);
    if (_state.IsNull()) return ReleaseScript();
    _view->vignetteAnimator->Play(_state);
    if (_args.VignetteType == VIGNETTE_ANIM_TYPE::Out) return;
    for (Image* image : {_view->vignetteImage1.get(), _view->vignetteImage2.get(), _view->vignetteBackground.get()})
      image->color = _args.VignetteColor;
  }
  void UpdateHolding() override {
    if (_args.VignetteType == VIGNETTE_ANIM_TYPE::Out) return ReleaseScript();
    if (IsPlayingState(*_view->vignetteAnimator, _state.view())) return;
    _view->vignetteAnimator->Play(_args.AnimType == VIGNETTE_STAY_TYPE::Loop ? "StayLoop" : "StayNormal");
    ReleaseScript();
  }
  String _state;
};
VELDEN_TALK_TAG(TalkTagVignette)

}  // namespace
}  // namespace velden
