// One line of the talk's backlog.
#pragma once
#include "engine/ui/layout.h"
#include "engine/ui/text_element.h"

namespace velden {

class TalkLogEntry : public Component {
 public:
  void Setup(const String& name, Color nameColor, const String& text, float size, ChildAlignment textAnchor);

  Part<TextElement> authorName{this, "AuthorName"};
  Part<TextElement> contentsText{this, "ContentsText"};
};

void AlignTalkText(TextElement& text, ChildAlignment anchor);  // an unknown anchor means the upper left

}  // namespace velden
