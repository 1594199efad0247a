#include "talk/view/talk_log_entry.h"

#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"

namespace velden {

VELDEN_COMPONENT(TalkLogEntry, "TalkScriptLogController")

void TalkLogEntry::Setup(const String& name, Color nameColor, const String& text, float size,
                         ChildAlignment textAnchor) {
  AuthorName->text = name;
  AuthorName->color = nameColor;
  AuthorName->gameObject().parent()->SetActive(!IsBlankText(name));
  ContentsText->text = text;
  ContentsText->color = Color{1, 1, 1, 1};
  ContentsText->fontSize = size;
  AlignTalkText(*ContentsText, textAnchor);
}

void AlignTalkText(TextElement& text, ChildAlignment anchor) {
  int number = NameOf(anchor).IsNull() ? 0 : static_cast<int>(anchor);
  text.style->horizontal = HorizontalAlign(number % 3);
  text.style->vertical = VerticalAlign(number / 3);
}

}  // namespace velden
