// A quest of the arena before its battle: as every quest, and with the best score, the special rules, and the plays of
// the tournament in place of stamina. The day's first battle has a show before it.
#pragma once
#include "quest/detail/quest_detail.h"

namespace velden {

class ScoreDetail;
class RuleList;
struct CommonBattleArenaScoreInfo;

// Formerly UICanvasBattleArenaDetailController.
class ArenaQuestDetail : public BattleQuestDetailController {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaDetail";
  ArenaQuestDetail();
  ~ArenaQuestDetail() override;

  Task Show(const Ref<QuestNodeInfo>& questNodeInfo, const Ref<CommonBattleArenaScoreInfo>& scoreInfo, int index);

 private:
  static constexpr int RULES = 2;  // its third tab

  void ShowGoals() override;
  void ShowCost() override;
  void SetUpRepeats() override;
  bool PassStartChecks() override;
  bool StartsWithItsOwnSound() const override;
  TaskOf<bool> DepartWithSound() override;
  void ShowRules() const;
  void ShowMissionsOnce() const;

  Layout<AtlasImage> _leagueImage{this, "_leagueImage"};
  Layout<ScoreDetail> _scoreDetail{this, "_scoreDetail"};
  Layout<RuleList> _rulePage{this, "_rulePage"};
  LatestSprite _leagueSprite;
  Ref<CommonBattleArenaScoreInfo> _scoreInfo;
};

}  // namespace velden
