// Brings a panel of the battle in and out through its animator's "In" and "Out". It takes no touch once it is going,
// and is switched off when it has gone.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/callback.h"

namespace velden {

class HudPanel : public Component {
 public:
  void SetShown(bool isShown);
  bool IsShown() const { return _isShown; }
  void Update() override;

 private:
  bool _isShown = false;
};

// Until the panel is switched off or taken out. Where the fight can't be halted, and isn't, it only sounds.
void CloseByBackKey(GameObject& panel, Action<> close);

}  // namespace velden
