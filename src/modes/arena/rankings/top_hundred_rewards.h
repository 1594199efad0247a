// What the best hundred of a tournament get, and the way to the rankings of past ones.
#pragma once
#include "engine/ui/input/button.h"
#include "modes/arena/rankings/answer_screen.h"
#include "roster/thumbnails/emblem_thumbnail.h"

namespace velden {

class TopHundredRewardsScreen : public AnswerScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRankingReward";
  void Open(const String& nodeId) { StartTask(Load(nodeId)); }
  void Initialize() override;

 private:
  Task Load(String nodeId);
  Task OpenPastRankings();

  Part<TextElement> _dateText{this, "_dateText"}, _questTitle{this, "_questTitle"};
  Part<EmblemThumbnail> _emblemThumbnail{this, "_emblemThumbnail"};
  Part<Button> _pastButton{this, "_pastButton"}, _helpButton{this, "_helpButton"};
};

}  // namespace velden
