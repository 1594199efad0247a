#include "modes/arena/league_style.h"

#include "master/arena/arena_quests.h"

namespace velden {

const LeagueStyle& LeagueStyle::Of(EnumQuestBattleArenaDifficulty league) {
  static constexpr LeagueStyle Styles[] = {
      {"", "UI/BattleArena/Atlas/ico_league_0", "UI/BattleArena/Atlas/battle_arena_scoreinfo_bg01",
       "UI/BattleArena/Atlas/battle_arena_node1"},
      {"初級リーグ", "UI/BattleArena/Atlas/ico_league_1", "UI/BattleArena/Atlas/battle_arena_scoreinfo_bg01",
       "UI/BattleArena/Atlas/battle_arena_node1"},
      {"中級リーグ", "UI/BattleArena/Atlas/ico_league_2", "UI/BattleArena/Atlas/battle_arena_scoreinfo_bg02",
       "UI/BattleArena/Atlas/battle_arena_node2"},
      {"上級リーグ", "UI/BattleArena/Atlas/ico_league_3", "UI/BattleArena/Atlas/battle_arena_scoreinfo_bg03",
       "UI/BattleArena/Atlas/battle_arena_node3"}};
  auto index = static_cast<std::size_t>(league);
  return Styles[index < std::size(Styles) ? index : 0];
}

}  // namespace velden
