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

// Until the panel is switched off or taken out, the back key does what `close` does. While the battle may not be paused
// it only gives a sound, unless the menu is open.
void CloseByBackKey(GameObject& panel, Action<> close);

}  // namespace velden
