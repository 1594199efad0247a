#include "talk/view/talk_log_entry.h"

#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"

namespace velden {

VELDEN_COMPONENT(TalkLogEntry, "TalkScriptLogController")

void TalkLogEntry::Setup(const String& name, Color nameColor, const String& text, float size,
                         ChildAlignment textAnchor) {
  authorName->text = name;
  authorName->color = nameColor;
  authorName->gameObject().parent()->SetActive(!IsBlankText(name));
  contentsText->text = text;
  contentsText->color = Color{1, 1, 1, 1};
  contentsText->fontSize = size;
  AlignTalkText(*contentsText, textAnchor);
}

void AlignTalkText(TextElement& text, ChildAlignment anchor) {
  int number = NameOf(anchor).IsNull() ? 0 : static_cast<int>(anchor);
  text.style->horizontal = HorizontalAlign(number % 3);
  text.style->vertical = VerticalAlign(number / 3);
}

}  // namespace velden
