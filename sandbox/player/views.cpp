// The roster as answers show it. Stats and combat power come from the client's own calculators.
#include "api/box/box_cache.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "combat/skills/sp_bonuses.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/cities/cities.h"
#include "master/enums/skills.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/accessories/accessory_common.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "state/home/city_bless_info.h"
#include "state/items_state.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/roster/roster.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden::sandbox {
namespace {

// Leaves out the power of his tags: to calculate that, the calculators must know the whole roster.
CommonBoxRider RiderAlone(const Rider& rider) {
  auto stats = UnitStats::RiderStatsWith(rider.id, rider.level, rider.trust, rider.potential);
  return {.MasterRiderCategoryId = PersonOf(rider),
          .Rarity = MasterRider::Instance().Get(rider.id)->MasterRiderRarityId,
          .Rider = rider.id,
          .Level = rider.level,
          .MaxLevel = rider.maxLevel,
          .Trust = rider.trust,
          .TrueBreakCount = rider.trueBreaks,
          .PotentialLevel = rider.potential,
          .Parameter = stats,
          .CombatPower = New<CommonRiderCombatPower>(UnitStats::GetCombatPower(*stats), String(NoId), 0u)};
}

CommonBoxRider RiderWithBestTag(const Player& player, const Rider& rider) {
  CommonBoxRider view = RiderAlone(rider);
  for (auto& tavrin : player.tavrins) {
    if (tavrin->owner != view.MasterRiderCategoryId || !tavrin->slot) continue;
    std::uint32_t power =
        UnitStats::GetCombatPower(*UnitStats::TagStats(rider.id, rider.level, tavrin->id, tavrin->level));
    if (power <= view.CombatPower->BestTagCombatPower) continue;
    view.CombatPower->BestTavrin = tavrin->id;
    view.CombatPower->BestTagCombatPower = power;
  }
  return view;
}

CommonPartyTag TagView(const Tag& tag, std::uint32_t order) {
  Ref<RiderInfo> rider = Owned::Rider(tag.rider);
  CommonPartyTag view{
      .Order = order,
      .Rider = rider ? PartyRecords::CreatePartyRiderInfo(rider)
                     : New<CommonPartyRider>(CommonPartyRider{
                           .CategoryId = NoId, .RarityId = 1, .RiderId = NoId, .Level = 1, .MaxLevel = 1}),
      .Tavrin = PartyRecords::CreatePartyTavrinInfo(rider ? Owned::Tavrin(rider->MasterRiderCategoryId, tag.tavrin)
                                                          : nullptr),
      .TagActiveSkill = tag.tagSkill,
      .CityBless = tag.cityBless};
  view.Rider->SelectedActiveSkill = tag.riderSkill;
  view.Tavrin->SelectedActiveSkill1 = tag.tavrinSkill1;
  view.Tavrin->SelectedActiveSkill2 = tag.tavrinSkill2;

  std::uint32_t freeSlots = rider ? SpBonuses::FreeSkillSlotCount(rider->PotentialLevel) : 0;
  for (std::uint32_t slot = 1; slot <= freeSlots; ++slot) {
    auto* chosen = tag.freeSkills.Find([&](auto& skill) { return skill->SlotNo == slot; });
    Append(view.FreeSkillListArray,
           chosen ? **chosen : CommonPartyFreeSkill{slot, Number(EnumBattleActiveSkillType::NONE), NoId});
  }
  for (auto& slot : MasterAccessorySlotFrame::Instance().Records()) {
    auto* worn = tag.accessories.Find([&](auto& accessory) { return accessory->SlotNo == slot.SlotNo; });
    Append(view.AccessoryArray, {worn ? (*worn)->AccessoryId : NoId, slot.SlotNo});
    if (rider && rider->Level >= slot.Level) view.Rider->MaxAccessorySlotNo = slot.SlotNo;
  }
  return view;
}

}  // namespace

void FillStateForCalculators(const Player& player) {
  VeldenState& state = *VeldenManager::state;
  Utility::SetServerTime(Now());
  state.level = player.Level();

  auto riders = Array<Ref<CommonBoxRider>>::Empty();
  for (auto& rider : player.riders) Append(riders, RiderAlone(*rider));
  ReplaceRiders(riders);
  state.roster->tavrinProficiencyList.Clear();
  for (auto& kind : ProficiencyViews(player))
    state.roster->tavrinProficiencyList.Add(TavrinProficiencyInfo::Create(kind));
  ReplaceStocks(StockViews(player));
  ReplaceAccessories(AccessoryViews(player));
  state.roster->cityBlessList.Clear();
  for (auto& city : CityBlessViews(player)) state.roster->cityBlessList.Add(CityBlessInfo::Create(city));
  state.emblemList = player.emblems;
  state.items->amountsByType.Clear();
  for (auto& item : player.items) {
    auto& amounts = state.items->amountsByType[item->type];
    if (amounts.IsNull()) amounts = Dictionary<String, std::uint32_t>::Empty();
    amounts[item->id] = item->amount;
  }
}

// ---- one of each

Ref<CommonBoxRider> RiderView(const Player& player, const Rider& rider) {
  FillStateForCalculators(player);
  return New<CommonBoxRider>(RiderWithBestTag(player, rider));
}

