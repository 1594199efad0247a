// What a climb or a raid battle has brought in the tower, as its result screens show it.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct CommonQuestRewardListContent;
struct CommonRaidBossInfo;
struct CommonRaidSupportParty;
struct CommonTowerFloorInfo;
struct CommonTowerPlayerProgress;
struct OutputRaidBattleEnd;
struct OutputTowerEnd;
class Rewards;

struct TowerEndInfo {
  template <class T>
  using Refs = List<Ref<T>>;
  using Rewards = Refs<CommonQuestRewardListContent>;

  Ref<CommonTowerFloorInfo> BeforeFloorInfo;  // null until an answer brings it, like the next
  Ref<CommonTowerFloorInfo> AfterFloorInfo;
  Rewards FloorClearRewardList = Rewards::Empty();
  Rewards ProgressRewardList = Rewards::Empty();  // found on the steps
  Refs<CommonRaidSupportParty> EncounterPartyList = Refs<CommonRaidSupportParty>::Empty();
  Rewards TowerBlessList = Rewards::Empty();
  Refs<CommonRaidBossInfo> RaidBossList = Refs<CommonRaidBossInfo>::Empty();
  Refs<CommonRaidBossInfo> SoloRaidBossList = Refs<CommonRaidBossInfo>::Empty();
  Refs<CommonTowerPlayerProgress> TowerSummaryList = Refs<CommonTowerPlayerProgress>::Empty();
  bool IsConverted = false;    // the floor's rewards were converted
  bool HasOverflowed = false;  // some of it went to the present box

  static Ref<TowerEndInfo> Create(const OutputTowerEnd& answer);
  static Ref<TowerEndInfo> Create(const OutputRaidBattleEnd& answer);

  velden::Rewards AllRewards() const;
  bool IsFloorClear() const;
  bool HasEvents() const { return ProgressRewardList.Count() || EncounterPartyList.Count() || TowerBlessList.Count(); }
  bool NeedsRefresh() const { return IsFloorClear() || HasEvents(); }
};

}  // namespace velden
