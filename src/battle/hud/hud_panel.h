// Shows and hides a panel of the battle by its animator's "In" and "Out". While the panel leaves it takes no touches,
// and then it is switched off.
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

// Makes the back key call `close` until the panel is hidden or switched off. While the battle can't be paused, the key
// only makes a sound, unless the menu is open.
void CloseByBackKey(GameObject& panel, Action<> close);

}  // namespace velden
