#include "frame/menu/menu_news.h"

#include "frame/menu/menu_doors.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/observation_manager.h"
#include "state/modes/tower_schedule.h"
#include "state/quest_lookups.h"

namespace velden {

bool MenuNews::OfQuests() { return QuestLookups::IsDailyQuestRemainCount(); }
bool MenuNews::OfArena() { return BattleArenaCommon::HasNews() && BattleArenaCommon::IsResultCheckable(); }
bool MenuNews::OfBuildup() { return ObservationManager::Instance()->IsEnableAllEnd(); }
bool MenuNews::OfShop() { return HasShopGifts(); }

// Where the stamina is full, what would come back is lost.
bool MenuNews::OfTower() { return TowerSchedule::HasNews() && !TowerSchedule::IsNewTowerRaid(); }

}  // namespace velden
