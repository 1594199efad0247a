// The tags that say when and where a script goes on.
#include "talk/text/flow_tags.h"

namespace velden {

void TalkTagWait::UpdateHolding() {
  _timer += World::Current().deltaTime;
  if (_timer > _args.WaitTime) ReleaseScript();
}
VELDEN_TALK_TAG(TalkTagWait)

void TalkTagAutoWait::UpdateHolding() {
  constexpr float AfterVoice = 0.4f;
  if (!_scriptPlayer->Speech.IsSpeaking()) return TalkTagWait::UpdateHolding();
  _args.WaitTime = AfterVoice;
}

void TalkTagAutoWait::StopAuto() {
  _variables->talkScript.PutInFront(ReadScriptBlock("<touch>"));
  ReleaseScript();
}

void TalkTagTouchWait::ReleaseScript() {
  BaseTalkTag::ReleaseScript();
  _view->SetArrowAnimParam("TouchWait", false);
}

namespace {

struct TouchArgs {
  static constexpr auto Form = "<touch>";
};
TalkTagPtr ChooseTouchWait(const TouchArgs&, TalkScriptManager& player) {
  if (player.Variables.isAuto) return MakeTalkTag<TalkTagAutoWait>({TalkScriptVariables::FastAutoWaitTime});
  return std::make_shared<TalkTagTouchWait>();
}
VELDEN_TALK_FUNCTION(ChooseTouchWait)

// Null if the label is missing or empty.
Ref<const ScriptBlock> BodyOfLabel(const TalkScriptVariables& variables, const String& name) {
  auto found = variables.labelBodies.find(name);
  return found == variables.labelBodies.end() || found->second->items.empty() ? nullptr : found->second;
}

// Plays the label, then goes on behind the tag.
struct GotoArgs {
  static constexpr auto Form = "<goto, labelName>";
  std::optional<LabelName> Label;
};
void TalkTagGoto(const GotoArgs& args, TalkScriptManager& player) {
  if (args.Label && !player.Variables.talkScript.PutInFront(BodyOfLabel(player.Variables, *args.Label)))
    Log::Warning("a talk's jumps go too deep: " + args.Label->id);
}
VELDEN_TALK_FUNCTION(TalkTagGoto)

// Draws one of the labels, and plays it instead of the rest.
struct WeightedLabel {
  LabelName Label;
  std::int32_t Weight = 0;
};
struct RandomGotoArgs {
  static constexpr auto Form = "<randomGoto, labelName,100>";
  Rest<WeightedLabel> Labels;
};
void TalkTagRandomGoto(const RandomGotoArgs& args, TalkScriptManager& player) {
  player.StopTrustVoiceRequest();
  std::int64_t totalWeight = 0, sum = 0;
  for (const WeightedLabel& each : args.Labels.groups) totalWeight += each.Weight;
  std::int64_t drawn = totalWeight > 0 ? World::Current().random.Next() % totalWeight : 0;
  for (const WeightedLabel& each : args.Labels.groups) {
    sum += each.Weight;
    if (sum <= drawn) continue;
    if (auto body = BodyOfLabel(player.Variables, each.Label)) player.Variables.talkScript.Replace(body);
    return;
  }
}
VELDEN_TALK_FUNCTION(TalkTagRandomGoto)

// Lets the player pick an answer, and plays its label instead of the rest.
struct ChoiceAnswer {
  LabelName gotoLabelName;
  String answerText;
};
struct ChoiceArgs {
  static constexpr auto Form =
      "<choice><answer,label1>ラベル１へ飛びます</answer><answer,label2>ラベル２へ飛びます</answer></choice>";
  Rest<ChoiceAnswer> Answers;
};
class TalkTagChoice : public TalkTag<ChoiceArgs> {
  void Start() override {
    const std::vector<ChoiceAnswer>& answers = _args.Answers.groups;
    if (answers.empty()) return ReleaseScript();
    _view->IsChoiceSelected = false;
    for (int i = 0; i < std::min(MaxAnswers, _view->answerButtons.Count()); ++i) {
      Button& button = *_view->answerButtons[i];
      button.gameObject().SetActive(i < std::ssize(answers));
      button.onClick.Clear();
      if (i >= std::ssize(answers)) continue;
      button.label->text = answers[i].answerText;
      button.onClick.Add([player = _scriptPlayer, label = answers[i].gotoLabelName.id] { Pick(*player, label); });
    }
    _view->selectBlock->SetActive(true);
    _view->figuresAnimator->Play("Raise");
    MayJumpToEnd = false;
  }

  static void Pick(TalkScriptManager& player, const String& label) {
    if (player.Variables.isSkipped || player.View->IsChoiceSelected) return;
    player.View->OnClickedChoiceButton();
    player.Variables.PlayTalkSe(TalkSe::DECIDE);
    player.Variables.talkScript.Replace(BodyOfLabel(player.Variables, label));
  }

  void UpdateHolding() override {
    if (_view->IsChoiceSelected || _variables->isSkipped) ReleaseScript();
  }

  void ReleaseScript() override {
    TalkTag::ReleaseScript();
    _view->selectBlock->SetActive(false);
    _view->figuresAnimator->Play("Lower");
  }
};
VELDEN_TALK_TAG(TalkTagChoice)

struct ForceAutoPlayArgs {
  static constexpr auto Form = "<forceAutoPlay>";
};
class TalkTagForceAutoPlay : public TalkTag<ForceAutoPlayArgs> {
  void Start() override { _scriptPlayer->StartForcedAuto(); }
  void UpdateHolding() override { ReleaseScript(); }
};
VELDEN_TALK_TAG(TalkTagForceAutoPlay)

}  // namespace
}  // namespace velden
