// The panel of the arena's top: a tab for each league, with the player's standing and the league's quests.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/kit/tab_bar.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class ArenaQuestRow;
enum class EnumQuestBattleArenaDifficulty : std::int32_t;
struct ArenaStandings;
struct ArenaStanding;
struct QuestNodeInfo;

class LeaguePanel : public Component {
 public:
  using League = EnumQuestBattleArenaDifficulty;
  Action<int> onQuestPressed;  // gets the quest's index in the tournament

  // No league: the highest that is open to the player.
  void Set(const Ref<QuestNodeInfo>& node, const Ref<ArenaStandings>& standings, League league);
  void UpdateRank(std::uint32_t rank, std::uint32_t rankedPlayers, League league);
  League SelectedLeague() const { return _league; }
  void ColorRecommendedPower() const;

  void Created() override;

 private:
  void ShowTabs() const;
  void TellWhyLocked(int tab) const;
  void ShowLeague();
  void ShowQuests();
  Task ScrollToFirstQuest();
  ArenaStanding* StandingIn(League league) const;  // null: none

  Part<TabBar> _leagueTabs{this, "_leagueTabs"};
  PartList<Button> _lockButtons{this, "_lockButtons", 3};  // each covers its tab while that is locked
  Part<AtlasImage> _leagueBackground{this, "_leagueBG"}, _leagueImage{this, "_leagueImage"};
  Part<TextElement> _leagueNameText{this, "_leagueNameText"}, _leagueRankText{this, "_leagueRankText"};
  Part<TextElement> _highScoreText{this, "_highScoreText"};
  Part<ScrollRect> _scrollRect{this, "_scrollRect"};
  Part<GameObject> _content{this, "_contentObj"};
  LatestSprite _background, _emblem;

  Ref<QuestNodeInfo> _node;
  Ref<ArenaStandings> _standings;
  League _league{};
  std::vector<Ptr<ArenaQuestRow>> _questRows;
};

}  // namespace velden
