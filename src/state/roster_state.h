// The player's riders, tavrins and accessories, and the parties that they form: VeldenManager::state->roster->riderList
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/empty.h"
#include "engine/values/lazy.h"
#include "engine/values/string.h"

namespace velden {

struct CityBlessInfo;
struct CommonBoxAccessory;
struct CommonPartyInfo;
struct CommonProficiencyCapRise;
struct EggInfo;
struct PartySkillTreeState;
struct RiderInfo;
struct TavrinInfo;
struct TavrinProficiencyInfo;

struct RosterState {
  RosterState();

  List<Ref<RiderInfo>> riderList = Empty;
  Dictionary<String, List<Ref<TavrinInfo>>> tavrinsByPerson = Empty;  // by the person whose rider they belong to
  List<Ref<EggInfo>> eggList = Empty;
  List<Ref<TavrinProficiencyInfo>> tavrinProficiencyList = Empty;
  Lazy<CommonProficiencyCapRise> lastProficiencyCapRise;  // of the cap for all species
  List<Ref<CommonBoxAccessory>> accessoryList = Empty;
  List<Ref<CityBlessInfo>> cityBlessList = Empty;
  std::uint32_t selectedPartyNo = 1;                 // from 1
  List<Ref<CommonPartyInfo>> partyList = Empty;      // of all types but TOWER
  List<Ref<CommonPartyInfo>> raidPartyList = Empty;  // of type TOWER
  List<Ref<PartySkillTreeState>> partySkillTrees = Empty;
};

}  // namespace velden
