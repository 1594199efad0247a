// The page of an arena's quest before its battle. Unlike other such pages, it shows the best score and the special
// rules. The battle costs plays of the tournament instead of stamina. A show precedes the day's first battle.
#pragma once
#include "quest/detail/quest_detail.h"

namespace velden {

class ScoreDetail;
class RuleList;
struct CommonBattleArenaScoreInfo;

class ArenaQuestDetailScreen : public QuestDetailScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaDetail";
  ArenaQuestDetailScreen();
  ~ArenaQuestDetailScreen() override;

  Task Show(const Ref<QuestNodeInfo>& questNodeInfo, const Ref<CommonBattleArenaScoreInfo>& scoreInfo, int questIndex);

 private:
  static constexpr int RulesTab = 2;  // its third tab

  void ShowGoals() override;
  void ShowCost() override;
  void SetUpRepeats() override;
  bool StartsWithItsOwnSound() const override;
  TaskOf<bool> DepartWithSound() override;
  void ShowRules() const;
  void ShowMissionsOnce() const;

  Part<AtlasImage> _leagueImage{this, "_leagueImage"};
  Part<ScoreDetail> _scoreDetail{this, "_scoreDetail"};
  Part<RuleList> _rulePage{this, "_rulePage"};
  LatestSprite _leagueSprite;
  Ref<CommonBattleArenaScoreInfo> _scoreInfo;
};

}  // namespace velden
