// Who is in the player's quest parties, and the records of tags. Set numbers and orders count from 1; an empty place of
// a tag holds NoId.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonPartyInfo;
struct CommonPartyRider;
struct CommonPartyTag;
struct CommonPartyTavrin;
struct InputPartySetCityBless;
struct InputPartySetTag;
struct MasterBattlePlayerPartyRecord;
struct RiderInfo;
struct TavrinInfo;

struct PartyRecords {
  // Null: there is none.
  static Ref<CommonPartyTag> FindTag(EnumPartyType type, std::uint32_t setNo, std::uint32_t order);

  // Each id once, in the order of the parties.
  static List<String> RidersInParties();
  static List<String> PersonsInParties();
  static List<String> TavrinsInParties(const String& personId);
  // With `byProficiency`, species that share a proficiency count as one. A rider without a tavrin gives NoId.
  static List<String> SpeciesInParties(bool byProficiency);
  // Whether the rider rides one of these tavrins in any quest party, or in the given one.
  static bool IsInAnyParty(const Ref<RiderInfo>& riderInfo, const List<Ref<TavrinInfo>>& tavrinInfoList);
  static bool IsTagIn(const CommonPartyInfo& party, const Ref<RiderInfo>& riderInfo,
                      const List<Ref<TavrinInfo>>& tavrinInfoList);

  // With the first skills that the rider or tavrin has learned. Without a rider the result is null; without a tavrin it
  // is the record of an empty place.
  static Ref<CommonPartyRider> CreatePartyRiderInfo(const Ref<RiderInfo>& riderInfo);
  static Ref<CommonPartyTavrin> CreatePartyTavrinInfo(const Ref<TavrinInfo>& tavrinInfo);
  static Ref<CommonPartyTag> CreatePartyTagInfo(std::uint32_t order, const Ref<RiderInfo>& riderInfo,
                                                const Ref<TavrinInfo>& tavrinInfo);
  static Ref<CommonPartyInfo> CreateLentPartyInfo(const MasterBattlePlayerPartyRecord& party);

  // Requests with what a stored tag holds now, for the caller to change.
  static Ref<InputPartySetTag> TagRequestOf(std::uint32_t setNo, std::uint32_t order);
  static Ref<InputPartySetCityBless> BlessingRequestOf(std::uint32_t setNo, std::uint32_t order);
};

}  // namespace velden
