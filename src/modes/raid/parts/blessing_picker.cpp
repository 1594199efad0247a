#include "modes/raid/parts/blessing_picker.h"

#include "api/shared/item.h"
#include "master/enums/items.h"
#include "master/items/tower_items.h"
#include "master/rows_or_none.h"
#include "sound/se.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(BlessingChoice)
VELDEN_COMPONENT(BlessingPickerModal, "BlessingPicker")

void BlessingChoice::Set(const CommonAllItem& held, const Action<>& choose) {
  auto row = RowOf<MasterItemTowerBless>(held.ItemId);
  ResourceLoading::FetchSprite(_icon, ResourceCommon::GetItemIconPath(EnumItemType::TOWER_BLESS, held.ItemId));
  _nameText->text = row ? row->DisplayName : "";
  _effectText->text = row ? row->EffectDescription : "";
  _amountText->text = ToText(held.Amount);
  choose ? Get<Button>()->onClick.Add(choose) : Get<Button>()->SetEnabled(false);
}

void BlessingPickerModal::Open(const List<CommonAllItem>& held) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  for (auto& kind : held)
    _choice.Create(_rows.get())->Set(kind, Guard(this, [this, id = kind.ItemId] {
                                       if (!IsModalOpen()) return;
                                       *result = id;
                                       PlaySe(Se::SND_SYSTEM_DECIDE);
                                       ModalClose();
                                     }));
  ModalOpen();
}

}  // namespace velden
