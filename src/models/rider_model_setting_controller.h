// Whom a rider's model shows.
#pragma once
#include "engine/objects/component.h"
#include "master/riders/riders.h"

namespace velden {

class RiderModelSettingController : public Component {
 public:
  EnumRiderGender RiderGender{};
  EnumRiderPersonality RiderPersonality{};
  EnumRiderHeight RiderHeightType{};
};

}  // namespace velden
