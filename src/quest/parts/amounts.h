// How quests show how much of something the player has.
#pragma once
#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {

Color ColorOfAmount(bool suffices);  // for dark backgrounds: red if there isn't enough, else white

inline constexpr std::int64_t MostTicketsShown = 999;
String TextOfTickets(std::int64_t count);  // "999+" if there are more

}  // namespace velden
