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
struct CommonProficiencyTavrinLimitLevel;
struct EggInfo;
struct PartySkillListInfo;
struct RiderInfo;
struct TavrinInfo;
struct TavrinProficiencyInfo;

struct RosterState {
  RosterState();

  List<Ref<RiderInfo>> riderList = Empty;
  List<Ref<RiderInfo>> riderListNoBox = Empty;                   // shown without being owned
  Dictionary<String, List<Ref<TavrinInfo>>> tavrinDict = Empty;  // by the category of the rider they belong to
  List<Ref<EggInfo>> eggList = Empty;
  List<Ref<TavrinProficiencyInfo>> tavrinProficiencyList = Empty;
  Lazy<CommonProficiencyTavrinLimitLevel> tavrinProficiencyReleaseLimitLevel;  // the last rise of a cap
  List<Ref<CommonBoxAccessory>> accessoryList = Empty;
  List<Ref<CityBlessInfo>> cityBlessList = Empty;
  std::uint32_t partySetNo = 1;                      // the selected party, from 1
  List<Ref<CommonPartyInfo>> partyList = Empty;      // of all types but TOWER
  List<Ref<CommonPartyInfo>> raidPartyList = Empty;  // of type TOWER
  List<Ref<PartySkillListInfo>> partySkillListInfoList = Empty;
};

}  // namespace velden
