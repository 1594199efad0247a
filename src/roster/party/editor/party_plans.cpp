#include "roster/party/editor/party_plans.h"

#include <array>

#include "api/box/riders.h"
#include "basics/define.h"
#include "basics/id.h"
#include "combat/skills/sp_bonuses.h"
#include "master/battle/active_skills.h"
#include "master/enums/skills.h"
#include "state/content_release.h"
#include "state/home/city_bless_info.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/party_skill.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using FreeSkillArray = Array<Ref<CommonPartyFreeSkill>>;

// The skills that are still to be assigned, by EnumBattleActiveSkillType: the tag's, the rider's, the tavrin's.
class SkillPiles {
 public:
  SkillPiles(const RiderInfo& rider, const TavrinInfo& tavrin)
      : _piles{List<String>(tavrin.LearnedTagSkillsList.ToArray()),
               List<String>(rider.LearnedActiveSkillsList.ToArray()),
               List<String>(tavrin.LearnedActiveSkillsList.ToArray())} {}

  String TakeNewest(EnumBattleActiveSkillType type) const { return Take(type, PileOf(type).Count() - 1); }

  // The newest skill of the kind that its owner began with, so attackers keep attacking, and healers keep healing.
  template <class Skills>
  String TakeMain(EnumBattleActiveSkillType type) const {
    const List<String>& pile = PileOf(type);
    auto kindOf = [](const String& id) {
      auto skill = Skills::Instance().Find(id);
      return skill ? skill->SkillTypeMain : 0;
    };
    int i = pile.Count() - 1;
    while (i > 0 && kindOf(pile[i]) != kindOf(pile[0])) --i;
    return Take(type, i);
  }

  // The piles take turns; an empty one is passed over.
  FreeSkillArray DealFreeSlots(std::uint32_t slots) const {
    auto dealt = List<Ref<CommonPartyFreeSkill>>::Empty();
    std::size_t turn = 0;
    for (std::uint32_t slotNo = 1; slotNo <= slots; ++slotNo) {
      auto skill = New<CommonPartyFreeSkill>(slotNo, static_cast<std::uint32_t>(EnumBattleActiveSkillType::NONE), NoId);
      for (std::size_t tried = 0; tried < _piles.size(); ++tried) {
        std::size_t pile = turn++ % _piles.size();
        if (_piles[pile].Count() == 0) continue;
        skill->SkillType = static_cast<std::uint32_t>(pile);
        skill->SkillId = TakeNewest(static_cast<EnumBattleActiveSkillType>(pile));
        break;
      }
      dealt.Add(skill);
    }
    return dealt.ToArray();
  }

 private:
  const List<String>& PileOf(EnumBattleActiveSkillType type) const { return _piles[static_cast<std::size_t>(type)]; }
  String Take(EnumBattleActiveSkillType type, int index) const {  // -1 for none
    if (index < 0) return NoId;
    String id = PileOf(type)[index];
    PileOf(type).RemoveAt(index);
    return id;
  }

  std::array<List<String>, 3> _piles;
};

InputPartySetBulk EmptyParty(std::uint32_t userAction, std::uint32_t type, std::uint32_t setNo) {
  auto tags = Array<Ref<CommonPartyPlanTag>>::OfLength(Common::Define::MaxTagsInParty);
  for (std::uint32_t order = 1; auto& tag : tags)
    tag = New<CommonPartyPlanTag>(CommonPartyPlanTag{.Order = order++,
                                                     .Rider = New<CommonPartyPlanRider>(NoId, NoId),
                                                     .Tavrin = New<CommonPartyPlanTavrin>(NoId, NoId, NoId),
                                                     .TagActiveSkill = NoId,
                                                     .CityBless = NoId,
                                                     .FreeSkillListArray = FreeSkillArray::Empty(),
                                                     .TagPassiveSkillListArray = Array<String>::Empty()});
  CommonPartyPlan party{.SetNo = setNo, .Type = type, .TagListArray = tags, .MemoryStone = "", .PartySkill = NoId};
  return {.Party = New<CommonPartyPlan>(party), .UserAction = userAction};
}

Ref<TavrinInfo> TavrinOfRider(const Ref<RiderInfo>& rider, const String& tavrinId) {
  return rider ? Owned::Tavrin(rider->MasterRiderCategoryId, tavrinId) : nullptr;
}

Array<String> TagPassivesOf(std::uint32_t order, const Ref<RiderInfo>& rider, const Ref<TavrinInfo>& tavrin) {
  if (!tavrin) return Array<String>::Empty();
  return SkillLists::UsableTagPassives(PartyRecords::CreatePartyTagInfo(order, rider, tavrin)).ToArray();
}

void FillWithSkills(CommonPartyPlanTag& tag, const Ref<RiderInfo>& rider, const Ref<TavrinInfo>& tavrin) {
  using enum EnumBattleActiveSkillType;
  SkillPiles piles(*rider, *tavrin);
  *tag.Rider = {rider->Rider, piles.TakeMain<MasterBattleActiveSkillRider>(RIDER)};
  tag.Tavrin->TavrinId = tavrin->Tavrin;
  tag.Tavrin->SelectedActiveSkill1 = piles.TakeMain<MasterBattleActiveSkillTavrin>(TAVRIN);
  tag.Tavrin->SelectedActiveSkill2 = piles.TakeNewest(TAVRIN);
  tag.TagActiveSkill = piles.TakeNewest(TAG);
  tag.TagPassiveSkillListArray = TagPassivesOf(tag.Order, rider, tavrin);
  tag.FreeSkillListArray = piles.DealFreeSlots(SpBonuses::FreeSkillSlotCount(rider->PotentialLevel));
}

