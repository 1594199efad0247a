#include "frame/menu/menu_news.h"

#include "api/quest/quest_list.h"
#include "basics/utility.h"
#include "frame/menu/menu_doors.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/observation_manager.h"
#include "state/modes/tower_schedule.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"

namespace velden {

bool MenuNews::OfQuests() { return QuestLookups::IsDailyQuestRemainCount(); }
bool MenuNews::OfBuildup() { return ObservationManager::Instance()->IsEnableAllEnd(); }
bool MenuNews::OfShop() { return HasShopGifts(); }

// Results, or the last day of a tournament with plays left.
bool MenuNews::OfArena() {
  constexpr std::uint64_t Day = 24 * 60 * 60;
  if (!BattleArenaCommon::HasNews()) return false;
  return BattleArenaCommon::IsResultCheckable() ||
         BattleArenaCommon::GetOpenQuestNodeInfo()->NodeInfo->EndDate <= Utility::GetServerTimeNow() + Day;
}

// Where the stamina is full, what would come back is lost.
bool MenuNews::OfTower() { return TowerSchedule::HasNews() && !TowerSchedule::IsNewTowerRaid(); }

}  // namespace velden
