// Changes of tags and stocks, sent to the server. Each silently does nothing if there is nothing to change, or if the
// player doesn't own what it names. The caller reads the caches when it has ended.
#pragma once
#include <optional>

#include "basics/id.h"
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "net/run_outcome.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct AnyCall;
struct RiderInfo;
struct TavrinInfo;

struct RosterActions {
  // Sends a change of a party of this type behind the mini indicator. The caches are up to date even after a failure,
  // as the change may have been made and only its answer lost.
  static TaskOf<RunOutcome> EditParty(EnumPartyType type, Ref<AnyCall> call);

  // Whether the rider rides one of these tavrins in any party, including the one against the tower's dragons. The
  // servers are asked for that one, behind the mini indicator. Null if that failed; the player has been told.
  static TaskOf<std::optional<bool>> FetchIsInParty(Ref<RiderInfo> rider, List<Ref<TavrinInfo>> tavrins);

  // NoId for both empties the tag.
  static Task ChangeTag(EnumPartyType type, std::uint32_t setNo, std::uint32_t order, String riderId, String tavrinId);
  static Task ChangeCityBless(EnumPartyType type, std::uint32_t setNo, std::uint32_t order, String cityBlessId);

  // True if it was done, even if the answer was lost. Inside a tower, `towerId` brings its regular tags up to date too.
  static TaskOf<bool> SendToStable(String personId, List<std::uint32_t> slotNoList, String towerId = "");
  static TaskOf<bool> FetchFromStable(String personId, String tavrinId, std::uint32_t slotNo, String towerId = "");
  static TaskOf<bool> HatchEgg(String personId, String tavrinId, std::uint32_t slotNo, String towerId = "");
};

}  // namespace velden
