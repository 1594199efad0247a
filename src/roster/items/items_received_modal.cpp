#include "roster/items/items_received_modal.h"

#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "frame/screens/sub_screen.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ItemDetailRow, "ItemDetailController")
VELDEN_COMPONENT(ItemsReceivedModal, "ItemGetModalController")

void ItemDetailRow::Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount) {
  SetName(ResourceCommon::GetItemName(itemType, itemId));
  SetDescription(ResourceCommon::GetItemDescription(itemType, itemId));
  _anyThumbnail->SetFitted(itemType, itemId, itemAmount, {.isUnowned = true});
  Show();
}

void ItemDetailRow::SetName(const String& text) const {
  if (_nameText) _nameText->text = text;
}
void ItemDetailRow::SetDescription(const String& text) const {
  if (_descriptionText) _descriptionText->text = text;
}
void ItemDetailRow::Show() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 1; }
void ItemDetailRow::Hide() const { gameObject().GetOrAdd<CanvasGroup>()->alpha = 0; }

void ItemsReceivedModal::Open(const List<Ref<CommonAllItem>>& itemList, bool moreFollows, MODAL_TYPE type) {
  constexpr float RowHeight = 220, MostRowsSeen = 4.5f;
  for (auto& item : itemList) _itemTemplate.Create(_content.get())->Set(*item);
  _list->GetOrAdd<LayoutElement>()->preferredHeight = RowHeight * std::min<float>(itemList.Count(), MostRowsSeen);
  _closeButton->label->text = moreFollows ? "次へ" : "OK";
  SetUsualCloseAction();
  PlaySe(type == MODAL_TYPE::GAME_MISSION ? Se::SND_SYSTEM_RECEIVE : Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

Task ShowReceived(Rewards rewards, ReceivedOptions options) {
  if (rewards.IsEmpty()) co_return;
  SubScreen<ItemsReceivedModal> modal(ItemsReceivedModal::PREFAB);
  modal->Open(rewards.Items(), options.moreFollows, options.type);
  if (!options.message.IsNullOrEmpty()) modal->SetMessage(options.message);
  modal->ShowOverflowNote(options.overflows);
  co_await modal.Closed();
}

}  // namespace velden