Array<Ref<CommonBoxAccessorySlot>> SlotsByNumber(const CommonPartyTag& tag) {
  auto slots = List<Ref<CommonBoxAccessorySlot>>(tag.AccessoryArray).ToArray();
  slots.Sort([](auto& a, auto& b) { return a->SlotNo < b->SlotNo; });
  return slots;
}

}  // namespace

std::vector<PartyPlans::StrongTag> PartyPlans::ChooseStrongestTags() {
  auto riders = VeldenManager::state->roster->riderList.ToArray();
  riders.Sort([](auto& a, auto& b) { return a->CombatPower->BestTagCombatPower > b->CombatPower->BestTagCombatPower; });

  std::vector<StrongTag> tags;
  auto takenCategories = List<String>::Empty();
  for (auto& rider : riders) {
    const String& tavrinId = rider->CombatPower->BestTavrin;
    if (!IsId(tavrinId) || takenCategories.Contains(rider->MasterRiderCategoryId)) continue;
    takenCategories.Add(rider->MasterRiderCategoryId);
    tags.push_back({rider->Rider, tavrinId});
    if (std::ssize(tags) == Common::Define::MaxTagsInParty) break;
  }
  return tags;
}

InputPartySetBulk PartyPlans::RequestToFill(EnumPartyType partyType, std::uint32_t partySetNo,
                                            const std::vector<StrongTag>& tagInfoList) {
  auto input = EmptyParty(InputPartySetBulk::AutoEdit, static_cast<std::uint32_t>(partyType), partySetNo);
  String cityBless = GetBestCityBlessId();
  auto& tags = input.Party->TagListArray;
  for (int i = 0; i < std::min<int>(tags.Count(), static_cast<int>(tagInfoList.size())); ++i) {
    Ref<RiderInfo> rider = Owned::Rider(tagInfoList[i].RiderId);
    Ref<TavrinInfo> tavrin = TavrinOfRider(rider, tagInfoList[i].TavrinId);
    if (!tavrin) continue;
    FillWithSkills(*tags[i], rider, tavrin);
    tags[i]->CityBless = cityBless;
  }
  input.Party->PartySkill = PartySkill::BestLearnedTree();
  return input;
}

String PartyPlans::GetBestCityBlessId() {
  if (!ContentRelease::IsOpen(Common::Define::BlessingContentOpenKey)) return NoId;
  Ref<CityBlessInfo> best;
  for (auto& city : VeldenManager::state->roster->cityBlessList)
    if (city->IsActive && (!best || city->CombatPower > best->CombatPower)) best = city;
  return best ? best->MasterCityId : NoId;
}

InputPartySetBulk PartyPlans::CopyOf(const CommonPartyInfo& source, const CommonPartyInfo& destination) {
  auto input = EmptyParty(InputPartySetBulk::Paste, destination.Type, destination.SetNo);
  input.Party->PartySkill = source.PartySkill;
  for (int i = 0; i < std::min(input.Party->TagListArray.Count(), source.TagListArray.Count()); ++i) {
    const CommonPartyTag& from = *source.TagListArray[i];
    CommonPartyPlanTag& tag = *input.Party->TagListArray[i];
    *tag.Rider = {from.Rider->RiderId, from.Rider->SelectedActiveSkill};
    *tag.Tavrin = {from.Tavrin->TavrinId, from.Tavrin->SelectedActiveSkill1, from.Tavrin->SelectedActiveSkill2};
    tag.TagActiveSkill = from.TagActiveSkill;
    tag.CityBless = from.CityBless;
    tag.FreeSkillListArray = List<Ref<CommonPartyFreeSkill>>(from.FreeSkillListArray).ToArray();
    for (auto& skill : tag.FreeSkillListArray) skill = New<CommonPartyFreeSkill>(*skill);
    Ref<RiderInfo> rider = Owned::Rider(from.Rider->RiderId);
    tag.TagPassiveSkillListArray = TagPassivesOf(tag.Order, rider, TavrinOfRider(rider, from.Tavrin->TavrinId));
  }
  return input;
}

PartyPlans::AccessoryChanges PartyPlans::AccessoryDifferences(const CommonPartyInfo& source,
                                                              const CommonPartyInfo& destination) {
  auto changes = AccessoryChanges::Empty();
  for (int i = 0; i < std::min(source.TagListArray.Count(), destination.TagListArray.Count()); ++i) {
    auto wanted = SlotsByNumber(*source.TagListArray[i]), held = SlotsByNumber(*destination.TagListArray[i]);
    changes.Add(List<Ref<CommonBoxAccessorySlot>>::Empty());
    for (int at = 0; at < std::min(wanted.Count(), held.Count()); ++at) {
      bool hasGone = !Owned::Accessory(wanted[at]->AccessoryId);  // it is not in the tables any more, or there was none
      CommonBoxAccessorySlot slot{hasGone ? NoId : wanted[at]->AccessoryId, wanted[at]->SlotNo};
      if (slot.AccessoryId != held[at]->AccessoryId || slot.SlotNo != held[at]->SlotNo)
        changes[i].Add(New<CommonBoxAccessorySlot>(slot));
    }
  }
  return changes;
}

}  // namespace velden
