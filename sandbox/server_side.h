// While one of these lives, the servers' own tables and game-wide state replace the client's. So the client's
// calculators work for both sides, and in a test, where both share a world, neither sees what the other knows.
#pragma once
#include <memory>

namespace velden::sandbox {

class ServerSide {
 public:
  ServerSide();  // does nothing inside another one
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
