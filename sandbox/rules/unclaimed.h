// Rewards that were earned but not received within their day, week, month or term go to the present box. Expired ones
// are dropped.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr auto UnclaimedMessage = "期限までに受け取られなかった報酬です。";  // the message on its presents
void SendUnclaimed(Player& player);  // called before every rule; only the first call of a day does anything

}  // namespace velden::sandbox
