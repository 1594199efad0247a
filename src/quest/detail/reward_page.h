// The tab of a quest's missions and rewards. Its template is UI/QuestDetail/Prefab/RewardPage.
#pragma once
#include "battle/terms/mission_rows.h"
#include "quest/parts/reward_rows.h"

namespace velden {

class ArenaMissionList;
struct CommonQuestInfo;
struct QuestNodeInfo;
struct QuestRow;

class QuestRewardPage : public Component {
 public:
  static constexpr int MissionCount = 3;
  static constexpr auto AllMissionsText = "全てのミッションをクリアする";

  void Set(const Ref<QuestNodeInfo>& node, const Ref<CommonQuestInfo>& progress, const Ref<QuestRow>& quest);
  void ListRewards();  // all rewards, for the party that is selected now
  void UpdateDrops() const;

 private:
  void ShowMissions();
  void SetArenaMissions();
  void AddDropsOfEvent() const;

  Part<GameObject> _noMissionsNote{this, "_noMissionObj"}, _missionArea{this, "_missionArea"};
  PartList<QuestMissionRow> _missionRow{this, "_missionRow", MissionCount};
  Part<QuestMissionRow> _completeRow{this, "_completeRow"};
  Template<ArenaMissionList> _arenaMissionTemplate{this, "_arenaMissionPrefab", "UI/Parts/Prefab/ArenaMissionList"};
  Ptr<ArenaMissionList> _arenaMissions;
  Part<GameObject> _content{this, "_content"}, _rewardRows{this, "_rewardRows"};
  Template<GameObject> _addDropHeader{this, "_addDropHeader", "UI/QuestDetail/Prefab/AddDropHeader"};
  Template<AddDropBlock> _addDropTemplate{this, "_addDropPrefab", "UI/Parts/Prefab/AddDropBlock"};
  Template<RewardRow> _kurelTemplate{this, "_kurelPrefab", "UI/Parts/Prefab/RewardRow"};
  Template<ProficiencyRow> _proficiencyTemplate{this, "_proficiencyPrefab", "UI/Parts/Prefab/ProficiencyRow"};
  Template<RewardList> _listTemplate{this, "_listPrefab", "UI/Parts/Prefab/RewardList"};

  Ref<QuestNodeInfo> _node;
  Ref<CommonQuestInfo> _progress;
  Ref<QuestRow> _quest;
  Ptr<RewardList> _drops;
};

}  // namespace velden
