// The calls of parties. An answer replaces the cached party: whoever holds the old one must look it up again.
#pragma once
#include "api/party/party_calls.h"
#include "net/call.h"

namespace velden {

enum class EnumPartyType : std::int32_t;

struct PartyRequest {
  static Ref<AnyCall> Parties(EnumPartyType partyType);
  static Call<OutputPartyGet> PartyAgainstDragons();  // outside the tower; the answer isn't cached

  // Changes the name and the party skill, but not the cached party: the caller writes the answer into that.
  static Call<OutputPartySetParty> ChangeNameAndSkill(const CommonPartyInfo& party, const String& name,
                                                      const String& partySkill);

  // Its twin is sent until the tutorial is over.
  static Ref<AnyCall> ChangeTag(EnumPartyType partyType, std::uint32_t partySetNo, std::uint32_t tagOrder,
                                const String& riderId, const String& tavrinId);
  static Ref<AnyCall> SetActiveSkills(const InputPartySetActiveSkills& input);
  static Ref<AnyCall> SetBlessing(const InputPartySetCityBless& input);
  static Ref<AnyCall> SetWholeParty(const InputPartySetBulk& input);
};

}  // namespace velden
