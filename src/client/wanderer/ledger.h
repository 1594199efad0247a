// The wanderer's accounts: what the servers have taken for each confirmation, and what the header must show.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "sandbox/sandbox_server.h"

namespace velden {

class Stage;

class Ledger {
 public:
  FakeAnswer Answer(SandboxServer& server, const FakeCall& call, bool willArrive);  // the servers' answer, booked
  void NoteConfirmation() { _paid.clear(); }
  void NoteRestart() { _areItemsKnown = _isLevelKnown = false; }
  void CheckHeader(Stage& stage, GameServers& servers);  // while the screen rests

  std::vector<std::string> faults;

 private:
  std::set<std::string> _paid;                         // the calls since the last confirmation, with their bodies
  bool _areItemsKnown = false, _isLevelKnown = false;  // a refresh has brought them, and they haven't changed since
};

}  // namespace velden
