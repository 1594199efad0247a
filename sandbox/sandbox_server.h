// The whole sandbox inside a test: it answers each call for which the test has set no answer of its own.
#pragma once
#include "engine/testing/fake_server.h"
#include "sandbox/game_servers.h"

namespace velden {

class SandboxServer : public FakeServer {
 public:
  explicit SandboxServer(const std::filesystem::path& published) : game(published) {
    OnOthers([this](const FakeCall& call) { return Answer(call); });
  }
  FakeAnswer Answer(const FakeCall& call) {
    std::string signature = call.Header("Request-Signature");
    if (signature == "(none)") signature.clear();
    ServerAnswer given = call.method == "POST"
                             ? game.Post({call.path, call.body, call.Header("Authorization"), signature})
                             : game.Get(call.path, call.Header("Host"));
    return {.status = given.status, .body = std::move(given.body), .headers = std::move(given.headers)};
  }
  GameServers game;
};

}  // namespace velden