CommonBoxTavrin TavrinView(const Tavrin& tavrin) {
  auto row = MasterTavrin::Instance().Get(tavrin.id);
  return {tavrin.slot, tavrin.nickName, tavrin.owner,   row->MasterTavrinCategoryId, row->MasterTavrinRarityId,
          tavrin.id,   tavrin.level,    tavrin.maxLevel};
}

CommonBoxTavrinsOfRider StockView(const Player& player, const String& owner) {
  CommonBoxTavrinsOfRider stock{owner, Array<Ref<CommonBoxTavrin>>::Empty()};
  for (auto& tavrin : player.tavrins)
    if (tavrin->owner == owner && tavrin->slot) Append(stock.TavrinsArray, TavrinView(*tavrin));
  stock.TavrinsArray.Sort([](auto& a, auto& b) { return a->SlotNo < b->SlotNo; });
  return stock;
}

CommonBoxAccessory AccessoryView(const Player& player, const Accessory& accessory) {
  auto stats = MasterAccessoryParameterTable::Instance().Get(
      MasterAccessory::Instance().Get(accessory.masterId)->ParameterTable, accessory.level);
  std::uint32_t power = AccessoryCommon::GetCombatPower(*stats);
  CommonBoxAccessory view{accessory.id,          accessory.masterId,
                          accessory.level,       accessory.passiveSkill,
                          accessory.isProtected, power,
                          accessory.createdAt,   Array<Ref<CommonPartyEquippedPartyAccessory>>::Empty()};
  for (auto& party : player.parties)
    for (std::uint32_t order = 1; auto& tag : party->tags) {
      if (FindById(tag->accessories, &CommonBoxAccessorySlot::AccessoryId, accessory.id))
        Append(view.EquippedPartyArray, {party->setNo, party->type, order});
      ++order;
    }
  return view;
}

Ref<CommonPartyInfo> PartyView(const Player& player, const Party& party) {
  FillStateForCalculators(player);
  CommonPartyInfo view{.SetNo = party.setNo,
                       .Type = party.type,
                       .Name = party.name,
                       .MemoryStone = party.memoryStone,
                       .PartySkill = party.partySkill};
  for (std::uint32_t order = 1; auto& tag : party.tags) Append(view.TagListArray, TagView(*tag, order++));
  return New<CommonPartyInfo>(view);
}

// ---- all of a kind

Array<Ref<CommonBoxRider>> RiderViews(const Player& player) {
  FillStateForCalculators(player);
  auto views = Array<Ref<CommonBoxRider>>::Empty();
  for (auto& rider : player.riders) Append(views, RiderWithBestTag(player, *rider));
  return views;
}

Array<Ref<CommonBoxTavrinsOfRider>> StockViews(const Player& player) {
  auto views = Array<Ref<CommonBoxTavrinsOfRider>>::Empty();
  for (auto& rider : player.riders) {  // all editions of a person share one
    String owner = PersonOf(*rider);
    if (!FindById(views, &CommonBoxTavrinsOfRider::MasterRiderCategoryId, owner))
      Append(views, StockView(player, owner));
  }
  return views;
}

Array<Ref<CommonBoxAccessory>> AccessoryViews(const Player& player) {
  auto views = Array<Ref<CommonBoxAccessory>>::Empty();
  for (auto& accessory : player.accessories) Append(views, AccessoryView(player, *accessory));
  return views;
}

Array<Ref<CommonSpeciesProficiency>> ProficiencyViews(const Player& player) {
  auto views = Array<Ref<CommonSpeciesProficiency>>::Empty();
  std::uint32_t commonLimit = CommonProficiencyLimit(player);
  for (auto& tavrin : MasterTavrin::Instance().Records()) {
    String species = UnitStats::ProficiencySpeciesOf(tavrin.MasterTavrinCategoryId);
    if (!tavrin.EnemyFlag && !FindById(views, &CommonSpeciesProficiency::MasterTavrinCategoryId, species))
      Append(views, ProficiencyView(player, species, commonLimit));
  }
  return views;
}

Array<Ref<CommonBoxCityBless>> CityBlessViews(const Player& player) {
  auto views = Array<Ref<CommonBoxCityBless>>::Empty();
  for (auto& city : MasterCity::Instance().Records()) {
    if (!IsId(city.Id)) continue;
    std::uint32_t levels = 0;
    for (auto& rider : player.riders)
      if (MasterRiderCategory::Instance().Get(PersonOf(*rider))->MasterCityId == city.Id) levels += rider->level;
    Append(views, {city.Id, player.HasCleared(EnumQuestCategory::STORY_QUEST, city.ConditionQuest), levels,
                   player.AmountOf(EnumItemType::CITY_BLESS, city.MasterCityBlessItemId)});
  }
  return views;
}

// ---- combat power

std::uint32_t TotalCombatPower(const Player& player) {
  std::uint32_t total = 0;
  for (auto& rider : RiderViews(player))
    total += std::max(rider->CombatPower->RiderCombatPower, rider->CombatPower->BestTagCombatPower);
  auto accessories = AccessoryViews(player);
  accessories.Sort([](auto& a, auto& b) { return a->CombatPower > b->CombatPower; });
  int counted = std::min<int>(accessories.Count(), ConstantOf(EnumDefine::ACCESSORY_COMBAT_POWER_INCLUDING));
  for (int i = 0; i < counted; ++i) total += accessories[i]->CombatPower;
  return total;
}

void NoteBestPower(Player& player) { player.bestPower = std::max(player.bestPower, TotalCombatPower(player)); }

}  // namespace velden::sandbox
