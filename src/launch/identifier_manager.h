// The device's identifiers.
#pragma once
#include "basics/singleton.h"

namespace velden {

class IdentifierManager : public SingletonSceneComponent<IdentifierManager> {
 public:
  String AndroidID = "";
  String IDFV = "";  // nothing fills it yet
  void Init() override;
};

}  // namespace velden
