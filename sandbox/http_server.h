// How the servers are reached by HTTP.
#pragma once
#include <functional>

namespace httplib {
class Server;
}

namespace velden {

class GameServers;

// Answers one call after another, on as many connections as a start of the game opens; `beforeEach` sets the clock.
void ServeByHttp(httplib::Server& server, GameServers& game, std::function<void()> beforeEach);

}  // namespace velden
