// The tags that tint a position's panel, bring it to the front, and shake it.
#include "talk/tags/panel_tags.h"

namespace velden {
namespace {

VELDEN_ENUM(CHARA_COLOR_TYPE, NORMAL, DIMMED, SILHOUETTE)
VELDEN_ENUM(CHARA_VIBRATE_TYPE, NORMAL, LOOP, LOOP_STOP)

struct CharaGrayArgs {
  static constexpr auto Form = "<charaGray, 0, 0>";
  TalkPosition Position{};
  CHARA_COLOR_TYPE ColorType{};
};
void TalkTagCharaGray(const CharaGrayArgs& args, TalkScriptManager& player) {
  RawImage* image = player.View->PanelImageAt(args.Position);
  if (!image) return;
  image->color = Color{};
  image->colorWeight = 0;
  if (args.ColorType == CHARA_COLOR_TYPE::DIMMED) image->color = player.ViewSettings->dimmedCharaColor;
  if (args.ColorType == CHARA_COLOR_TYPE::SILHOUETTE) {
    image->color = player.ViewSettings->silhouetteCharaColor;
    image->colorWeight = player.ViewSettings->silhouetteColorWeight;
  }
}
VELDEN_TALK_FUNCTION(TalkTagCharaGray)

struct CharaPriorityArgs {
  static constexpr auto Form = "<charaPriority, 0, 0>";
  static constexpr std::int32_t DefaultPriority = 30;
  TalkPosition Position{};
  std::int32_t Priority = DefaultPriority;  // 0 also dims
};
void TalkTagCharaPriority(const CharaPriorityArgs& args, TalkScriptManager& player) {
  constexpr std::int32_t BaseOrder = 30, OrdersPerStep = 10, MostSteps = 1000;
  const TalkStand* stand = player.View->StandAt(args.Position);
  if (!stand) return;
  stand->canvas->sortingOrder = BaseOrder + static_cast<std::int32_t>(args.Position) +
                                std::clamp(args.Priority, -MostSteps, MostSteps) * OrdersPerStep;
  RawImage& image = *player.View->PanelImageAt(args.Position);
  if (image.color.value == player.ViewSettings->silhouetteCharaColor) return;
  image.color = args.Priority == 0 ? player.ViewSettings->dimmedCharaColor : Color{};
}
VELDEN_TALK_FUNCTION(TalkTagCharaPriority)

struct CharaVibrateArgs {
  static constexpr auto Form = "<charaVibrate, 0, 0, 1.0, 1>";
  TalkPosition Position{};
  CHARA_VIBRATE_TYPE AnimType{};
  float AnimSpeed = 1;  // no effect: the panel keeps its speed
  WaitFlag IsWaitAnimEnd{true};
};
class TalkTagCharaVibrate : public TalkTag<CharaVibrateArgs> {
  void Start() override {
    const TalkStand* stand = _view->StandAt(_args.Position);
    if (!stand) return ReleaseScript();
    _panel = stand->panelAnim;
    _panel->Play(IsLoop() ? "VibrationLoop" : _args.AnimType == CHARA_VIBRATE_TYPE::NORMAL ? "Vibration" : "Stay");
    RunBeside();
    if (!_args.IsWaitAnimEnd) ReleaseScript();
  }
  void UpdateHolding() override {
    if (!IsPlayingState(*_panel, "Vibration")) JumpToEnd();
  }
  void UpdateBeside() override {
    if (!IsPlayingState(*_panel, "Vibration")) EndBeside();
  }
  void JumpToEnd() override {
    ReleaseScript();
    EndBeside();
    if (!IsLoop()) _panel->Play("Stay");
  }
  bool IsLoop() const { return _args.AnimType == CHARA_VIBRATE_TYPE::LOOP; }

  Animator* _panel = nullptr;
};
VELDEN_TALK_TAG(TalkTagCharaVibrate)

}  // namespace
}  // namespace velden
