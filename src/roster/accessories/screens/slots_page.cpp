#include "roster/accessories/screens/slots_page.h"

#include "engine/ui/layout.h"
#include "master/accessories/accessories.h"
#include "roster/thumbnails/accessory_thumbnail.h"

namespace velden {

class AccessoryEquipmentSlot : public Component {
 public:
  void Set(const AccessorySlotsPage::SlotView& info) const {
    for (int i = 0; i < _captions.Count(); ++i) _captions[i]->SetActive(i == static_cast<int>(info._category));

    const AccessoryEntry& data = info._entry;
    bool isClosed = info._isLocked && !data._accessoryInfo;  // what a locked slot holds can still come off
    _thumbnail->OnThumbnailClicked = isClosed ? nullptr : data._onThumbnailClicked;
    _thumbnail->OnBuildupButtonClicked = data._onLevelupButtonClicked;
    _thumbnail->OnSkillChangeButtonClicked = data._onSkillChangeButtonClicked;
    _thumbnail->OnProtectionChanged = data._onProtectionChanged;
    _thumbnail->SetHasNoDetails(!data._accessoryInfo);
    _thumbnail->Set(data._accessoryInfo, AccessoryMenu::EQUIPMENT);
    data._accessoryInfo ? _thumbnail->ShowInfoBlock() : _thumbnail->HideInfoBlock();
    _thumbnail->SetPlus(info._showsPlus && !info._isLocked);
    _thumbnail->SetSlotLock(info._isLocked, info._unlockLevel);
    _thumbnail->ShowPassiveSkill(!info._isLocked);  // the lock's text stands there
  }

 private:
  Part<AccessoryThumbnail> _thumbnail{this, "_thumbnail"};
  PartList<GameObject> _captions{this, "_caption"};  // by category
};
VELDEN_COMPONENT(AccessoryEquipmentSlot)
VELDEN_COMPONENT(AccessorySlotsPage)

void AccessorySlotsPage::SetSlots(std::vector<SlotView> slots) {
  std::ranges::stable_sort(slots, {}, [](const SlotView& info) {
    return info._category == EnumAccessoryCategory::NONE ? EnumAccessoryCategory::MAX : info._category;
  });
  while (_slots.size() < slots.size()) _slots.push_back(_slotTemplate.Create(&gameObject()));
  for (std::size_t i = 0; i < slots.size(); ++i) _slots[i]->Get<AccessoryEquipmentSlot>()->Set(slots[i]);

  constexpr std::size_t FitAtFullSize = 9;  // more go four to a row, and smaller
  bool isCrowded = slots.size() > FitAtFullSize;
  float scale = isCrowded ? 0.68f : 1;
  Get<GridLayoutGroup>()->constraintCount = isCrowded ? 4 : 3;
  transform().scale = {scale, scale, 1};
}

}  // namespace velden
