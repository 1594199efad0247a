#include "state/roster/party_records.h"

#include "api/party/party.h"
#include "api/party/party_calls.h"
#include "basics/id.h"
#include "master/battle/player_parties.h"
#include "master/rows_or_none.h"
#include "state/modes/raid_parties.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Each id once, in the order of the parties. Tags without one are skipped.
template <class IdOf>
List<String> IdsInQuestParties(IdOf idOf) {
  auto ids = List<String>::Empty();
  for (auto& party : VeldenManager::state->roster->partyList)
    for (auto& tag : party->TagListArray)
      if (String id = idOf(*tag); IsId(id) && !ids.Contains(id)) ids.Add(id);
  return ids;
}

Ref<CommonPartyTag> LentTag(const String& tagId, std::uint32_t order) {
  auto row = RowOf<MasterBattlePlayerTag>(tagId);
  const MasterBattlePlayerTagRecord tag =
      row ? *row : MasterBattlePlayerTagRecord{.RiderId = NoId, .TavrinCategoryId = NoId};
  return New<CommonPartyTag>(CommonPartyTag{
      .Order = order,
      .Rider =
          New<CommonPartyRider>(CommonPartyRider{.CategoryId = row ? RaidParties::PersonOrSpeciesIn(tag.RiderId) : NoId,
                                                 .RarityId = 3,
                                                 .RiderId = tag.RiderId,
                                                 .Level = tag.RiderLevel,
                                                 .SelectedActiveSkill = tag.RiderSkillId}),
      .Tavrin = New<CommonPartyTavrin>(
          CommonPartyTavrin{.NickName = "",  // it has the name of its species
                            .CategoryId = tag.TavrinCategoryId,
                            .RarityId = tag.TavrinRarity,
                            .TavrinId = row ? Format("★{0}_{1}", tag.TavrinRarity, tag.TavrinCategoryId) : NoId,
                            .Level = tag.TavrinLevel,
                            .SelectedActiveSkill1 = tag.TavrinSkill1Id,
                            .SelectedActiveSkill2 = tag.TavrinSkill2Id}),
      .TagActiveSkill = tag.TagSkillId,
      .CityBless = NoId,
      .FreeSkillListArray = Array<Ref<CommonPartyFreeSkill>>::OfLength(0),
      .AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::OfLength(0)});
}

String SkillOrNone(const List<String>& learned, int index) { return index < learned.Count() ? learned[index] : NoId; }

}  // namespace

Ref<CommonPartyTag> PartyRecords::FindTag(EnumPartyType type, std::uint32_t setNo, std::uint32_t order) {
  auto parties = VeldenManager::GetPartyList(type);
  if (setNo < 1 || setNo > static_cast<std::uint32_t>(parties.Count())) return nullptr;
  auto& tags = parties[setNo - 1]->TagListArray;
  return order >= 1 && order <= static_cast<std::uint32_t>(tags.Count()) ? tags[order - 1] : nullptr;
}

List<String> PartyRecords::RidersInParties() {
  return IdsInQuestParties([](auto& tag) { return tag.Rider->RiderId; });
}

List<String> PartyRecords::PersonsInParties() {
  return IdsInQuestParties([](auto& tag) { return tag.Rider->CategoryId; });
}

List<String> PartyRecords::TavrinsInParties(const String& personId) {
  return IdsInQuestParties([&](auto& tag) {
    bool isOfRider = IsId(tag.Rider->RiderId) && tag.Rider->CategoryId == personId;
    return isOfRider && Owned::Tavrin(personId, tag.Tavrin->TavrinId) ? tag.Tavrin->TavrinId : String();
  });
}

// A rider without a tavrin counts as NoId.
List<String> PartyRecords::SpeciesInParties(bool byProficiency) {
  auto ids = List<String>::Empty();
  for (auto& party : VeldenManager::state->roster->partyList)
    for (auto& tag : party->TagListArray) {
      const String& species = tag->Tavrin->CategoryId;
      if (!IsId(tag->Rider->CategoryId) || ids.Contains(species)) continue;
      ids.Add(byProficiency ? UnitStats::ProficiencySpeciesOf(species) : species);
    }
  return ids;
}

bool PartyRecords::IsInAnyParty(const Ref<RiderInfo>& riderInfo, const List<Ref<TavrinInfo>>& tavrinInfoList) {
  return VeldenManager::state->roster->partyList.Any(
      [&](auto& party) { return IsTagIn(*party, riderInfo, tavrinInfoList); });
}

