// The window in which the player types the id or the name that he searches for.
#pragma once
#include "engine/ui/input/input_field.h"
#include "frame/screens/modal.h"

namespace velden {

class FriendSearchModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Menu/Prefab/FriendSearchModal";
  Ref<String> result = New<String>();  // null if the player gave up
  void Open(bool isByName);

  void Initialize() override;

 private:
  void CloseByButton() override;
  String SearchKey() const;  // one line, whatever was pasted

  Part<TextElement> _titleText{this, "_titleText"}, _text{this, "_text"};
  Part<InputField> _inputField{this, "inputField"};
  Part<Button> _searchButton{this, "_searchButton"};
};

}  // namespace velden
