// While one of these lives, the tables and all other game-wide state that rules read are the servers' own. So the
// client's calculators serve both sides, and in a test, where both share a world, neither sees what the other knows.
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

// While one of these lives, reading a `Global` that no ServerSide swaps fails the test.
struct RuleWatch {
  RuleWatch();
  RuleWatch(const RuleWatch&) = delete;
  ~RuleWatch();
};

}  // namespace velden::sandbox
