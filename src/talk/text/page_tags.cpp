// The pages that open and close a scenario: up to three lines, one after another, then a button that must be pressed.
#include "engine/ui/player_text.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_tag.h"
#include "talk/view/talk_stage_utility.h"

namespace velden {
namespace {

struct TalkPageArgs {
  static constexpr auto Form = "<prologue,,,,1.0,1.0,1.0, >";
  String Text1 = "", Text2 = "", Text3 = "";
  float Wait1 = 1, Wait2 = 1, Wait3 = 1;  // seconds after each line
  ResourceId<TalkResource::BG> Bg;
};

class TalkPage : public TalkTag<TalkPageArgs> {
 protected:
  explicit TalkPage(const char* buttonText) : _buttonText(buttonText) {}
  virtual bool IsBlank(const String& line) const = 0;

  void Start() override {
    MayJumpToEnd = false;
    PlayCover("In");
    _view->pageCanvas->gameObject().SetActive(true);
    const String* lines[] = {&_args.Text1, &_args.Text2, &_args.Text3};
    for (int i = 0; i < LineCount; ++i) {
      _view->pageTexts[i]->text = PlainText(VeldenManager::state->quests->talkData->WithNames(lines[i]->view()));
      PlayAtOnce(LineAnim(i));
    }
    PlayAtOnce(*_view->pageButtonAnimator);
    if (_view->pageArrowAnimator) _view->pageArrowAnimator->SetBool("TouchWait", false);
    _view->pageButton->label->text = _buttonText;
    _view->pageButton->onClick.Clear();
    _view->pageButton->onClick.Add([this, alive = weak_from_this()] {
      if (!alive.expired() && _state == PageState::BUTTON) _wasButtonPressed = true;
    });

    Ref<Sprite> background = _variables->backgroundSprites.FindById(_args.Bg);
    _view->pageBackground->sprite = background ? background : _variables->prologueEpilogueBg;
    TalkStageUtility::FitPictureToScreen(*_view->pageBackground, *_view->pageCanvas);
    BeginLine(0);
    _state = PageState::FADE_IN;
  }

  // A touch on the background shows all lines; once they are shown, it works like the button. A skip leaves the page.
  void UpdateHolding() override {
    if (_variables->isSkipped && _state != PageState::FADE_OUT) return Leave();
    switch (_state) {
      case PageState::FADE_IN:
        if (HasCoverEnded("In", "Wait")) _state = PageState::LINE_ENTERS;
        return;
      case PageState::LINE_ENTERS:
        if (IsBlank(_view->pageTexts[_line]->text))
          BeginLine(_line + 1);
        else if (LineAnim(_line).IsIn("Stay"))
          _state = PageState::PAUSE;
        break;
      case PageState::PAUSE:
        if (_timer > std::array{_args.Wait1, _args.Wait2, _args.Wait3}[_line])
          BeginLine(_line + 1);
        else
          _timer += _variables->deltaTime;
        break;
      case PageState::BUTTON:
        if (_wasButtonPressed || _view->WasTouched) Leave();
        return;
      case PageState::FADE_OUT:
        if (HasCoverEnded("Out", "Stay")) ReleaseScript();
        return;
    }
    if (_view->WasTouched) ShowAll();
  }

  void ReleaseScript() override {
    TalkTag::ReleaseScript();
    _view->pageCanvas->gameObject().SetActive(false);
    _view->CoverInBlack();
  }

 private:
  enum class PageState { FADE_IN, LINE_ENTERS, PAUSE, BUTTON, FADE_OUT };
  static constexpr int LineCount = 3;

  Animator& LineAnim(int line) const { return *_view->pageTexts[line]->Get<Animator>(); }
  static void PlayAtOnce(Animator& animator, const char* state = "Wait") {
    animator.ResetTriggers();
    animator.Play(state);
  }

  void Leave() {
    _state = PageState::FADE_OUT;
    PlayCover("Out");
  }
  void PlayCover(const char* state) {
    _view->fullScreenAnimator->Play(state);
    _view->fullScreenAnimator->speed = 2;
  }
  bool HasCoverEnded(const char* fade, const char* rest) const {
    AnimatorState state = _view->fullScreenAnimator->CurrentState();
    return state.IsNamed(rest) || (state.IsNamed(fade) && state.normalizedTime >= 1);
  }

  void BeginLine(int line) {
    if (line == LineCount) {
      _view->pageButtonAnimator->SetTrigger("In");
      return WaitForButton();
    }
    _line = line;
    _timer = 0;
    _state = PageState::LINE_ENTERS;
    LineAnim(line).SetTrigger("In");
    if (!_view->pageTexts[line]->text->IsNullOrEmpty()) _variables->PlayTalkSe(TalkSe::PAGE_LINE);
  }

  void ShowAll() {
    for (int i = 0; i < LineCount; ++i) PlayAtOnce(LineAnim(i), "Stay");
    PlayAtOnce(*_view->pageButtonAnimator, "Stay");
    WaitForButton();
  }

  void WaitForButton() {
    _state = PageState::BUTTON;
    if (_view->pageArrowAnimator) _view->pageArrowAnimator->SetBool("TouchWait", true);
  }

  const char* const _buttonText;
  PageState _state{};
  int _line = 0;
  float _timer = 0;
  bool _wasButtonPressed = false;
};

class TalkTagPrologue : public TalkPage {
 public:
  TalkTagPrologue() : TalkPage("シナリオ開始") {}

 private:
  bool IsBlank(const String& line) const override { return IsBlankText(line); }
  void Start() override {
    TalkPage::Start();
    _view->fullScreenAnimator->Play("Wait");
  }
  void ReleaseScript() override {
    TalkPage::ReleaseScript();
    if (_variables->isSkipped) return;
    if (!_variables->startsCovered) _view->fullScreenAnimator->Play("Wait");
    _view->talkControlAnimator->Play("In");
  }
};
VELDEN_TALK_TAG(TalkTagPrologue)

class TalkTagEpilogue : public TalkPage {
 public:
  TalkTagEpilogue() : TalkPage("シナリオ終了") {}

 private:
  bool IsBlank(const String& line) const override { return line.IsNullOrEmpty(); }
};

struct EpilogueArgs {
  static constexpr auto Form = "<epilogue,,,,1.0,1.0,1.0, >";
  String Text1 = "", Text2 = "", Text3 = "";
  float Wait1 = 2.5f, Wait2 = 2.5f, Wait3 = 2.5f;
  ResourceId<TalkResource::BG> Bg;
};
TalkTagPtr BeginEpilogue(const EpilogueArgs& args, TalkScriptManager&) {
  return MakeTalkTag<TalkTagEpilogue>(
      {args.Text1, args.Text2, args.Text3, args.Wait1, args.Wait2, args.Wait3, args.Bg});
}
VELDEN_TALK_FUNCTION(BeginEpilogue)

}  // namespace
}  // namespace velden
