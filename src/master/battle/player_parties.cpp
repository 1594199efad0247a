#include "master/battle/player_parties.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterBattlePlayerParty)
VELDEN_TABLE(MasterBattlePlayerTag)

Ref<MasterBattlePlayerPartyRecord> MasterBattlePlayerParty::LentFor(EnumQuestCategory category, const String& questId) {
  return Instance().FirstWhere(
      [&](auto& row) { return row.QuestCategoryId == static_cast<std::uint32_t>(category) && row.QuestId == questId; });
}

}  // namespace velden
