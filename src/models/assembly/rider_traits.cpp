#include "models/assembly/rider_traits.h"

#include "engine/objects/game_object.h"
#include "engine/objects/log.h"

namespace velden {

void RiderTraits::Setup(const MasterRiderResourceRecord& resource) {
  resourceId = resource.ResourceId;
  auto set = [this]<class Enum>(Enum& trait, std::uint32_t value, const char* complaint) {
    trait = static_cast<Enum>(value);
    if (trait == Enum::NONE || trait == Enum::MAX) Log::Error(gameObject().name + complaint);
  };
  set(RiderHeightType, resource.Height, "の身長がマスターに正しく設定されていません。");
  set(RiderPersonality, resource.Personality, "の性格がマスターに正しく設定されていません。");
  set(RiderGender, resource.Gender, "の性別がマスターに正しく設定されていません。");
}

EnumRiderHeightNoHeel RiderTraits::HeightWithoutHeels() const {
  using enum EnumRiderHeightNoHeel;
  constexpr EnumRiderHeightNoHeel ByHeight[] = {NONE,     MALE_L,   MALE_M,   FEMALE_L, FEMALE_L,    FEMALE_M,
                                                FEMALE_M, FEMALE_M, COMMON_S, COMMON_S, COMMON_CHILD};
  auto height = static_cast<std::size_t>(RiderHeightType);
  return height < std::size(ByHeight) ? ByHeight[height] : NONE;
}

}  // namespace velden
