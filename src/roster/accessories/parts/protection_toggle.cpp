#include "roster/accessories/parts/protection_toggle.h"

#include "api/box/accessories.h"
#include "engine/objects/templates.h"
#include "roster/accessories/accessory_actions.h"
#include "sound/se.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(AccessoryProtectionToggle)

void AccessoryProtectionToggle::Created() {
  _protectionToggle->onValueChanged.Add(Guard(this, [this](bool isOn) { StartTask(OnProtectionButtonClicked(isOn)); }));
}

void AccessoryProtectionToggle::Set(const CommonBoxAccessory& accessory, AccessoryMenu menuType) {
  _accessoryId = accessory.AccessoryId;
  _menuType = menuType;
  HideBalloons();
  _protectionToggle->SetIsOnWithoutNotify(accessory.IsProtected);
}

void AccessoryProtectionToggle::HideBalloons() const {
  _protectionLockOnBalloon->SetActive(false);
  _protectionLockOffBalloon->SetActive(false);
}

Task AccessoryProtectionToggle::OnProtectionButtonClicked(bool isOn) {
  PlaySe(isOn ? Se::SND_SYSTEM_LB_ORNAMENT_PROTECTION_ON : Se::SND_SYSTEM_LB_ORNAMENT_PROTECTION_OFF);
  co_await AccessoryActions::SetProtected(_accessoryId, isOn, _menuType).IgnoringResult();  // the cache has the result
  auto accessory = Owned::Accessory(_accessoryId);
  if (!accessory) co_return;
  Set(*accessory, _menuType);
  if (accessory->IsProtected != isOn) co_return;
  (isOn ? _protectionLockOnBalloon : _protectionLockOffBalloon)->SetActive(true);
  if (OnProtectionChanged) OnProtectionChanged(isOn);
}

}  // namespace velden
