#include "roster/views/name_change_modal.h"

#include "engine/objects/templates.h"
#include "frame/popups/questions.h"

namespace velden {

VELDEN_COMPONENT(NameChangeModal, "PartyNameChangeController")

void NameChangeModal::Open(MODE mode, const String& name) {
  constexpr auto LabelFormat = "{0}名を入力してください。";
  constexpr auto WarningFormat =
      "{0}名は10文字以内で\nひらがな、カタカナ、漢字、数字、\nアルファベット、一部の記号が\n使用できます。";
  constexpr const char* Targets[] = {"パーティ", "タヴリン", "プレイヤー"};  // by MODE
  const char* renameTarget = Targets[static_cast<int>(mode)];
  _labelText->text = Format(LabelFormat, renameTarget);
  _warningText->text = Format(WarningFormat, renameTarget);
  OpenForChange(name);
}

void NameChangeModal::TellOfForbiddenLetters() {
  Tell("禁則文字の使用",
       "禁則文字が使用されたため、\n該当の文字が*に置き換えられました。\n\n修正する場合は、再度入力してください。");
}

}  // namespace velden
