// A toggle that protects an accessory at once, and the balloons that say so. Its template is
// UI/Parts/Prefab/AccessoryProtection.
#pragma once
#include "basics/id.h"
#include "engine/ui/input/toggle.h"
#include "state/roster/accessory_data.h"

namespace velden {

// It never keeps a state that the servers have not confirmed.
class AccessoryProtectionToggle : public Component {
 public:
  Action<bool> OnProtectionChanged;  // with the new state

  void Set(const CommonBoxAccessory& accessory, AccessoryMenu menuType);
  void Created() override;

 private:
  Task OnProtectionButtonClicked(bool isOn);
  void HideBalloons() const;

  Part<Toggle> _protectionToggle{this, "_protectionToggle"};
  Part<GameObject> _protectionLockOnBalloon{this, "_protectionLockOnBalloon"};
  Part<GameObject> _protectionLockOffBalloon{this, "_protectionLockOffBalloon"};
  String _accessoryId = NoId;
  AccessoryMenu _menuType{};
};

}  // namespace velden
