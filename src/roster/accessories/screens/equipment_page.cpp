#include "roster/accessories/screens/equipment_page.h"

#include "engine/ui/layout.h"
#include "master/accessories/accessories.h"
#include "roster/thumbnails/accessory_thumbnail.h"

namespace velden {

class AccessoryEquipmentSlot : public Component {
 public:
  void Set(const AccessoryEquipmentListController::EquipmentInfo& info) const {
    for (int i = 0; i < _captions.Count(); ++i) _captions[i]->SetActive(i == static_cast<int>(info._category));

    const AccessoryControlData& data = info._controlData;
    bool isClosed = info._isSlotLock && !data._accessoryInfo;  // what a locked slot holds can still come off
    _thumbnail->OnThumbnailClicked = isClosed ? nullptr : data._onThumbnailClicked;
    _thumbnail->OnBuildupButtonClicked = data._onLevelupButtonClicked;
    _thumbnail->OnSkillChangeButtonClicked = data._onSkillChangeButtonClicked;
    _thumbnail->OnChangeProtectAction = data._onChangeProtectAction;
    _thumbnail->SetIsCloseDetail(!data._accessoryInfo);
    _thumbnail->Set(data._accessoryInfo, Accessory::MENU_TYPE::EQUIPMENT);
    data._accessoryInfo ? _thumbnail->ShowInfoBlock() : _thumbnail->HideInfoBlock();
    _thumbnail->SetPlus(info._isDispPlus && !info._isSlotLock);
    _thumbnail->SetSlotLock(info._isSlotLock, info._unlockLevel);
    _thumbnail->SetDispPassiveSkill(!info._isSlotLock);  // the lock's text stands there
  }

 private:
  Layout<AccessoryThumbnailController> _thumbnail{this, "_thumbnail"};
  Layouts<GameObject> _captions{this, "_caption"};  // by category
};
VELDEN_COMPONENT(AccessoryEquipmentSlot)
VELDEN_COMPONENT(AccessoryEquipmentListController)

void AccessoryEquipmentListController::SetEquipmentInfo(std::vector<EquipmentInfo> equipmentInfoList) {
  std::ranges::stable_sort(equipmentInfoList, {}, [](const EquipmentInfo& info) {
    return info._category == EnumAccessoryCategory::NONE ? EnumAccessoryCategory::MAX : info._category;
  });
  while (_slots.size() < equipmentInfoList.size()) _slots.push_back(_slotPrefab.Create(&gameObject()));
  for (std::size_t i = 0; i < equipmentInfoList.size(); ++i)
    _slots[i]->Get<AccessoryEquipmentSlot>()->Set(equipmentInfoList[i]);

  constexpr std::size_t FitAtFullSize = 9;  // more go four to a row, and smaller
  bool isCrowded = equipmentInfoList.size() > FitAtFullSize;
  float scale = isCrowded ? 0.68f : 1;
  Get<GridLayoutGroup>()->constraintCount = isCrowded ? 4 : 3;
  transform().scale = {scale, scale, 1};
}

}  // namespace velden
