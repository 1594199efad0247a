// Two small components for screens that show a line of talk without the player.
#pragma once
#include "engine/objects/fields.h"

namespace velden {

// Types its text onto the text element beside it.
class TalkText : public Component {
 public:
  Setting<String> text{this, "text", ""};
  Setting<float> textSpeed{this, "textSpeed"};  // seconds per character
  Setting<float> startTime{this, "startTime"};
  void DrawText(float animTime);
};

class OldTalkWindow : public Component {
 public:
  void SetTalkScript(const String& name, const String& context);
};

}  // namespace velden
