// The wanderer's accounts: what the servers have taken and given, and what the client must know about it.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "sandbox/sandbox_server.h"

namespace velden {

class Stage;

class Ledger {
 public:
  FakeAnswer Answer(SandboxServer& server, const FakeCall& call, bool willArrive);  // the servers' answer; books it
  void Book(const FakeCall& call, const SandboxPlayer& before, const SandboxPlayer& after);
  void NoteConfirmation() { _paidSinceConfirmation.clear(); }
  // For a failed call or a new start: nothing is compared until the client has asked the servers again.
  void ForgetWhatClientKnows() { _isClientInformed = _isClimbKnown = _areRaidsKnown = false; }
  void CheckClient(Stage& stage, GameServers& servers);  // only while the screen is at rest

  std::vector<std::string> faults;

 private:
  void CheckClimb(Stage& stage, const SandboxPlayer& player);

  std::set<std::string> _paidSinceConfirmation;        // endpoints
  std::set<std::string> _everPaidFor;                  // calls that were paid for once, with their bodies
  bool _isClientInformed = false;                      // a refresh has brought all, and every answer since has arrived
  bool _isClimbKnown = false, _areRaidsKnown = false;  // the same for parts of the tower
};

}  // namespace velden
