// One of a rider's lines in the profile's voice tab. Its template is UI/Parts/Prefab/VoiceButton.
#pragma once
#include "engine/ui/text_element.h"

namespace velden {

class VoiceButton : public Component {
 public:
  struct Marks {
    bool isLocked = false;
    bool isSpoken = false;
  };
  void Set(const String& text, Marks marks) const;

 private:
  Part<TextElement> _titleText{this, "_titleText"};
  Part<GameObject> _lock{this, "_lockObj"}, _megaphone{this, "_megaphone"}, _unspokenMark{this, "_textIcon"};
};

}  // namespace velden
