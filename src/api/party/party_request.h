// The calls of parties. An answer replaces the cached party: whoever holds the old one must look it up again.
#pragma once
#include "api/party/party_calls.h"
#include "net/request_task.h"

namespace velden {

enum class EnumPartyType : std::int32_t;

class PartyRequest {
 public:
  Ref<RequestTask> PartyListRequest(EnumPartyType partyType) const;

  // This one leaves the cached party alone: the caller writes the accepted name or the party skill into it.
  Ref<RequestTask> PartySetPartyRequest(std::uint32_t partyType, std::uint32_t partySetNo, const String& name,
                                        const String& memoryStone, const String& partySkill) const;
  const Ref<CommonAllWordCheckResult>& AllWordCheckResult() const { return *_wordCheck; }

  Ref<RequestTask> PartySetTagRequest(std::uint32_t partyType, std::uint32_t partySetNo, std::uint32_t tagOrder,
                                      const String& riderId, const String& tavrinId) const;
  Ref<RequestTask> TutorialPartySetTagRequest(std::uint32_t partyType, std::uint32_t partySetNo, std::uint32_t tagOrder,
                                              const String& riderId, const String& tavrinId) const;
  Ref<RequestTask> PartySetActiveSkillsRequest(const InputPartySetActiveSkills& input) const;
  Ref<RequestTask> PartySetCityBlessRequest(const InputPartySetCityBless& info) const;
  Ref<RequestTask> PartySetAllTagRequest(const InputPartySetBulk& info) const;

 private:
  // Shared with the callback: an answer may come when nobody waits for it any more.
  Ref<Ref<CommonAllWordCheckResult>> _wordCheck = New<Ref<CommonAllWordCheckResult>>();
};

}  // namespace velden
