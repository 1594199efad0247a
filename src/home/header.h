// The strip over most screens: the player's level, his stamina, his orbs.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class HeaderController : public SingletonSceneComponent<HeaderController> {
 public:
  void Off() { gameObject().SetActive(false); }
  static void DestroyHeader() { Instance()->gameObject().Destroy(); }
};

}  // namespace velden
