// The tags that name a speaker, close the window, and show the title.
#include "engine/ui/player_text.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_tag.h"

namespace velden {
namespace {

// GIZAGIZA has a jagged edge, MOKOMOKO one like a cloud's.
VELDEN_ENUM(WINDOW_TYPE, NORMAL, GIZAGIZA, MOKOMOKO, INFO)

struct TalkHeaderArgs {
  static constexpr auto Form = "<talkHeader, , 1,0, 0, 44, 0, #FFFFFF,#88735d,000,1,0>";
  String TalkerName = "";
  WaitFlag LipSyncing{true};  // no effect: LipPos decides
  TalkScriptVariables::SpeakerPosition LipPos{};
  WINDOW_TYPE WindowType{};
  std::int32_t TextSize = 44;
  ChildAlignment TextAlign{};
  Color NameColor = TalkScriptVariables::DefaultTalkerNameColor;
  Color FrameColor{0, 0, 0, 1};
  String WindowTuno;  // no effect
  std::int32_t IsPlayMessageSound = 1;
  std::optional<std::int32_t> MessageSoundId;
};

// Holds the script only while a window of another style closes.
class TalkTagTalkHeader : public TalkTag<TalkHeaderArgs> {
  void Start() override {
    MayJumpToEnd = false;
    _view->LogAndClearText();
    _talkerName = ShownName(_args.TalkerName);
    _scriptPlayer->Speech.Stop();
    _scriptPlayer->Speech.SetSpeaker(_args.TalkerName);
    _variables->speakerPosition = _args.LipPos;
    if (_args.MessageSoundId) _variables->messageSoundId = *_args.MessageSoundId;
    if (_args.IsPlayMessageSound < 1) _variables->messageSoundId = 0;

    std::int32_t before = std::exchange(_variables->windowType, static_cast<std::int32_t>(_args.WindowType));
    if (_view->IsTextWindowClosed())
      OpenWindow();
    else if (before != _variables->windowType || _view->IsTextWindowClosing())
      _view->CloseTextWindow(before);
    else
      ReleaseScript();
  }

  void UpdateHolding() override {
    if (_view->IsTextWindowClosed()) OpenWindow();
  }

  void OpenWindow() {
    enum NameStyle { NAMED = 1, NAMELESS, NAMELESS_INFO };
    NameStyle nameless = _args.WindowType == WINDOW_TYPE::INFO ? NAMELESS_INFO : NAMELESS;
    _view->OpenTextWindow(_variables->windowType, _talkerName.IsNullOrEmpty() ? nameless : NAMED);
    ReleaseScript();
  }

  void ReleaseScript() override {
    TalkTag::ReleaseScript();
    _view->SetTalkerName(_talkerName, _args.NameColor);
    _view->SetTextLayout(static_cast<float>(_args.TextSize), _args.TextAlign);
    _view->talkerNameFrame->color = _args.FrameColor;
  }

  static String ShownName(String name) {
    for (auto [mark, sound] : TalkScriptUtility::TypingSounds) name = name.Replace(mark, "");
    return PlainText(VeldenManager::state->quests->talkData->WithNames(name.view()));
  }

  String _talkerName;
};
VELDEN_TALK_TAG(TalkTagTalkHeader)

struct TalkHeaderOffArgs {
  static constexpr auto Form = "<talkHeaderOff>";
};
class TalkTagTalkHeaderOff : public TalkTag<TalkHeaderOffArgs> {
  void Start() override {
    _scriptPlayer->Speech.Stop();
    _view->LogAndClearText();
    _view->CloseAnyTextWindow();
  }
  void UpdateHolding() override {
    if (_view->IsTextWindowClosed()) ReleaseScript();
  }
  void ReleaseScript() override {
    TalkTag::ReleaseScript();
    _view->ForgetClosing();
  }
};
VELDEN_TALK_TAG(TalkTagTalkHeaderOff)

struct TalkTitleArgs {
  static constexpr auto Form = "<title>";
};
class TalkTagTitle : public TalkTag<TalkTitleArgs> {
  void Start() override {
    _view->titleText->text = _view->titleEffectText->text = PlainText(_variables->title);
    _view->titleAnimator->Play("In");
    _variables->PlayTalkSe(TalkSe::TITLE);
  }
  void UpdateHolding() override {
    AnimatorState state = _view->titleAnimator->CurrentState();
    if (state.IsNamed("Stay") && state.normalizedTime > 1) _view->titleAnimator->SetTrigger("Out");
    if (state.IsNamed("Wait") || (state.IsNamed("Out") && state.normalizedTime > 1)) ReleaseScript();
  }
  void ReleaseScript() override {
    TalkTag::ReleaseScript();
    _view->titleAnimator->ResetTriggers();
    _view->titleAnimator->Play("Wait");
    _variables->PlayTalkSe(TalkSe::TITLE_STOP);
  }
};
VELDEN_TALK_TAG(TalkTagTitle)

}  // namespace
}  // namespace velden
