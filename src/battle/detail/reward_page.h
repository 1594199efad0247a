// The tab of a quest's missions and rewards. Its template is UI/QuestDetail/Prefab/RewardPage.
#pragma once
#include "ui_parts/quest/mission_rows.h"
#include "ui_parts/quest/reward_rows.h"

namespace velden {

class Package106Controller;
struct CommonPartyInfo;
struct CommonQuestInfo;
struct QuestNodeInfo;
struct QuestRow;

class QuestRewardPage : public Component {
 public:
  static constexpr int MISSION_DISP_MAX = 3;
  static constexpr auto COMPLETE_TEXT = "全てのミッションをクリアする";

  void Set(const Ref<QuestNodeInfo>& node, const Ref<CommonQuestInfo>& standing, const Ref<QuestRow>& quest);
  void UpdateEventDisp();  // all rewards, for the party that is selected now
  void UpdateDrops() const;

 private:
  void SetMissionList();
  void SetArenaMissions();
  void AddSpecialEffectBlocks() const;

  Layout<GameObject> _noMissionObj{this, "_noMissionObj"}, _missionArea{this, "_missionArea"};
  Layouts<Package068Controller> _missionRow{this, "_missionRow", MISSION_DISP_MAX};
  Layout<Package068Controller> _completeRow{this, "_completeRow"};
  Template<Package106Controller> _arenaMissionPrefab{this, "_arenaMissionPrefab", "UI/Parts/Prefab/ArenaMissionList"};
  Ptr<Package106Controller> _arenaMissions;
  Layout<GameObject> _content{this, "_content"}, _rewardRows{this, "_rewardRows"};
  Template<GameObject> _package107PrefabObj{this, "_package107PrefabObj", "UI/QuestDetail/Prefab/AddDropHeader"};
  Template<Package108Controller> _addDropPrefab{this, "_addDropPrefab", "UI/Parts/Prefab/AddDropBlock"};
  Template<Package069Controller> _kurelPrefab{this, "_kurelPrefab", "UI/Parts/Prefab/RewardRow"};
  Template<Package171Controller> _proficiencyPrefab{this, "_proficiencyPrefab", "UI/Parts/Prefab/ProficiencyRow"};
  Template<Package070Controller> _listPrefab{this, "_listPrefab", "UI/Parts/Prefab/RewardList"};

  Ref<QuestNodeInfo> _node;
  Ref<CommonQuestInfo> _standing;
  Ref<QuestRow> _quest;
  Ptr<Package070Controller> _dropRewardListPrefabCtrl;
};

}  // namespace velden
