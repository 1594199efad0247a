// For tests and benchmarks: a player with far more riders, tavrins and accessories than the content has.
//
//   StartAs(SeasonedPlayer);
//   ArriveAtHome();
//   AddCrowd(app->server.game.player);
#pragma once
#include "sandbox/player/player.h"

namespace velden {

inline constexpr int CrowdRiderCount = 500, CrowdTavrinCount = 2000, CrowdAccessoryCount = 2000;

// Adds numbered copies of the riders and tavrins to the loaded tables, the client's and the servers', and fills the
// player's roster up to the numbers above, with eggs of every kind. The client knows of all but the eggs at once. The
// rider of the category `stableOwner` also gets as many tavrins in its stable, each of another kind.
void AddCrowd(SandboxPlayer& player, const String& stableOwner = {});

void ShowRosterToClient(const SandboxPlayer& player);  // as a refresh would, without a server

}  // namespace velden
