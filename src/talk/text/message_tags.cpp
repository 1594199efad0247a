#include "talk/text/message_tags.h"

#include "engine/ui/player_text.h"
#include "engine/values/utf8.h"
#include "models/character/rider_face.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_tag.h"

namespace velden {
namespace {

class TalkTagPutText : public BaseTalkTag {
 public:
  // Finds "(color=赤色)" and "(/color)" before filling in the names, so that a name is never read as markup.
  explicit TalkTagPutText(std::string_view written) : _written(written) {
    constexpr std::string_view Open = "(color=", Close = "(/color)";
    String text = VeldenManager::state->quests->talkData->WithParameters(written);
    std::string_view rest = text.view();
    for (std::size_t at = rest.find(Open); at != rest.npos; at = rest.find(Open)) {
      AddRun(rest.substr(0, at), "");
      rest.remove_prefix(at + Open.size());
      std::string_view name = CutToUtf16Units(rest, 2);
      rest.remove_prefix(CutToUtf16Units(rest, 3).size());
      std::string_view colored = rest.substr(0, rest.find(Close));
      AddRun(colored, TalkScriptUtility::FindColorCode(TalkScriptUtility::CodeOfColorName(name)));
      rest.remove_prefix(std::min(colored.size() + Close.size(), rest.size()));
    }
    AddRun(rest, "");
  }

  void Start() override {
    _typingTime = _variables->messageSpeed * static_cast<float>(_length);
    _earlierText = _view->Text();
    auto* stand = _view->StandAt(TalkPosition(static_cast<std::uint32_t>(_variables->speakerPosition) - 1));
    _isSpoken = !_isBlank && _scriptPlayer->Speech.Begin(_written.view());
    if (!stand || _isBlank) return;
    for (RiderFace* face : stand->anchor->GetInChildren<RiderFace>()) {
      face->StartLipSyncing();
      _lips.push_back(face);
    }
  }

  void UpdateHolding() override {
    if (_timer > _typingTime || _typingTime <= 0) return ReleaseScript();
    int count = static_cast<int>(_timer / _typingTime * static_cast<float>(_length));
    if (count != _length && !_isBlank && !_isSpoken && _variables->messageSoundId != 0)
      _variables->PlayTalkSe(TalkSe(_variables->messageSoundId));
    TypeOut(count);
    _timer += _variables->deltaTime * (_variables->isAuto ? TalkScriptVariables::FastAutoTextSpeed : 1);
  }

  void ReleaseScript() override {
    BaseTalkTag::ReleaseScript();
    TypeOut(_length);
    _scriptPlayer->Speech.MoveLipsUntilEnd(std::exchange(_lips, {}));
  }

 private:
  struct TalkTextRun {
    String text, color;
  };

  void AddRun(std::string_view text, std::string_view color) {
    _runs.push_back({VeldenManager::state->quests->talkData->WithNames(text), color});
    _length += _runs.back().text.Length();
    _isBlank = _isBlank && IsBlankText(_runs.back().text);
  }

  static String Colored(const String& text, const String& color) {
    return color.IsNullOrEmpty() ? text : Format("<color={0}>{1}</color>", color, text);
  }

  // The color of a color tag overrides those inside the text.
  void TypeOut(int count) {
    if (std::exchange(_shownCount, count) == count) return;
    bool isAllColored = !_isBlank && _variables->textColor != TalkScriptVariables::DefaultString;
    String typed = "";
    for (const TalkTextRun& run : _runs) {
      if (count < 0) break;
      typed += Colored(PlainText(CutToUtf16Units(run.text.view(), count)), isAllColored ? String() : run.color);
      count -= run.text.Length();
    }
    _view->SetText(_earlierText + Colored(typed, isAllColored ? _variables->textColor : String()));
  }

  const String _written;
  std::vector<TalkTextRun> _runs;
  int _length = 0, _shownCount = -1;
  bool _isBlank = true;    // such as a line break between two tags, which nobody speaks
  bool _isSpoken = false;  // by a voice, so typing makes no sound
  float _typingTime = 0, _timer = 0;
  String _earlierText;
  std::vector<Ptr<RiderFace>> _lips;
};

struct TextColorArgs {
  static constexpr auto Form = "<color, #FFFFFF>";
  std::optional<String> TextColor;
};
void TalkTagTextColor(const TextColorArgs& args, TalkScriptManager& player) {
  if (!args.TextColor) return;
  std::string_view code = TalkScriptUtility::FindColorCode(args.TextColor->view(), 8);
  if (code.empty()) code = TalkScriptUtility::FindColorCode(args.TextColor->view());
  player.Variables.textColor = code.empty() ? TalkScriptVariables::DefaultString : code;
}
VELDEN_TALK_FUNCTION(TalkTagTextColor)

struct TextColorEndArgs {
  static constexpr auto Form = "</color>";
};
void TalkTagTextColorEnd(const TextColorEndArgs&, TalkScriptManager& player) {
  player.Variables.textColor = TalkScriptVariables::DefaultString;
}
VELDEN_TALK_FUNCTION(TalkTagTextColorEnd)

struct MessageSpeedArgs {
  static constexpr auto Form = "<messageSpeed, 0.05>";
  std::optional<float> MessageSpeed;  // seconds per character; 0 or less: all at once
};
void TalkTagMessageSpeed(const MessageSpeedArgs& args, TalkScriptManager& player) {
  if (args.MessageSpeed) player.Variables.messageSpeed = *args.MessageSpeed;
}
VELDEN_TALK_FUNCTION(TalkTagMessageSpeed)

}  // namespace

TalkTagPtr MakePutTextTag(std::string_view text) { return std::make_shared<TalkTagPutText>(text); }

}  // namespace velden
