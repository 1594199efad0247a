// The device's identifiers.
#pragma once
#include "basics/singleton.h"

namespace velden {

class IdentifierManager : public SingletonSceneComponent<IdentifierManager> {
 public:
  String AndroidID = "";
  String IDFV = "";  // stays empty on Android
  void Init() override;
};

}  // namespace velden
