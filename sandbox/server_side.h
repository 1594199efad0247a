// While one of these lives, the tables and VeldenManager::state are the servers' own. So the client's calculators serve
// both sides, and in a test, where both share a world, neither sees what the other knows. Nothing else is
// swapped: a rule calls nothing that reads other game-wide state, such as TowerCommon's, until that is added here.
#pragma once
#include <memory>

namespace velden {

struct VeldenState;

namespace sandbox {

class ServerSide {
 public:
  ServerSide();  // inside another one it changes nothing
  ServerSide(const ServerSide&) = delete;
  ~ServerSide();

 private:
  std::unique_ptr<VeldenState> _clientState;  // null inside another one
};

}  // namespace sandbox
}  // namespace velden
