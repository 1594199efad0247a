// What was earned in a day, week, month or term but not received in it is sent to the present box. What has expired is
// dropped.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr auto UnclaimedMessage = "期限までに受け取られなかった報酬です。";  // of its presents
void SendUnclaimed(Player& player);  // to be called before every rule; only the first call of a day does anything

}  // namespace velden::sandbox
