// What the player does with observation teams. Each action sends its call with its refresh, changes the teams only once
// the servers have done it, and gives their answer. Errors have been shown when it ends.
//
//   if (!co_await ObservationActions::Start(this, teamIndex)) co_return;
#pragma once
#include "api/observation/observation_calls.h"
#include "net/call.h"

namespace velden {

class Component;

struct ObservationActions {
  using Owner = Ptr<Component>;
  using Party = Array<Ref<CommonObservationTag>>;  // a tag for each slot
  static Ref<CommonObservationTag> NoTag();
  static Party PartyOf(int teamIndex);  // as it is set

  static TaskOf<bool> SetParty(Owner owner, int teamIndex, Party party);
  static TaskOf<bool> Start(Owner owner, int teamIndex, std::uint32_t tickets = 0);  // back at once with enough of them
  static TaskOf<Answered<OutputObservationShortcut>> Shortcut(Owner owner, int teamIndex, std::uint32_t tickets);
  static TaskOf<bool> Retire(Owner owner, int teamIndex);
  static TaskOf<Answered<OutputObservationEnd>> End(Owner owner, int teamIndex);
  static TaskOf<bool> AllStart(Owner owner);                             // every team that is ready
  static TaskOf<Answered<OutputObservationAllEnd>> AllEnd(Owner owner);  // every team that has returned
};

}  // namespace velden
