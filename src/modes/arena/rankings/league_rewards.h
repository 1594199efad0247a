// The rewards of a tournament, with a page for each league: for its ranking, and for the sum of the player's best
// scores.
#pragma once
#include "api/arena/ranking_calls.h"
#include "engine/ui/text_element.h"
#include "frame/kit/tab_bar.h"
#include "frame/sprites/latest_sprite.h"
#include "modes/arena/rankings/answer_screen.h"
#include "players/ranking/ranking_reward_list.h"

namespace velden {

struct ArenaStandings;
enum class EnumQuestBattleArenaDifficulty : std::int32_t;

// Leagues without rewards have no tab.
class LeagueRewardsScreen : public AnswerScreen {
 public:
  void Initialize() override;

 protected:
  using League = EnumQuestBattleArenaDifficulty;
  Task Load(String nodeId, League wanted);
  bool _repeatsOpeningSound = false;  // the screen's opening sound is heard for each league

 private:
  virtual TaskOf<bool> Fetch(String nodeId) = 0;  // by SendOrClose; false: there was no answer
  virtual List<RankingRewardInfo> RowsOf(League league) const = 0;
  void ShowLeague(League league);

  Part<TextElement> _questTitle{this, "_questTitle"}, _leagueText{this, "_leagueText"};
  Part<TabBar> _leagueTabs{this, "_leagueTabs"};
  Part<AtlasImage> _leagueImage{this, "_leagueImage"}, _leagueBackground{this, "_leagueBgImage"};
  Part<RankingRewardList> _list{this, "_verticalController"};
  LatestSprite _emblem, _background;
};

class LeagueRankingRewardsScreen : public LeagueRewardsScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaRankingReward";
  // No league: the player's own.
  void Open(const String& nodeId, const OutputQuestBattleArenaRankingMyRank& mine, League league);

 private:
  TaskOf<bool> Fetch(String nodeId) override;
  List<RankingRewardInfo> RowsOf(League league) const override;

  String _nodeId;
  League _myLeague{};
  std::uint32_t _myTopShare = 0;  // 0: he is in no class
  Array<Ref<CommonBattleArenaLeagueRewards>> _rewards;
};

class LeagueScoreRewardsScreen : public LeagueRewardsScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaReward";
  // No league: the highest that is open to the player.
  void Open(const String& nodeId, const Ref<ArenaStandings>& standings, League league);

 private:
  TaskOf<bool> Fetch(String nodeId) override;
  List<RankingRewardInfo> RowsOf(League league) const override;

  Ref<ArenaStandings> _standings;
  Array<Ref<CommonBattleArenaLeagueScoreRewards>> _rewards;
};

}  // namespace velden
