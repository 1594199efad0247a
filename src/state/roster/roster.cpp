#include "state/roster/roster.h"

#include <set>

#include "api/box/eggs.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "engine/objects/log.h"
#include "master/battle/resistances.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// A species resists as its first tavrin in the table does. Null: it has none.
Ref<TavrinProficiencyInfo::ResistInfo> ResistancesOf(const MasterTavrinRecord* tavrin) {
  auto resist = New<TavrinProficiencyInfo::ResistInfo>();
  if (!tavrin) {
    Log::Warning("該当するタヴリンのIDが見つかりません。（熟練度耐性ソート）");
    return resist;
  }
  auto rate = [](const String& id) {
    auto row = MasterBattleAttributeResistance::Instance().Get(id);
    return row ? row->Rate : 0;
  };
  *resist = {rate(tavrin->ResistFire), rate(tavrin->ResistWater),  rate(tavrin->ResistThunder),
             rate(tavrin->ResistIce),  rate(tavrin->ResistDragon), true};
  return resist;
}

Ref<TavrinProficiencyInfo> ProficiencyOf(const Ref<CommonSpeciesProficiency>& box,
                                         const Ref<TavrinProficiencyInfo::ResistInfo>& resist) {
  auto info = New<TavrinProficiencyInfo>(
      TavrinProficiencyInfo{.MasterTavrinCategoryId = box->MasterTavrinCategoryId, .ResistParam = resist});
  TavrinProficiencyInfo::Update(info, box);
  return info;
}

}  // namespace

Ref<RiderInfo> RiderInfo::Create(const Ref<CommonBoxRider>& box) {
  if (!box) return nullptr;
  auto info = New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = box->MasterRiderCategoryId});
  Update(info, box);
  return info;
}
Ref<RiderInfo> RiderInfo::Create(const Ref<RiderInfo>& other) {
  if (!other) return nullptr;
  auto info = New<RiderInfo>();
  info->Copy(other);
  return info;
}

void RiderInfo::Update(const Ref<RiderInfo>& info, const Ref<CommonBoxRider>& box) {
  if (info->MasterRiderCategoryId != box->MasterRiderCategoryId) return;
  info->Rarity = box->Rarity;
  info->Rider = box->Rider;
  info->Level = box->Level;
  info->MaxLevel = box->MaxLevel;
  info->LearnedActiveSkillsList = SkillLists::GetLearnedRiderActiveSkillList(box->Rider, box->Level);
  info->Trust = box->Trust;
  info->MaxTrust = GrowthRules::TrustCap(box->MasterRiderCategoryId);
  info->TrueBreakCount = box->TrueBreakCount;
  info->PotentialLevel = box->PotentialLevel;
  info->Param = box->Parameter;
  info->CombatPower = box->CombatPower;
}

void RiderInfo::Copy(const Ref<RiderInfo>& other) {
  *this = *other;
  LearnedActiveSkillsList = List<String>(other->LearnedActiveSkillsList.ToArray());
  MaxTrust = GrowthRules::TrustCap(MasterRiderCategoryId);
}

Ref<TavrinInfo> TavrinInfo::Create(const Ref<CommonBoxTavrin>& box) {
  if (!box) return nullptr;
  auto info = New<TavrinInfo>(TavrinInfo{.MasterRiderCategoryId = box->MasterRiderCategoryId,
                                         .MasterTavrinCategoryId = box->MasterTavrinCategoryId});
  Update(info, box);
  return info;
}
Ref<TavrinInfo> TavrinInfo::Create(const Ref<TavrinInfo>& other) {
  if (!other) return nullptr;
  auto info = New<TavrinInfo>();
  info->Copy(other);
  return info;
}

