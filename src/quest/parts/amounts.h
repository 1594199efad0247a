// How quests show what the player has of something.
#pragma once
#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {

Color ColorOfAmount(bool suffices);  // on a dark ground: red where it doesn't suffice, else white

inline constexpr std::int64_t MostTicketsShown = 999;
String TextOfTickets(std::int64_t count);  // "999+" for more

}  // namespace velden
