#include "economy/zuve/draw_confirm_modal.h"

#include "economy/gacha/holdings.h"
#include "engine/objects/templates.h"
#include "master/enums/items.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(DrawConfirmModal, "ZuveModalController")

void DrawConfirmModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_drawButton, &DrawConfirmModal::OnDecideButtonClicked);
}

void DrawConfirmModal::Open(EnumItemType itemType, const String& itemId, const String& title, std::int32_t price,
                            std::int32_t zuvePoints, Func<TaskOf<bool>> draw, std::uint32_t bonusPercent) {
  _draw = std::move(draw);
  _itemType = itemType;
  _itemId = itemId;
  _price = price;
  _titleText->text = title;
  _zuvePointBlock->SetActive(zuvePoints > 0);
  _zuvePointNum->text = ToText(zuvePoints);
  _zuvePointRateNum->text = bonusPercent ? Format("({0}%増量)", bonusPercent) : "";

  bool isOrb = itemType == EnumItemType::ORB;
  _paidName->SetActive(isOrb && itemId == "2");
  _itemName->text = isOrb ? "オーブ" : ResourceCommon::GetItemName(itemType, itemId);
  ShowHeld();
  _itemImage->gameObject().SetActive(false);
  _icon.Load(_itemImage, ResourceCommon::GetItemIconPath(itemType, itemId));
  ModalOpen();
}

void DrawConfirmModal::ShowHeld() const {
  std::int64_t held = HeldFor(_itemType, _itemId);
  bool isFree = _price == 0;
  _itemNum->gameObject().SetActive(!isFree);
  _priceArrow->SetActive(!isFree);
  _itemNum->text = ToText(held);
  _afterItemNum->text = isFree ? "無料" : ToText(held - _price);
}

void DrawConfirmModal::SetWarning(const String& warning) const {
  _warningText->text = warning;
  _warningText->gameObject().SetActive(!warning.IsNullOrEmpty());
}

Task DrawConfirmModal::OnDecideButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await _draw()) ShowHeld();
}

}  // namespace velden
