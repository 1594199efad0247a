// Checks that the client knows all that the player has on the servers.
//
//   EXPECT_EQ(WrongBelongings(app->server.game), "");
#pragma once
#include <string>

namespace velden {

class GameServers;

// Gives a line for each difference: "/riders/rider_aoi/Level: the client has 30, the servers 31". It asks the servers
// directly, not over the network, and changes nothing in the client.
std::string WrongBelongings(GameServers& servers);

}  // namespace velden
