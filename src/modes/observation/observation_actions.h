// What the player does with observation teams. Each action sends its call with its refresh, changes the teams only once
// the servers have done it, and gives their answer. Errors have been shown when it ends.
//
//   if (!co_await ObservationActions::Start(teamIndex)) co_return;
#pragma once
#include "api/observation/observation_calls.h"
#include "net/call.h"

namespace velden {

struct ObservationFinds {
  Array<Ref<CommonAllItem>> items;
  bool overflows = false;  // some had no room, and went to the present box
};

struct ObservationActions {
  using Party = Array<Ref<CommonObservationTag>>;  // a tag for each slot
  static Ref<CommonObservationTag> NoTag();
  static Party PartyOf(int teamIndex);  // the team's current party

  static TaskOf<bool> SetParty(int teamIndex, Party party);
  static TaskOf<bool> Start(int teamIndex, std::uint32_t tickets = 0);  // with enough tickets, the team is back at once
  static TaskOf<CallOutcome<OutputObservationShortcut>> Shorten(int teamIndex, std::uint32_t tickets);
  static TaskOf<bool> CallBack(int teamIndex);
  // What the teams have brought; nullopt: the call failed.
  static TaskOf<std::optional<ObservationFinds>> CollectFrom(int teamIndex);
  static TaskOf<bool> StartAll();                               // every team that is ready
  static TaskOf<std::optional<ObservationFinds>> CollectAll();  // every team that has returned
};

}  // namespace velden