void TavrinInfo::Update(const Ref<TavrinInfo>& info, const Ref<CommonBoxTavrin>& box) {
  if (info->MasterRiderCategoryId != box->MasterRiderCategoryId ||
      info->MasterTavrinCategoryId != box->MasterTavrinCategoryId)
    return;
  info->SlotNo = box->SlotNo;
  info->NickName = box->NickName;
  info->Rarity = box->Rarity;
  info->Tavrin = box->Tavrin;
  info->Level = box->Level;
  info->MaxLevel = box->MaxLevel;
  info->LearnedActiveSkillsList = SkillLists::GetLearnedTavrinActiveSkillList(box->Tavrin, box->Level);
  info->LearnedTagSkillsList = SkillLists::GetLearnedTagActiveSkillList(box->Tavrin, box->Level);
  info->Param = UnitStats::TavrinStats(box->Tavrin, box->Level, false);
}

void TavrinInfo::Copy(const Ref<TavrinInfo>& other) {
  *this = *other;
  LearnedActiveSkillsList = List<String>(other->LearnedActiveSkillsList.ToArray());
  LearnedTagSkillsList = List<String>(other->LearnedTagSkillsList.ToArray());
  Param = UnitStats::TavrinStats(Tavrin, Level, false);
}

Ref<TavrinProficiencyInfo> TavrinProficiencyInfo::Create(const Ref<CommonSpeciesProficiency>& box) {
  return box ? ProficiencyOf(box, GetResistInfo(box->MasterTavrinCategoryId)) : nullptr;
}

Array<Ref<TavrinProficiencyInfo>> TavrinProficiencyInfo::CreateAll(const Array<Ref<CommonSpeciesProficiency>>& boxes) {
  auto firstTavrins = Dictionary<String, const MasterTavrinRecord*>::Empty();
  for (auto& tavrin : MasterTavrin::Instance().Records())
    if (!firstTavrins.ContainsKey(tavrin.MasterTavrinCategoryId))
      firstTavrins.Add(tavrin.MasterTavrinCategoryId, &tavrin);
  auto infos = List<Ref<TavrinProficiencyInfo>>::Empty();
  for (auto& box : boxes) {
    auto* first = firstTavrins.Find(box->MasterTavrinCategoryId);
    infos.Add(ProficiencyOf(box, ResistancesOf(first ? *first : nullptr)));
  }
  return infos.ToArray();
}

void TavrinProficiencyInfo::Update(const Ref<TavrinProficiencyInfo>& info, const Ref<CommonSpeciesProficiency>& box) {
  const String& species = info->MasterTavrinCategoryId;
  if (species != box->MasterTavrinCategoryId) return;
  info->Exp = box->Exp;
  info->Level = GrowthRules::ProficiencyLevelFor(species, box->Exp);
  info->LimitLevel = box->LimitLevel;
  info->IsTransferFree = GrowthRules::IsTransferFreeAt(species, info->Level);
  info->Param = UnitStats::ProficiencyStats(species, info->Level);
}

Ref<TavrinProficiencyInfo_ResistInfo> TavrinProficiencyInfo::GetResistInfo(const String& speciesId) {
  auto isOfSpecies = [&](auto& tavrin) { return tavrin.MasterTavrinCategoryId == speciesId; };
  return ResistancesOf(MasterTavrin::Instance().FirstWhere(isOfSpecies).get());
}

List<Ref<EggStack>> EggStack::HatchableBy(const String& personId, const List<Ref<TavrinInfo>>& stable) {
  std::set<std::string_view> inStable;
  for (auto& tavrin : stable) inStable.insert(tavrin->Tavrin.view());
  auto stacks = List<Ref<EggStack>>::Empty();
  for (auto& ofSpecies : VeldenManager::state->roster->eggList) {
    for (auto& eggs : ofSpecies->EggsArray) {
      bool isHatched = Owned::Tavrin(personId, eggs->MasterTavrinId) || inStable.contains(eggs->MasterTavrinId.view());
      if (eggs->Amount == 0 || isHatched) continue;
      stacks.Add(New<EggStack>(ofSpecies->MasterTavrinCategoryId, eggs->MasterTavrinId, eggs->Rarity, eggs->Amount));
    }
  }
  return stacks;
}

}  // namespace velden
