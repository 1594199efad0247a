// The parts of the player's resources that a quest's or a mission's rewards can change.
#pragma once
#include "api/user/resource.h"

namespace velden {

inline constexpr InputUserResource PartsChangedByRewards{.Header = true,
                                                         .BoxRider = true,
                                                         .BoxItem = true,
                                                         .BoxEgg = true,
                                                         .BoxCityBless = true,
                                                         .BoxEmblem = true,
                                                         .GameMissionInfo = true,
                                                         .NewPresent = true,
                                                         .TavrinProficiency = true};

}  // namespace velden
