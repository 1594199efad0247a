// Works out the requests that fill a whole party, automatically or as a copy of another. It sends nothing.
#pragma once
#include <vector>

#include "api/party/party.h"
#include "api/party/party_calls.h"
#include "basics/id.h"

namespace velden {

struct PartyPlans {
  struct StrongTag {
    String RiderId, TavrinId;
  };
  // The slots that change, for each tag of the party in its order.
  using AccessoryChanges = List<List<Ref<CommonBoxAccessorySlot>>>;

  // ---- automatic editing
  static std::vector<StrongTag> ChooseStrongestTags();  // by the servers' figures; no two riders of one category
  // Also chooses new skills, including a main one of the rider and one of the tavrin. A tag whose rider or tavrin the
  // player doesn't own stays empty.
  static InputPartySetBulk RequestToFill(EnumPartyType partyType, std::uint32_t partySetNo,
                                         const std::vector<StrongTag>& tagInfoList);
  static String GetBestCityBlessId();  // NoId if none is active

  // ---- copying
  static InputPartySetBulk CopyOf(const CommonPartyInfo& source, const CommonPartyInfo& destination);
  static AccessoryChanges AccessoryDifferences(const CommonPartyInfo& source, const CommonPartyInfo& destination);
};

}  // namespace velden
