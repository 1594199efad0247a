#include "players/friends/friend_search_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(FriendSearchModal, "FriendSearchModelController")

void FriendSearchModal::Initialize() {
  _searchButton->interactable = false;
  _inputField->onValueChanged.Add(
      Guard(this, [this](const String&) { _searchButton->interactable = !SearchKey().IsNullOrEmpty(); }));
  SetUsualCloseAction();
}

void FriendSearchModal::Open(bool isByName) {
  constexpr int IdLength = 16, NameLength = 32;
  _titleText->text = isByName ? "名前検索" : "フレンドID検索";
  _text->text = isByName ? "名前でユーザーを検索します。" : "フレンドIDでユーザーを検索します。";
  _inputField->characterLimit = isByName ? NameLength : IdLength;
  OnClick(_searchButton, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    *result = SearchKey();
    _closeButton->onClick.Invoke();
  });
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

String FriendSearchModal::SearchKey() const { return _inputField->Text().Replace("\r", "").Replace("\n", ""); }

void FriendSearchModal::CloseByButton() {
  if (result->IsNull()) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

}  // namespace velden
