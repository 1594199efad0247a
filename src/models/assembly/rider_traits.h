// Whom a rider's model shows.
#pragma once
#include "engine/objects/component.h"
#include "master/riders/riders.h"

namespace velden {

VELDEN_ENUM(EnumRiderHeightNoHeel, NONE = -1, MALE_L = 0, MALE_M, FEMALE_L, FEMALE_M, COMMON_S, COMMON_CHILD, MAX)

class RiderTraits : public Component {
 public:
  String resourceId = "";
  EnumRiderHeight RiderHeightType{};
  EnumRiderPersonality RiderPersonality{};
  EnumRiderGender RiderGender{};

  void Setup(const MasterRiderResourceRecord& resource);
  EnumRiderHeightNoHeel HeightWithoutHeels() const;
};

}  // namespace velden
