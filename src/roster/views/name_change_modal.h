// The modal in which the player renames a party, a tavrin or himself. Its opener sends the name:
//
//   SubScreen<PartyNameChangeController> modal(PartyNameChangeController::PREFAB);
//   modal->Mode = PartyNameChangeController::MODE::TAVRIN;
//   modal->InputedName = tavrin->NickName;
//   modal->OnChangeAction = ...;
#pragma once
#include "frame/screens/text_entry_modal.h"

namespace velden {

class PartyNameChangeController : public TextEntryModal {
 public:
  enum class MODE { PARTY, TAVRIN, USER };
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyNameChangeModal";
  static constexpr int NAME_LENGTH_MAX = 10;
  PartyNameChangeController() : TextEntryModal({.lengthMax = NAME_LENGTH_MAX, .removesMarkup = true}) {}

  // Set before its first frame.
  MODE Mode = MODE::PARTY;
  String InputedName = "";
  Action<const String&> OnChangeAction;  // called before it closes
  void SetOpenCallBack(Action<> action) { openCallBack = std::move(action); }

  static void GenerateNGWordModal();  // tells that the servers have replaced forbidden letters

  void Setup() override;
  void OnModalOpenAction() override;

 private:
  Layout<TextElement> _labelText{this, "_labelText"}, _warningText{this, "_warningText"};
  Action<> openCallBack;
};

}  // namespace velden
