// How the arena's screens show a league. Its short name is that of BattleArenaCommon::GetLeagueName.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestBattleArenaDifficulty : std::int32_t;

struct LeagueStyle {
  const char* name;        // "初級リーグ"; empty: none
  const char* icon;        // this and the next are sprites
  const char* background;  // behind a score
  const char* banner;      // behind a quest

  static const LeagueStyle& Of(EnumQuestBattleArenaDifficulty league);  // unknown values look like no league
  static const LeagueStyle& Of(std::uint32_t league) { return Of(static_cast<EnumQuestBattleArenaDifficulty>(league)); }
};

}  // namespace velden
