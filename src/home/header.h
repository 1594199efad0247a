// The strip over most screens: the player's level, stamina and orbs.
// TODO: the header itself: its template, its gauges and counters, and the buttons that recover stamina and buy orbs.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class HeaderController : public SingletonSceneComponent<HeaderController> {
 public:
  void Off() { gameObject().SetActive(false); }
  static void DestroyHeader() { Instance()->gameObject().Destroy(); }

  static void RequestUpdateDisp() {  // what it shows has changed
    if (CheckInstance()) Instance()->_isDispUpdate = true;
  }
  bool IsDispUpdate() const { return _isDispUpdate; }

 private:
  bool _isDispUpdate = false;  // TODO: show level, stamina and orbs anew in the next frame, and clear it.
};

}  // namespace velden
