// The player's riders, tavrins and accessories, and the parties that they form: VeldenManager::state->roster->riderList
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/lazy.h"
#include "engine/values/string.h"

namespace velden {

struct CityBlessInfo;
struct CommonBoxAccessory;
struct CommonPartyInfo;
struct CommonProficiencyTavrinLimitLevel;
struct EggInfo;
struct PartySkillListInfo;
struct RiderInfo;
struct TavrinInfo;
struct TavrinProficiencyInfo;

struct RosterState {
  RosterState();

  List<Ref<RiderInfo>> riderList;
  List<Ref<RiderInfo>> riderListNoBox;                   // shown without being owned
  Dictionary<String, List<Ref<TavrinInfo>>> tavrinDict;  // by the category of the rider they belong to
  List<Ref<TavrinInfo>> tavrinListBook;
  List<Ref<EggInfo>> eggList;
  List<Ref<TavrinProficiencyInfo>> tavrinProficiencyList;
  Lazy<CommonProficiencyTavrinLimitLevel> tavrinProficiencyReleaseLimitLevel;  // the last rise of a cap
  List<Ref<CommonBoxAccessory>> accessoryList;
  List<Ref<CityBlessInfo>> cityBlessList;
  std::uint32_t partySetNo = 1;              // the selected party, from 1
  List<Ref<CommonPartyInfo>> partyList;      // of all types but TOWER
  List<Ref<CommonPartyInfo>> raidPartyList;  // of type TOWER
  List<Ref<PartySkillListInfo>> partySkillListInfoList;
};

}  // namespace velden
