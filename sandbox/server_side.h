// While one of these lives, the tables with their errors and the states of VeldenManager, TowerCommon and Connection
// are the servers' own. So the client's calculators serve both sides, and in a test, where both share a world, neither
// sees what the other knows. Nothing else is swapped: a rule calls nothing that reads other game-wide state until that
// is added here.
#pragma once
#include <memory>

namespace velden::sandbox {

class ServerSide {
 public:
  ServerSide();  // inside another one it changes nothing
  ServerSide(const ServerSide&) = delete;
  ~ServerSide();

 private:
  struct Client;
  std::unique_ptr<Client> _client;  // null inside another one
};

}  // namespace velden::sandbox
