// Whether the client knows all that the player has, as the servers would tell it now.
//
//   EXPECT_EQ(WrongBelongings(app->server.game), "");
#pragma once
#include <string>

namespace velden {

class GameServers;

// A line for each difference: "/riders/rider_aoi/Level: the client has 30, the servers 31". The servers are asked past
// the network, and nothing changes in the client.
std::string WrongBelongings(GameServers& servers);

}  // namespace velden
