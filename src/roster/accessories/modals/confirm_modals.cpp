#include "roster/accessories/modals/confirm_modals.h"

#include "api/box/accessories.h"
#include "engine/ui/layout.h"
#include "master/enums/items.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/skill_ranks.h"
#include "state/holdings.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(AccessoryLevelUpConfirmModal, "AccessoryLevelupConfirmModalController")
VELDEN_COMPONENT(AccessorySellConfirmModal, "AccessorySellConfirmModalController")
VELDEN_COMPONENT(AccessorySkillChangeConfirmModal, "AccessorySkillChangeConfirmModalController")

void AccessoryLevelUpConfirmModal::Init(const AccessoryMaterials& materials) {
  constexpr int InARow = 5;
  constexpr float Step = 188, TallestList = 3.5f * Step;  // from thumbnail to thumbnail
  List<Ref<CommonAllItem>> itemList = materials.AsItems();
  auto* listLayout = _list->Get<LayoutElement>();
  int columns = std::min(itemList.Count(), InARow);
  _list->SetColumns(columns);
  listLayout->preferredWidth = Step * static_cast<float>(columns);
  listLayout->preferredHeight =
      std::min(Step * static_cast<float>((itemList.Count() + InARow - 1) / InARow), TallestList);
  LayoutController::Rebuild(transform());  // the list needs its size
  _list->SetEntries(itemList, /*resetScrollPosition=*/true);

  String amounts = "";
  for (auto& item : materials.items)
    if (item.ConsumeAmount > 0)
      amounts = Format("{0}{1}{2} ×{3:N0}", amounts, amounts.IsNullOrEmpty() ? "" : "\n",
                       ResourceCommon::GetItemName(item.ItemType, item.ItemId), item.ConsumeAmount);
  _itemAmountsText->text = amounts;
  _itemAmountsText->gameObject().SetActive(!amounts.IsNullOrEmpty());
  _rareWarning->SetActive(materials.HasRare());
  Open();
}

void AccessoryLevelUpConfirmModal::Init(const AccessoryMaterials& materials, std::int32_t successPercent) {
  if (successPercent < 100) _questionText->text = Format("{0}\n成功率：{1}%", _questionText->text, successPercent);
  Init(materials);
}

void AccessorySellConfirmModal::Init(const AccessoryMaterials& materials) {
  _saleKurel->Set(EnumItemType::CURRENCY, Holdings::KurelId(), static_cast<std::int32_t>(materials.SalePrice()),
                  /*showsType=*/false);
  AccessoryLevelUpConfirmModal::Init(materials);
}

void AccessorySkillChangeConfirmModal::Init(const CommonBoxAccessory& target, const Ref<CommonBoxAccessory>& accessory,
                                            const Ref<CommonAllItem>& item) {
  if (!accessory && !item) {
    ModalClose();
    return;
  }
  if (accessory)
    _materialThumbnail->Set(EnumItemType::ACCESSORY, accessory->AccessoryId, 1, {.showsAmount = false});
  else
    _materialThumbnail->Set(static_cast<EnumItemType>(item->ItemType), item->ItemId, 1);
  _attentionText->SetActive(accessory && AccessoryMaterials{.accessories = {accessory}, .items = {}}.HasRare());

  String skills = "";
  for (auto& row : AccessorySkillRanks::TableOf(target))
    skills = skills + AccessorySkillRanks::NameOf(row.PassiveSkill) + "\n";
  _skillListText->text = skills.Trim();
  Open();
}

}  // namespace velden
