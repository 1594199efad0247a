// What was earned in a day, week, month or term, and not received in it: it waits in the present box. What has waited
// there too long goes.
#pragma once
#include "sandbox/player/player.h"

namespace velden::sandbox {

inline constexpr auto UnclaimedMessage = "期限までに受け取られなかった報酬です。";  // of its presents
void SendUnclaimed(Player& player);  // to be called before every rule; it does something once a day

}  // namespace velden::sandbox
