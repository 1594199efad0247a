// Changes of tags and stocks, sent to the server. Each ends at once, without a word, where there is nothing to change
// or the player doesn't own what it names. The caller reads the caches when it has ended.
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
  // Sends a change of a party of this type behind the mini indicator. After a failure, the caches are up to date all
  // the same: the change may have been made, and only its answer lost.
  static TaskOf<RunOutcome> EditParty(EnumPartyType type, Ref<AnyCall> call);

  // The rider rides one of these tavrins in some party, also in that against the tower's dragons: the servers are asked
  // for it, behind the mini indicator. Null: they couldn't be, and the player has been told.
  static TaskOf<std::optional<bool>> FetchIsInParty(Ref<RiderInfo> rider, List<Ref<TavrinInfo>> tavrins);

  // NoId for both empties the tag.
  static Task ChangeTag(EnumPartyType type, std::uint32_t setNo, std::uint32_t order, String riderId, String tavrinId);
  static Task ChangeCityBless(EnumPartyType type, std::uint32_t setNo, std::uint32_t order, String cityBlessId);

  // True: it has been done, even if only the answer was lost. Inside a tower, `towerId` brings its regular tags up to
  // date too.
  static TaskOf<bool> SendToStable(String personId, List<std::uint32_t> slotNoList, String towerId = "");
  static TaskOf<bool> FetchFromStable(String personId, String tavrinId, std::uint32_t slotNo, String towerId = "");
  static TaskOf<bool> HatchEgg(String personId, String tavrinId, std::uint32_t slotNo, String towerId = "");
};

}  // namespace velden