bool PartyRecords::IsTagIn(const CommonPartyInfo& party, const Ref<RiderInfo>& riderInfo,
                           const List<Ref<TavrinInfo>>& tavrinInfoList) {
  return party.TagListArray.Any([&](auto& tag) {
    return tag->Rider->CategoryId == riderInfo->MasterRiderCategoryId &&
           tavrinInfoList.Any([&](auto& tavrin) { return tavrin->Tavrin == tag->Tavrin->TavrinId; });
  });
}

Ref<CommonPartyRider> PartyRecords::CreatePartyRiderInfo(const Ref<RiderInfo>& riderInfo) {
  if (!riderInfo) return nullptr;
  return New<CommonPartyRider>(
      CommonPartyRider{.CategoryId = riderInfo->MasterRiderCategoryId,
                       .RarityId = riderInfo->Rarity,
                       .RiderId = riderInfo->Rider,
                       .Level = riderInfo->Level,
                       .MaxLevel = riderInfo->MaxLevel,
                       .SelectedActiveSkill = SkillOrNone(riderInfo->LearnedActiveSkillsList, 0)});
}

Ref<CommonPartyTavrin> PartyRecords::CreatePartyTavrinInfo(const Ref<TavrinInfo>& tavrinInfo) {
  const TavrinInfo tavrin = tavrinInfo ? *tavrinInfo
                                       : TavrinInfo{.NickName = "",
                                                    .MasterTavrinCategoryId = NoId,
                                                    .Rarity = 1,
                                                    .Tavrin = NoId,
                                                    .Level = 1,
                                                    .MaxLevel = 1,
                                                    .LearnedActiveSkillsList = List<String>::Empty()};
  return New<CommonPartyTavrin>(
      CommonPartyTavrin{.NickName = tavrin.NickName,
                        .CategoryId = tavrin.MasterTavrinCategoryId,
                        .RarityId = tavrin.Rarity,
                        .TavrinId = tavrin.Tavrin,
                        .Level = tavrin.Level,
                        .MaxLevel = tavrin.MaxLevel,
                        .SelectedActiveSkill1 = SkillOrNone(tavrin.LearnedActiveSkillsList, 0),
                        .SelectedActiveSkill2 = SkillOrNone(tavrin.LearnedActiveSkillsList, 1)});
}

Ref<CommonPartyTag> PartyRecords::CreatePartyTagInfo(std::uint32_t order, const Ref<RiderInfo>& riderInfo,
                                                     const Ref<TavrinInfo>& tavrinInfo) {
  if (!riderInfo) return nullptr;
  return New<CommonPartyTag>(
      CommonPartyTag{.Order = order,
                     .Rider = CreatePartyRiderInfo(riderInfo),
                     .Tavrin = CreatePartyTavrinInfo(tavrinInfo),
                     .TagActiveSkill = tavrinInfo ? SkillOrNone(tavrinInfo->LearnedTagSkillsList, 0) : NoId,
                     .CityBless = NoId,
                     .FreeSkillListArray = Array<Ref<CommonPartyFreeSkill>>::Empty(),
                     .AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::Empty()});
}

Ref<CommonPartyInfo> PartyRecords::CreateLentPartyInfo(const MasterBattlePlayerPartyRecord& party) {
  return New<CommonPartyInfo>(
      CommonPartyInfo{.SetNo = 1,
                      .Name = "クエスト専用パーティ",
                      .TagListArray = {LentTag(party.TagId1, 1), LentTag(party.TagId2, 2), LentTag(party.TagId3, 3)},
                      .MemoryStone = NoId,
                      .PartySkill = NoId});
}

Ref<InputPartySetTag> PartyRecords::TagRequestOf(std::uint32_t setNo, std::uint32_t order) {
  const CommonPartyInfo& party = *VeldenManager::state->roster->partyList[std::int64_t{setNo} - 1];
  const CommonPartyTag& tag = *party.TagListArray[std::int64_t{order} - 1];
  return New<InputPartySetTag>(
      InputPartySetTag{party.Type, setNo, order, tag.Rider->RiderId, tag.Tavrin->TavrinId, nullptr});
}

Ref<InputPartySetCityBless> PartyRecords::BlessingRequestOf(std::uint32_t setNo, std::uint32_t order) {
  const CommonPartyInfo& party = *VeldenManager::state->roster->partyList[std::int64_t{setNo} - 1];
  const CommonPartyTag& tag = *party.TagListArray[std::int64_t{order} - 1];
  return New<InputPartySetCityBless>(InputPartySetCityBless{party.Type, setNo, order, tag.CityBless});
}

}  // namespace velden
