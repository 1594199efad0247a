// What the player does with observation teams. Each action sends its call with its refresh, changes the teams only once
// the servers have done it, and tells whether they have. Errors have been shown when it ends.
//
//   if (!co_await ObservationActions::Start(this, teamIndex)) co_return;
#pragma once
#include "api/observation/observation_calls.h"
#include "engine/objects/ptr.h"
#include "engine/objects/task.h"

namespace velden {

class Component;

struct ObservationActions {
  using Owner = Ptr<Component>;
  using Party = Array<Ref<CommonObservationTag>>;  // a tag for each slot
  static Ref<CommonObservationTag> NoTag();
  static Party PartyOf(int teamIndex);  // as it is set

  static TaskOf<bool> SetParty(Owner owner, int teamIndex, Party party);
  static TaskOf<bool> Start(Owner owner, int teamIndex, std::uint32_t tickets = 0);  // back at once with enough of them
  static TaskOf<bool> Shortcut(Owner owner, int teamIndex, std::uint32_t tickets);   // ShortcutInfo: how many were used
  static TaskOf<bool> Retire(Owner owner, int teamIndex);
  static TaskOf<bool> End(Owner owner, int teamIndex);  // the rewards are in EndInfo
  static TaskOf<bool> AllStart(Owner owner);            // every team that is ready
  static TaskOf<bool> AllEnd(Owner owner);              // every team that has returned; the rewards are in AllEndInfo
};

}  // namespace velden
