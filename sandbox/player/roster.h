// Finds the player's riders, tavrins, accessories and parties, and makes the records with which answers show them.
#pragma once
#include "api/box/accessories.h"
#include "api/box/items.h"
#include "api/box/riders.h"
#include "api/box/tavrins.h"
#include "api/party/party.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

// Fills VeldenManager::state from the player, for Owned and the rules of growth. This happens before every rule, and in
// the views that need it. A rule that changes the roster must call it again before it uses a calculator.
void FillStateForCalculators(const Player& player);

// ---- finding; functions that return a reference refuse the call if the player has no such thing

String PersonOf(const Rider& rider);
Rider& RiderOf(const Player& player, const String& riderId);
Rider& RiderOfPerson(const Player& player, const String& personId);
Ref<Tavrin> FindTavrin(const Player& player, const String& owner, const String& tavrinId);  // in stock or stable
Tavrin& TavrinOf(const Player& player, const String& owner, const String& tavrinId);        // the same
std::uint32_t TrustOf(const Player& player, const String& personId);  // of any rider who shares it; 1: there is none
Party& PartyOf(const Player& player, std::uint32_t partyType, std::uint32_t setNo);
Tag& TagOf(const Party& party, std::uint32_t order);
// Replaces the pair of a party's tag; {} empties the tag. Blessing and accessories stay, and the skills of the old pair
// are kept in case it comes back.
void ReplaceTag(const Party& party, Tag& tag, const Tag& newPair);
// The skills that the pair had in this party, or else in another; null: none are noted.
Ref<Tag> ChosenSkillsOf(const Player& player, const Party& party, const String& riderId, const String& tavrinId);

bool IsObserving(const Player& player, const Tavrin& tavrin);  // he is in an observation team, at home or away

constexpr std::uint32_t StockSlots = 10;
Ref<Tavrin> TavrinInSlot(const Player& player, const String& owner, std::uint32_t slot);
std::uint32_t FreeSlotOf(const Player& player, const String& owner);             // the first; 0: the stock is full
Tavrin& AddTavrin(Player& player, const String& owner, const String& tavrinId);  // into the first free slot, if any

String DrawAccessorySkill(Player& player, const String& accessoryKind);  // from its random table; "なし" if it has none

// ---- proficiency; `speciesId` must be a species that has its own

std::uint32_t CommonProficiencyLimit(const Player& player);  // the level up to which all species can rise
CommonSpeciesProficiency ProficiencyView(const Player& player, const String& speciesId);
CommonSpeciesProficiency ProficiencyView(const Player& player, const String& speciesId, std::uint32_t commonLimit);
void GiveProficiency(Player& player, const String& speciesId, std::uint32_t exp);  // up to its limit

// ---- views

Ref<CommonBoxRider> RiderView(const Player& player, const Rider& rider);
CommonBoxTavrin TavrinView(const Tavrin& tavrin);
CommonBoxTavrinsOfRider StockView(const Player& player, const String& owner);
CommonBoxAccessory AccessoryView(const Player& player, const Accessory& accessory);
Ref<CommonPartyInfo> PartyView(const Player& player, const Party& party);

Array<Ref<CommonBoxRider>> RiderViews(const Player& player);
Array<Ref<CommonBoxTavrinsOfRider>> StockViews(const Player& player);
Array<Ref<CommonBoxAccessory>> AccessoryViews(const Player& player);
Array<Ref<CommonSpeciesProficiency>> ProficiencyViews(const Player& player);
Array<Ref<CommonBoxCityBless>> CityBlessViews(const Player& player);

// ---- combat power

std::uint32_t TotalCombatPower(const Player& player);  // every rider's best tag, and the best accessories
void NoteBestPower(Player& player);

template <class Output>  // `before` is TotalCombatPower at the rule's beginning
void FillCombatPower(Player& player, std::uint32_t before, Output& out) {
  NoteBestPower(player);
  out.MaxTotalCombatPower = player.bestPower;
  out.TotalCombatPower = TotalCombatPower(player);
  out.TotalCombatPowerBefore = before;
}

}  // namespace velden::sandbox
