#pragma once
#include "engine/objects/fields.h"
#include "engine/ui/text_element.h"

namespace velden {

// The notice on a button or tab: an exclamation mark or a number. Its owner shows it as a whole.
class OldBadge : public Component {
 public:
  void HideBadge() { gameObject().SetActive(false); }
  void ShowExclamation();
  void HideExclamation() { _exclamationObj->SetActive(false); }
  void ShowNumber(std::int32_t number);  // above 99 with a plus mark
  void HideNumber();

 private:
  Part<GameObject> _exclamationObj{this, "_exclamationObj"};
  Part<TextElement> _numText{this, "_numText"};
  Part<GameObject> _plusMarkObj{this, "_plusMarkObj"};
};

}  // namespace velden
