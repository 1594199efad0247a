#include "sandbox/player/roster.h"

#include "api/observation/observation_calls.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "sandbox/player/weighted_draw.h"
#include "state/roster/growth_rules.h"

namespace velden::sandbox {

String PersonOf(const Rider& rider) { return MasterRider::Instance().Get(rider.id)->MasterRiderCategoryId; }

Rider& RiderOf(const Player& player, const String& riderId) {
  auto rider = FindById(player.riders, &Rider::id, riderId);
  Require(static_cast<bool>(rider), "そのライダーは仲間にいません。");
  return *rider;
}

Rider& RiderOfPerson(const Player& player, const String& personId) {
  auto* found = player.riders.Find([&](auto& rider) { return PersonOf(*rider) == personId; });
  return RiderOf(player, found ? (*found)->id : NoId);
}

Ref<Tavrin> FindTavrin(const Player& player, const String& owner, const String& tavrinId) {
  auto* found = player.tavrins.Find([&](auto& tavrin) { return tavrin->owner == owner && tavrin->id == tavrinId; });
  return found ? *found : nullptr;
}

Tavrin& TavrinOf(const Player& player, const String& owner, const String& tavrinId) {
  Ref<Tavrin> tavrin = FindTavrin(player, owner, tavrinId);
  Require(static_cast<bool>(tavrin), "そのタヴリンは仲間にいません。");
  return *tavrin;
}

bool IsObserving(const Player& player, const Tavrin& tavrin) {
  return player.observations.Any([&](auto& team) {
    return team->PartyArray.Any([&](auto& tag) {
      return tag->MasterTavrinId == tavrin.id && PersonOf(RiderOf(player, tag->MasterRiderId)) == tavrin.owner;
    });
  });
}

std::uint32_t TrustOf(const Player& player, const String& personId) {
  String trustPerson = GrowthRules::TrustPersonOf(personId);
  auto* found =
      player.riders.Find([&](auto& rider) { return GrowthRules::TrustPersonOf(PersonOf(*rider)) == trustPerson; });
  return found ? (*found)->trust : 1;
}

Party& PartyOf(const Player& player, std::uint32_t partyType, std::uint32_t setNo) {
  auto* found = player.parties.Find([&](auto& party) { return party->type == partyType && party->setNo == setNo; });
  Require(found, "パーティが見つかりません。");
  return **found;
}

Tag& TagOf(const Party& party, std::uint32_t order) { return *party.tags[std::int64_t{order} - 1]; }

static Ref<Tag> SkillsNotedIn(const Party& party, const String& riderId, const String& tavrinId) {
  auto* known =
      party.chosenSkills.Find([&](auto& chosen) { return chosen->rider == riderId && chosen->tavrin == tavrinId; });
  return known ? *known : nullptr;
}

Ref<Tag> ChosenSkillsOf(const Player& player, const Party& party, const String& riderId, const String& tavrinId) {
  Ref<Tag> chosen = SkillsNotedIn(party, riderId, tavrinId);
  for (int i = 0; !chosen && i < player.parties.Count(); ++i)
    chosen = SkillsNotedIn(*player.parties[i], riderId, tavrinId);
  return chosen;
}

void ReplaceTag(const Party& party, Tag& tag, const Tag& newPair) {
  Tag before = std::exchange(tag, newPair);
  tag.cityBless = std::exchange(before.cityBless, NoId);
  tag.accessories = std::exchange(before.accessories, Tag().accessories);
  if (!IsId(before.tavrin)) return;
  auto known = SkillsNotedIn(party, before.rider, before.tavrin);
  (known ? *known : Append(party.chosenSkills, {})) = before;
}

Ref<Tavrin> TavrinInSlot(const Player& player, const String& owner, std::uint32_t slot) {
  auto* found = player.tavrins.Find([&](auto& tavrin) { return tavrin->owner == owner && tavrin->slot == slot; });
  return found ? *found : nullptr;
}

std::uint32_t FreeSlotOf(const Player& player, const String& owner) {
  for (std::uint32_t slot = 1; slot <= StockSlots; ++slot)
    if (!TavrinInSlot(player, owner, slot)) return slot;
  return 0;
}

Tavrin& AddTavrin(Player& player, const String& owner, const String& tavrinId) {
  auto rarity = MasterTavrinRarity::Instance().Get(MasterTavrin::Instance().Get(tavrinId)->MasterTavrinRarityId);
  std::uint32_t slot = FreeSlotOf(player, owner);
  return Append(player.tavrins, {.owner = owner, .id = tavrinId, .slot = slot, .maxLevel = rarity->InitMaxLevel});
}

String DrawAccessorySkill(Player& player, const String& accessoryKind) {
  auto table = MasterAccessoryPassiveRandomTable::Instance().GetListOrNone(
      MasterAccessory::Instance().Get(accessoryKind)->PassiveRandomTable);
  if (table.Count() == 0) return NoId;
  return DrawFor(player, table).PassiveSkill;
}

// Each limit opens when enough species have reached the previous one.
std::uint32_t CommonProficiencyLimit(const Player& player) {
  std::uint32_t limit = 0;
  for (auto& next : MasterTavrinProficiencyLimitReleaseCondition::Instance().Records()) {
    std::uint32_t speciesAtLimit = 0;
    for (auto& held : player.proficiencies)
      speciesAtLimit += GrowthRules::ProficiencyLevelFor(held->category, held->exp) >= limit;
    if (speciesAtLimit < next.ReleaseCondition) break;
    limit = next.LimitLevel;
  }
  return limit;
}

CommonSpeciesProficiency ProficiencyView(const Player& player, const String& speciesId) {
  return ProficiencyView(player, speciesId, CommonProficiencyLimit(player));
}
CommonSpeciesProficiency ProficiencyView(const Player& player, const String& speciesId, std::uint32_t commonLimit) {
  auto held = FindById(player.proficiencies, &Proficiency::category, speciesId);
  return {speciesId, std::max(commonLimit, held ? held->boughtLimit : 0), held ? held->exp : 0};
}

void GiveProficiency(Player& player, const String& speciesId, std::uint32_t exp) {
  std::uint32_t most = GrowthRules::ExpForProficiency(speciesId, ProficiencyView(player, speciesId).LimitLevel);
  auto found = FindById(player.proficiencies, &Proficiency::category, speciesId);
  Proficiency& held = found ? *found : Append(player.proficiencies, {speciesId});
  held.exp = std::min(held.exp + exp, most);
}

}  // namespace velden::sandbox
