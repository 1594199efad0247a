#include "talk/unused/talk_text.h"

#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "engine/values/utf8.h"

namespace velden {

VELDEN_COMPONENT(TalkText)
VELDEN_COMPONENT(OldTalkWindow, "TalkWindowController")

void TalkText::DrawText(float animTime) {
  float time = animTime - startTime;
  if (time < 0) return;
  int count = text->Length();
  if (textSpeed * static_cast<float>(count) > time) count = static_cast<int>((time + 0.0001f) / textSpeed);
  gameObject().GetOrAdd<TextElement>()->text = CutToUtf16Units(text->view(), count);
}

void OldTalkWindow::SetTalkScript(const String& name, const String& context) {
  if (auto* plate = ComponentOfPart<TextElement>(gameObject().Find("NamePanel/Name"))) plate->text = name;
  if (auto* talk = ComponentOfPart<TextElement>(gameObject().Find("TalkPanel/TalkScriptMask/Talk")))
    talk->text = context;
}

}  // namespace velden
