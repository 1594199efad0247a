#include "api/party/party_request.h"

#include "api/party/party.h"
#include "api/party/party_cache.h"
#include "api/shared/shared.h"
#include "api/tutorial/tutorial_twin.h"
#include "engine/objects/log.h"
#include "net/api_registry.h"
#include "roster/owned.h"
#include "roster/party/party_common.h"
#include "roster/roster.h"

namespace velden {

VELDEN_API(PartyList)
VELDEN_API(PartyGet)
VELDEN_API(PartySetParty)
VELDEN_API(PartySetTag)
VELDEN_API(TutorialPartySetTag)
VELDEN_API(PartySetActiveSkills)
VELDEN_API(PartySetCityBless)
VELDEN_API(PartySetBulk)

namespace {

// The callback of every answer that brings one changed party.
auto ReplacingParty(const char* requestName) {
  return [requestName](const auto& answer) {
    ApplyParty(answer->Party);
    Log::Debug(Format("Finished{0}() - type:{1}", requestName, answer->Party->Type));
  };
}

Array<String> TagPassivesOf(std::uint32_t tagOrder, const String& riderId, const String& tavrinId) {
  auto rider = Owned::Rider(riderId);
  if (!rider) return Array<String>::Empty();
  auto tag = PartyCommon::CreatePartyTagInfo(tagOrder, rider, Owned::Tavrin(rider->MasterRiderCategoryId, tavrinId));
  return PartyCommon::GetUsableTagPassiveSkillList(tag).ToArray();
}

}  // namespace

Ref<RequestTask> PartyRequest::PartyListRequest(EnumPartyType partyType) const {
  Log::Debug(Format("PartyListRequest() - type:{0}", partyType));
  return MakeRequest<OutputPartyList>(InputPartyList{static_cast<std::uint32_t>(partyType)}, [partyType](auto answer) {
    auto& parties = answer->PartyListArray;
    EnumPartyType type = parties.IsNullOrEmpty() ? partyType : static_cast<EnumPartyType>(parties[0]->Type);
    ApplyPartyList(type, parties);
    Log::Debug(Format("FinishedPartyListRequest() - partyType:{0}, partyNum:{1}", type, parties.Count()));
  });
}

Ref<RequestTask> PartyRequest::PartySetPartyRequest(std::uint32_t partyType, std::uint32_t partySetNo,
                                                    const String& name, const String& memoryStone,
                                                    const String& partySkill) const {
  Log::Debug(Format("PartySetPartyRequest() - type:{0}, setNo:{1}, name:{2}, memoryStone:{3}", partyType, partySetNo,
                    name, memoryStone));
  InputPartySetParty input{partyType, partySetNo, name, memoryStone, partySkill};
  return MakeRequest<OutputPartySetParty>(input, [wordCheck = _wordCheck](auto answer) {
    *wordCheck = answer->CheckResult;
    CheckParty(answer->Party);
    CheckWhole(answer->CheckResult);
    Log::Debug(Format("FinishedPartySetPartyRequest() - type:{0}", answer->Party->Type));
    for (auto code : answer->CheckResult->ErrorsArray)
      Log::Debug(Format("FinishedPartySetPartyRequest() - error:{0}", code));
  });
}

Ref<RequestTask> PartyRequest::PartySetTagRequest(std::uint32_t partyType, std::uint32_t partySetNo,
                                                  std::uint32_t tagOrder, const String& riderId,
                                                  const String& tavrinId) const {
  Log::Debug(Format("PartySetTagRequest() - type:{0}, setNo:{1}, order:{2}, riderId:{3}, tavrinId:{4}", partyType,
                    partySetNo, tagOrder, riderId, tavrinId));
  InputPartySetTag input{partyType, partySetNo, tagOrder,
                         riderId,   tavrinId,   TagPassivesOf(tagOrder, riderId, tavrinId)};
  return MakeRequest<OutputPartySetTag>(input, ReplacingParty("PartySetTagRequest"));
}

Ref<RequestTask> PartyRequest::TutorialPartySetTagRequest(std::uint32_t partyType, std::uint32_t partySetNo,
                                                          std::uint32_t tagOrder, const String& riderId,
                                                          const String& tavrinId) const {
  Log::Debug(Format("TutorialPartySetTagRequest() - type:{0}, setNo:{1}, order:{2}, riderId:{3}, tavrinId:{4}",
                    partyType, partySetNo, tagOrder, riderId, tavrinId));
  InputTutorialPartySetTag input{partyType, partySetNo, tagOrder, riderId, tavrinId};
  return MakeTutorialRequest<OutputTutorialPartySetTag>(input, ReplacingParty("TutorialPartySetTagRequest"));
}

Ref<RequestTask> PartyRequest::PartySetActiveSkillsRequest(const InputPartySetActiveSkills& input) const {
  Log::Debug(
      Format("PartySetActiveSkillsRequest() - type:{0}, setNo:{1}, order:{2}, RiderSkillId:{3}, TavrinSkill1Id:{4}, "
             "TavrinSkill2Id:{5}, TagSkillId:{6}",
             input.PartyType, input.PartySetNo, input.TagOrder, input.RiderActiveSkillId, input.TavrinActiveSkill1Id,
             input.TavrinActiveSkill2Id, input.TagActiveSkillId));
  return MakeRequest<OutputPartySetActiveSkills>(input, ReplacingParty("PartySetActiveSkillsRequest"));
}

Ref<RequestTask> PartyRequest::PartySetCityBlessRequest(const InputPartySetCityBless& info) const {
  Log::Debug(Format("PartySetCityBlessRequest() - type:{0}, setNo:{1}, order:{2}, CityBless:{3}", info.PartyType,
                    info.PartySetNo, info.TagOrder, info.CityBless));
  return MakeRequest<OutputPartySetCityBless>(info, ReplacingParty("PartySetCityBlessRequest"));
}

Ref<RequestTask> PartyRequest::PartySetAllTagRequest(const InputPartySetBulk& info) const {
  Log::Debug(Format("PartySetAllTagRequest() - type:{0}, setNo:{1}", info.Party->Type, info.Party->SetNo));
  return MakeRequest<OutputPartySetBulk>(info, ReplacingParty("PartySetAllTagRequest"));
}

}  // namespace velden
