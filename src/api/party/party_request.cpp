#include "api/party/party_request.h"

#include "api/party/party.h"
#include "api/party/party_answers.h"
#include "api/shared/word_check.h"
#include "api/tutorial/tutorial_twin.h"
#include "engine/objects/log.h"
#include "net/api_registry.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "state/velden_manager.h"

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
  auto tag = PartyRecords::CreatePartyTagInfo(tagOrder, rider, Owned::Tavrin(rider->MasterRiderCategoryId, tavrinId));
  return SkillLists::UsableTagPassives(tag).ToArray();
}

}  // namespace

Ref<AnyCall> PartyRequest::Parties(EnumPartyType partyType) {
  Log::Debug(Format("PartyListRequest() - type:{0}", partyType));
  return MakeAnyCall<OutputPartyList>(InputPartyList{static_cast<std::uint32_t>(partyType)}, [partyType](auto answer) {
    auto& parties = answer->PartyListArray;
    EnumPartyType type = parties.IsNullOrEmpty() ? partyType : static_cast<EnumPartyType>(parties[0]->Type);
    ApplyPartyList(type, parties);
    Log::Debug(Format("FinishedPartyListRequest() - partyType:{0}, partyNum:{1}", type, parties.Count()));
  });
}

Call<OutputPartyGet> PartyRequest::PartyAgainstDragons() {
  return MakeCall<OutputPartyGet>(InputPartyGet{static_cast<std::uint32_t>(EnumPartyType::TOWER), 1},
                                  [](const auto& answer) { CheckParty(answer->Party); });
}

Call<OutputPartySetParty> PartyRequest::ChangeNameAndSkill(const CommonPartyInfo& party, const String& name,
                                                           const String& partySkill) {
  Log::Debug(Format("PartySetPartyRequest() - type:{0}, setNo:{1}, name:{2}, memoryStone:{3}", party.Type, party.SetNo,
                    name, party.MemoryStone));
  InputPartySetParty input{party.Type, party.SetNo, name, party.MemoryStone, partySkill};
  return MakeCall<OutputPartySetParty>(input, [](const auto& answer) {
    CheckParty(answer->Party);
    Log::Debug(Format("FinishedPartySetPartyRequest() - type:{0}", answer->Party->Type));
    CheckWords(answer->CheckResult, "FinishedPartySetPartyRequest() - error:{0}");
  });
}

Ref<AnyCall> PartyRequest::ChangeTag(EnumPartyType partyType, std::uint32_t partySetNo, std::uint32_t tagOrder,
                                     const String& riderId, const String& tavrinId) {
  auto type = static_cast<std::uint32_t>(partyType);
  const char* name = IsInTutorial() ? "TutorialPartySetTagRequest" : "PartySetTagRequest";
  Log::Debug(Format("{0}() - type:{1}, setNo:{2}, order:{3}, riderId:{4}, tavrinId:{5}", name, type, partySetNo,
                    tagOrder, riderId, tavrinId));
  if (IsInTutorial())
    return MakeTutorialAnyCall<OutputTutorialPartySetTag>(
        InputTutorialPartySetTag{type, partySetNo, tagOrder, riderId, tavrinId}, ReplacingParty(name));
  InputPartySetTag input{type, partySetNo, tagOrder, riderId, tavrinId, TagPassivesOf(tagOrder, riderId, tavrinId)};
  return MakeAnyCall<OutputPartySetTag>(input, ReplacingParty(name));
}

Ref<AnyCall> PartyRequest::SetActiveSkills(const InputPartySetActiveSkills& input) {
  Log::Debug(
      Format("PartySetActiveSkillsRequest() - type:{0}, setNo:{1}, order:{2}, RiderSkillId:{3}, TavrinSkill1Id:{4}, "
             "TavrinSkill2Id:{5}, TagSkillId:{6}",
             input.PartyType, input.PartySetNo, input.TagOrder, input.RiderActiveSkillId, input.TavrinActiveSkill1Id,
             input.TavrinActiveSkill2Id, input.TagActiveSkillId));
  return MakeAnyCall<OutputPartySetActiveSkills>(input, ReplacingParty("PartySetActiveSkillsRequest"));
}

Ref<AnyCall> PartyRequest::SetBlessing(const InputPartySetCityBless& input) {
  Log::Debug(Format("PartySetCityBlessRequest() - type:{0}, setNo:{1}, order:{2}, CityBless:{3}", input.PartyType,
                    input.PartySetNo, input.TagOrder, input.CityBless));
  return MakeAnyCall<OutputPartySetCityBless>(input, ReplacingParty("PartySetCityBlessRequest"));
}

Ref<AnyCall> PartyRequest::SetWholeParty(const InputPartySetBulk& input) {
  Log::Debug(Format("PartySetAllTagRequest() - type:{0}, setNo:{1}", input.Party->Type, input.Party->SetNo));
  return MakeAnyCall<OutputPartySetBulk>(input, ReplacingParty("PartySetAllTagRequest"));
}

}  // namespace velden
