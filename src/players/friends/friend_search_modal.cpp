#include "players/friends/friend_search_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(FriendSearchModelController)

void FriendSearchModelController::Initialize() {
  _searchButton->interactable = false;
  _inputField->onValueChanged.Add(
      Guard(this, [this](const String&) { _searchButton->interactable = !searchKey().IsNullOrEmpty(); }));
  SetCloseButtonAction([modal = Ptr<FriendSearchModelController>(this)] { return Close(modal); });
}

void FriendSearchModelController::Open(bool isByName) {
  constexpr int IdLength = 16, NameLength = 32;
  _titleText->text = isByName ? "名前検索" : "フレンドID検索";
  _text->text = isByName ? "名前でユーザーを検索します。" : "フレンドIDでユーザーを検索します。";
  _inputField->characterLimit = isByName ? NameLength : IdLength;
  OnClick(_searchButton, [this] {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    *result = searchKey();
    _buttonClose->onClick.Invoke();
  });
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

String FriendSearchModelController::searchKey() const {
  return _inputField->Text().Replace("\r", "").Replace("\n", "");
}

Task FriendSearchModelController::Close(Ptr<FriendSearchModelController> modal) {
  if (!modal) co_return;
  if (modal->result->IsNull()) PlaySe(Se::SND_SYSTEM_CANCEL);
  modal->ModalClose();
  while (modal && modal->IsActive() && !modal->IsModalClose()) co_await NextFrame();
}

}  // namespace velden
