// The view's text window: its styles, its texts and its arrow.
#include "engine/ui/player_text.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"

namespace velden {
namespace {

struct WindowStyle {
  const char *openTrigger, *closeTrigger, *closingState;
  bool isDark;
};
constexpr WindowStyle WindowStyles[] = {{"STYLE1_IN", "STYLE1_OUT", "Style1_Out", false},
                                        {"STYLE2_IN", "STYLE2_OUT", "Style2_Out", false},
                                        {"STYLE3_IN", "STYLE3_OUT", "Style3_Out", false},
                                        {"STYLE4_IN", "STYLE4_OUT", "Style4_Out", true},
                                        {"STYLE_SHAKE_IN", "STYLE_SHAKE_OUT", "StyleShake_Out", true},
                                        {"STYLE_SHAKE2_IN", "STYLE_SHAKE2_OUT", "StyleShake2_Out", true}};

const WindowStyle* StyleOfWindow(std::int32_t windowType, bool isShake) {  // null: there is no such type
  if (isShake) return &WindowStyles[windowType == TalkScriptView::InfoWindowType ? 5 : 4];
  return windowType >= 0 && windowType <= TalkScriptView::InfoWindowType ? &WindowStyles[windowType] : nullptr;
}

String WithoutColorTags(const String& text) {
  std::string plain = text.Replace("</color>", "").str();
  for (std::size_t at = plain.find("<color"); at != plain.npos; at = plain.find("<color", at))
    plain.erase(at, std::min(plain.find('>', at), plain.size()) + 1 - at);
  return plain;
}

}  // namespace

void TalkScriptView::OpenTextWindow(std::int32_t windowType, std::int32_t nameStyle) {
  _isWindowClosing = false;
  talkWindowAnimator->ResetTriggers();
  talkWindowAnimator->SetInteger("NameStyle", nameStyle);
  const WindowStyle* style = StyleOfWindow(windowType, IsShake());
  if (!style) return;
  talkText->color = talkTextNoFrame->color = style->isDark ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1};
  talkWindowAnimator->SetTrigger(style->openTrigger);
}

void TalkScriptView::CloseTextWindow(std::int32_t windowType) {
  _isWindowClosing = true;
  talkWindowAnimator->ResetTriggers();
  const WindowStyle* style = StyleOfWindow(windowType, IsShake());
  if (style && !talkWindowAnimator->IsIn(style->closingState)) talkWindowAnimator->Play(style->closingState);
}

void TalkScriptView::CloseAnyTextWindow() {
  _isWindowClosing = true;
  for (const WindowStyle& style : WindowStyles) talkWindowAnimator->SetTrigger(style.closeTrigger);
}

void TalkScriptView::ForgetClosing() {
  for (const WindowStyle& style : WindowStyles) talkWindowAnimator->ResetTrigger(style.closeTrigger);
}

void TalkScriptView::SetText(const String& text) {
  _text = text;
  talkText->text = talkTextNoFrame->text = String(text.view().substr(0, text.view().find_last_not_of("\r\n") + 1));
}

void TalkScriptView::SetTextLayout(float fontSize, ChildAlignment anchor) {
  constexpr float Smallest = 1, Largest = 300;
  _textAnchor = anchor;
  for (TextElement* text : {talkText.get(), talkTextNoFrame.get()}) {
    text->fontSize = std::clamp(fontSize, Smallest, Largest);
    AlignTalkText(*text, anchor);
  }
}

void TalkScriptView::SetTalkerName(const String& name, Color color) {
  talkerNamePlate->text = name;
  talkerNamePlate->color = color;
  talkerNameFrame->gameObject().SetActive(!IsBlankText(name));
}

void TalkScriptView::LogAndClearText() {
  if (String text = WithoutColorTags(_text); !IsBlankText(text)) {
    TalkLogEntry* entry = logTemplate.Create(logInsertBlock.get());
    entry->Setup(talkerNamePlate->text, talkerNamePlate->color, text.Trim(), TalkScriptVariables::DefaultFontSize,
                 _textAnchor);
    _scriptPlayer->Variables.logList.push_back(entry);
  }
  SetText("");
  SetTextLayout(TalkScriptVariables::DefaultFontSize, ChildAlignment::UPPER_LEFT);
  SetTalkerName("", TalkScriptVariables::DefaultTalkerNameColor);
}

void TalkScriptView::SetArrowAnimParam(const String& name, bool value) {
  (IsShake() ? arrowShakeAnimator : arrowAnimator)->SetBool(name, value);
}

}  // namespace velden
