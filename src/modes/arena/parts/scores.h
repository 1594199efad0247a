// Scores of the arena and of raids: their lines, their sum with its rank, and the rewards for a score.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/views/parts/reward_cell.h"
#include "state/modes/tower_common.h"

namespace velden {

struct CommonAllItem;
struct CommonBattleArenaScoreInfo;

// A value, and the points that it is worth. Its template is UI/Parts/Prefab/ScoreLine.
class ScoreLine : public Component {
 public:
  void Set(const String& value, const String& score, bool isCapped = false) const;  // `isCapped`: more won't count
  void SetNone(const String& value, const String& score) const;

 private:
  Part<TextElement> _value{this, "_value"}, _score{this, "_score"};
  Part<GameObject> _sign{this, "_sign"}, _unit{this, "_unit"}, _limit{this, "_limit"};
};

class ScoreDetail : public Component {
 public:
  // Dashes where there is no score, and with `hidesZero` also for a total of 0.
  void Set(const Ref<CommonBattleArenaScoreInfo>& score, bool hidesZero) const;
  void ShowRaid(const TowerCommon::RaidScoreInfo& score) const;

 private:
  enum Line { TURNS, DAMAGE, DAMAGE_TAKEN, MISSIONS, LINE_COUNT };
  enum RaidLine { ALL_DAMAGE, DAMAGE_RANKING, DEFEAT_MISSION = 3 };
  Part<TextElement> _scoreText{this, "_scoreText"};
  PartList<ScoreLine> _lines{this, "_lines", LINE_COUNT};
};

class TotalScore : public Component {
 public:
  void Set(std::uint32_t score, std::uint32_t rank, std::uint32_t rankedPlayers, bool hidesZero) const;  // rank 0: none
  void ShowClassName(const String& className) const { _rankingClassText->text = className; }
  void ShowRaid(const TowerCommon::RaidScoreInfo& score) const;

 private:
  Part<GameObject> _rankingClassRoot{this, "_rankingClassRoot"};
  Part<TextElement> _rankingClassText{this, "_rankingClassText"}, _rankText{this, "_rankText"};
  Part<TextElement> _unitText{this, "_unitText"}, _titleText{this, "_titleText"}, _scoreText{this, "_scoreText"};
};

class ScoreReward : public Component {
 public:
  void Set(std::uint32_t score, const Array<Ref<CommonAllItem>>& itemList) const;  // as many as it has cells for

 private:
  Part<TextElement> _titleText{this, "_titleText"};
  PartList<RewardCell> _rewardCells{this, "_rewardCell", 5};
};

}  // namespace velden
