#include "roster/accessories/modals/confirm_modals.h"

#include "api/box/accessories.h"
#include "engine/ui/layout.h"
#include "home/menu/global_menu.h"
#include "master/enums/items.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/skill_ranks.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(AccessoryLevelupConfirmModalController)
VELDEN_COMPONENT(AccessorySellConfirmModalController)
VELDEN_COMPONENT(AccessorySkillChangeConfirmModalController)

void AccessoryConfirmModal::Initialize() {
  OnClick(_okButton, &AccessoryConfirmModal::OnOkButtonClicked);
  SetCloseButtonAction([modal = Ptr<AccessoryConfirmModal>(this)] { return Close(modal); });
}

void AccessoryConfirmModal::OpenWithSound() {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void AccessoryConfirmModal::OnOkButtonClicked() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  _isOk = true;
  _buttonClose->onClick.Invoke();
}

// As a way back it runs behind the touch blocker, which holds the back key too, until the modal has gone.
Task AccessoryConfirmModal::Close(Ptr<AccessoryConfirmModal> modal) {
  if (!modal) co_return;
  if (!modal->_isOk) PlaySe(Se::SND_SYSTEM_CANCEL);
  modal->ModalClose();
  while (modal && modal->IsActive()) co_await NextFrame();
}

void AccessoryConfirmModal::OnModalCloseAction() {
  if (OnFinishAction) OnFinishAction(_isOk);
  VeldenModalBaseController::OnModalCloseAction();
}

void AccessoryLevelupConfirmModalController::Init(const AccessoryMaterials& materials) {
  constexpr int InARow = 5;
  constexpr float RowHeight = 188, TallestList = 3.5f * RowHeight;
  List<Ref<CommonAllItem>> itemList = materials.AsItems();
  int rows = (itemList.Count() + InARow - 1) / InARow;
  _verticalViewController->Get<LayoutElement>()->preferredHeight = std::min(static_cast<float>(rows) * RowHeight, TallestList);
  LayoutController::Rebuild(transform());  // the list needs its size
  _verticalViewController->SetInfoList(itemList, /*resetScrollPostion=*/true);
  _alertTextObj->SetActive(materials.HasRare());
  OpenWithSound();
}

void AccessorySellConfirmModalController::Init(const AccessoryMaterials& materials) {
  _itemAmountController->Set(EnumItemType::CURRENCY, AccessoryActions::KurelId(),
                             static_cast<std::int32_t>(materials.SalePrice()), /*isShowTypeText=*/false);
  AccessoryLevelupConfirmModalController::Init(materials);
}

void AccessorySkillChangeConfirmModalController::Init(const CommonBoxAccessory& targetAcsInfo,
                                                      const Ref<CommonBoxAccessory>& acsInfo,
                                                      const Ref<CommonAllItem>& item, Action<> action) {
  if (!acsInfo && !item) {
    GlobalMenuController::EraseStack(1);
    ModalClose();
    return;
  }
  if (acsInfo)
    _materialThumbnail->Set(EnumItemType::ACCESSORY, acsInfo->AccessoryId, 1, {.isAmountDisp = false});
  else
    _materialThumbnail->Set(static_cast<EnumItemType>(item->ItemType), item->ItemId, 1);
  _attentionText->SetActive(acsInfo && AccessoryMaterials{.accessories = {acsInfo}, .items = {}}.HasRare());

  String skills = "";
  for (auto& row : AccessorySkillRanks::TableOf(targetAcsInfo)) skills = skills + AccessorySkillRanks::NameOf(row.PassiveSkill) + "\n";
  _skillListText->text = skills;
  OnFinishAction = [action](bool isOk) {
    if (isOk && action) action();
  };
  OpenWithSound();
}

}  // namespace velden
