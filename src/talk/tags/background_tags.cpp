// The tags that change a scene's background and its light.
#include "talk/player/talk_tag.h"

namespace velden {
namespace {

VELDEN_ENUM(BG_FADE_TYPE, NONE, FADE)
VELDEN_ENUM(BG_MATERIAL, NORMAL, BLACK_AND_WHITE)
VELDEN_ENUM(VIB_ANIM_TYPE, VIBRATION, VIBRATION_LOOP)

// Fades the old background out to a color, and the new one in. Auto mode doesn't speed this up.
class TalkBackgroundTag : public BaseTalkTag {
 public:
  void UpdateHolding() override { Step(); }
  void UpdateBeside() override { Step(); }
  void JumpToEnd() override {
    ReleaseScript();
    EndBeside();
    ShowOverlay(_fadeInColor, 0);
    if (!std::exchange(_isChanged, true)) Apply();
  }

 protected:
  virtual void Apply() = 0;

  void Begin(BG_FADE_TYPE type, float halfTime, Color fadeInColor, Color fadeOutColor) {
    for (TalkTagPtr other : std::vector(_variables->runningTags))
      if (auto* earlier = dynamic_cast<TalkBackgroundTag*>(other.get())) earlier->JumpToEnd();
    _fadeTime = halfTime;
    _fadeInColor = fadeInColor;
    _fadeOutColor = fadeOutColor;
    if (type != BG_FADE_TYPE::FADE) JumpToEnd();
  }

 private:
  void Step() {
    _timer += World::Current().deltaTime;
    if (_timer < _fadeTime) {
      float part = _timer / _fadeTime;
      return _isChanged ? ShowOverlay(_fadeInColor, 1 - part) : ShowOverlay(_fadeOutColor, part);
    }
    if (_isChanged) return JumpToEnd();
    Apply();
    _isChanged = true;
    _timer = 0;
    ShowOverlay(_fadeOutColor, 1);
  }

  void ShowOverlay(Color color, float opacity) const {
    _view->backgroundFadeImage->color = Color{color.r, color.g, color.b, opacity};
  }

  float _fadeTime = 0, _timer = 0;
  Color _fadeInColor, _fadeOutColor;
  bool _isChanged = false;
};

struct BgArgs {
  static constexpr auto Form = "<bg, , 0, 1.0, 1.0, 1, #FFFFFF, #FFFFFF, 0,>";
  ResourceId<TalkResource::BG> Background;
  BG_FADE_TYPE FadeType{};
  float FadeTime = 1;            // of both halves together
  float BgSizeScale = 1;         // no effect
  WaitFlag IsWaitAnimEnd{true};  // no effect: a fade always holds the script
  Color FadeInColor{0, 0, 0, 1};
  Color FadeOutColor{0, 0, 0, 1};
  BG_MATERIAL ImageMaterial{};
  std::optional<ResourceId<TalkResource::CRYSTAL>> Crystal;
};
class TalkTagBg : public TalkTag<BgArgs, TalkBackgroundTag> {
  void Start() override {
    LightByName();
    bool dropsCrystal = _args.Crystal && _args.Crystal->id.IsNullOrEmpty();
    _view->crystalImage->gameObject().SetActive(!dropsCrystal && _view->crystalImage->sprite);
    Begin(_args.FadeType, _args.FadeTime / 2, _args.FadeInColor, _args.FadeOutColor);
  }

  void LightByName() const {
    using enum TalkScriptUtility::LIGHT_TYPE;
    for (auto [word, light] : {std::pair{"昼", DAY}, {"夕", EVENING}, {"夜", NIGHT}})
      if (_args.Background.id.Contains(word)) return _view->SetLightSetting(light, *_scriptPlayer->ViewSettings);
  }

  void Apply() override {
    Image &image = *_view->backgroundImage, &crystal = *_view->crystalImage;
    image.sprite = _variables->backgroundSprites.FindById(_args.Background);
    image.color = Color{};
    image.isGray = _args.ImageMaterial == BG_MATERIAL::BLACK_AND_WHITE;
    if (image.sprite) image.Get<AspectRatioFitter>()->aspectRatio = image.sprite->width / image.sprite->height;
    crystal.sprite = _args.Crystal ? _variables->crystalSprites.FindById(*_args.Crystal) : nullptr;
    crystal.gameObject().SetActive(bool(crystal.sprite));
  }
};
VELDEN_TALK_TAG(TalkTagBg)

struct BgColorArgs {
  static constexpr auto Form = "<bgColor, #FFFFFF, 0, 1.0, 1, #FFFFFF, #FFFFFF>";
  Color BgColor;
  BG_FADE_TYPE FadeType{};
  float FadeTime = 1;  // of each half
  WaitFlag IsWaitAnimEnd{true};
  Color FadeInColor{0, 0, 0, 1};
  Color FadeOutColor{0, 0, 0, 1};
};
class TalkTagBgColor : public TalkTag<BgColorArgs, TalkBackgroundTag> {
  void Start() override {
    Begin(_args.FadeType, _args.FadeTime, _args.FadeInColor, _args.FadeOutColor);
    if (_args.IsWaitAnimEnd || _args.FadeType != BG_FADE_TYPE::FADE) return;
    RunBeside();
    ReleaseScript();
  }

  void Apply() override {
    _view->backgroundImage->sprite = nullptr;
    _view->backgroundImage->color = _args.BgColor;
    _view->backgroundImage->isGray = false;
  }
};
VELDEN_TALK_TAG(TalkTagBgColor)

struct BgVibStartArgs {
  static constexpr auto Form = "<bgBivStart, 0, 1.0>";
  VIB_ANIM_TYPE AnimType{};
  float Speed = 1;
};
void TalkTagBgVibStart(const BgVibStartArgs& args, TalkScriptManager& player) {
  Animator& background = *player.View->backgroundAnimator;
  if (args.AnimType == VIB_ANIM_TYPE::VIBRATION) background.Play("Vibration");
  if (args.AnimType == VIB_ANIM_TYPE::VIBRATION_LOOP) background.Play("VibrationLoop");
  background.speed = player.Variables.animationTimeScale * std::max(args.Speed, 0.f);
}
VELDEN_TALK_FUNCTION(TalkTagBgVibStart)

struct BgVibStopArgs {
  static constexpr auto Form = "<bgBivStop>";
};
void TalkTagBgVibStop(const BgVibStopArgs&, TalkScriptManager& player) {
  player.View->backgroundAnimator->Play("Wait");
}
VELDEN_TALK_FUNCTION(TalkTagBgVibStop)

struct LightArgs {
  static constexpr auto Form = "<light, 0>";
  TalkScriptUtility::LIGHT_TYPE LightType{};
};
void TalkTagLight(const LightArgs& args, TalkScriptManager& player) {
  player.View->SetLightSetting(args.LightType, *player.ViewSettings);
}
VELDEN_TALK_FUNCTION(TalkTagLight)

}  // namespace
}  // namespace velden
