#include "roster/accessories/screens/slots_page.h"

#include "engine/ui/layout.h"
#include "master/accessories/accessories.h"
#include "roster/thumbnails/accessory_thumbnail.h"

namespace velden {

class AccessoryEquipmentSlot : public Component {
 public:
  void Set(const AccessorySlotsPage::SlotView& info) const {
    for (int i = 0; i < _captions.Count(); ++i) _captions[i]->SetActive(i == static_cast<int>(info.category));

    const AccessoryEntry& data = info.entry;
    bool isClosed = info.isLocked && !data.accessoryInfo;  // an accessory in a locked slot can still be taken off
    _thumbnail->OnThumbnailClicked = isClosed ? nullptr : data.onThumbnailClicked;
    _thumbnail->OnBuildupButtonClicked = data.onLevelupButtonClicked;
    _thumbnail->OnSkillChangeButtonClicked = data.onSkillChangeButtonClicked;
    _thumbnail->OnProtectionChanged = data.onProtectionChanged;
    _thumbnail->SetHasNoDetails(!data.accessoryInfo);
    _thumbnail->Set(data.accessoryInfo, AccessoryMenu::EQUIPMENT);
    data.accessoryInfo ? _thumbnail->ShowInfoBlock() : _thumbnail->HideInfoBlock();
    _thumbnail->ShowPlusSign(info.showsPlus && !info.isLocked);
    _thumbnail->SetSlotLock(info.isLocked, info.unlockLevel);
    _thumbnail->ShowPassiveSkill(!info.isLocked);  // the lock's text is shown there
  }

 private:
  Part<AccessoryThumbnail> _thumbnail{this, "_thumbnail"};
  PartList<GameObject> _captions{this, "_caption"};  // by category
};
VELDEN_COMPONENT(AccessoryEquipmentSlot)
VELDEN_COMPONENT(AccessorySlotsPage)

void AccessorySlotsPage::SetSlots(std::vector<SlotView> slots) {
  std::ranges::stable_sort(slots, {}, [](const SlotView& info) {
    return info.category == EnumAccessoryCategory::NONE ? EnumAccessoryCategory::MAX : info.category;
  });
  while (_slots.size() < slots.size()) _slots.push_back(_slotTemplate.Create(&gameObject()));
  for (std::size_t i = 0; i < slots.size(); ++i) _slots[i]->Get<AccessoryEquipmentSlot>()->Set(slots[i]);

  constexpr std::size_t FitAtFullSize = 9;  // if there are more, they go four to a row, and smaller
  bool isCrowded = slots.size() > FitAtFullSize;
  float scale = isCrowded ? 0.68f : 1;
  Get<GridLayoutGroup>()->constraintCount = isCrowded ? 4 : 3;
  transform().scale = {scale, scale, 1};
}

}  // namespace velden
