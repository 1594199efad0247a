// The modal in which the player renames a party, a tavrin or himself. Its opener sends the name:
//
//   SubScreen<NameChangeModal> modal(NameChangeModal::PREFAB);
//   modal->Open(NameChangeModal::MODE::TAVRIN, tavrin->NickName);
//   String name = co_await modal.Result();  // null if he left it
#pragma once
#include "frame/screens/text_entry_modal.h"

namespace velden {

class NameChangeModal : public TextEntryModal {
 public:
  enum class MODE { PARTY, TAVRIN, USER };
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyNameChangeModal";
  static constexpr int NameLengthMax = 10;
  NameChangeModal() : TextEntryModal({.maxLength = NameLengthMax, .removesMarkup = true}) {}

  void Open(MODE mode, const String& name);
  static void TellOfForbiddenLetters();

 private:
  Part<TextElement> _labelText{this, "_labelText"}, _warningText{this, "_warningText"};
};

}  // namespace velden
