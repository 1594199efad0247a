// What tells this device from others.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

class IdentifierManager : public SingletonSceneComponent<IdentifierManager> {
 public:
  String AndroidID = "";
  String IDFV = "";  // of other platforms
  void Init() override;
};

}  // namespace velden
