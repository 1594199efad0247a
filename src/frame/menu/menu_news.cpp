#include "frame/menu/menu_news.h"

#include "frame/menu/menu_doors.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"
#include "state/modes/observation_manager.h"
#include "state/modes/open_modes.h"
#include "state/modes/tower_schedule.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/stamina.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Plays that would be lost.
bool EndWithPlaysLeft(const List<Ref<QuestListEntry>>& quests) {
  return quests.Any([](auto& entry) {
    return entry->NodeList.Any([](auto& node) { return node->IsOnLastDay() && node->HasPlaysLeft(); });
  });
}

// Above its maximum it comes back more slowly.
bool IsStaminaFull() {
  QuestStamina stamina = QuestStamina::Now();
  return stamina.amount >= stamina.max;
}

}  // namespace

// A day's plays are more than its stamina pays for: those of the daily quests alone would call at all times.
bool MenuNews::OfQuests() {
  const QuestsState& quests = *VeldenManager::state->quests;
  return (IsStaminaFull() && QuestLookups::HasDailyPlaysLeft()) ||
         (QuestLookups::HasEventPlaysLeft() && EndWithPlaysLeft(quests.eventQuestList)) ||
         (QuestLookups::HasChallengePlaysLeft() && EndWithPlaysLeft(quests.challengeQuestList));
}
bool MenuNews::OfBuildup() { return ObservationManager::Instance()->CanEndAny(); }
bool MenuNews::OfShop() { return HasShopGifts(); }

// Results, or the last day of a tournament with plays left.
bool MenuNews::OfArena() {
  return BattleArenaCommon::HasNews() &&
         (BattleArenaCommon::HasUnseenResults() || BattleArenaCommon::ListedTournament()->IsOnLastDay());
}

bool MenuNews::OfDisaster() { return OpenModes::HasDisaster() && Disaster::EndsWithPlaysLeft(); }

// Where the stamina is full, what would come back is lost.
bool MenuNews::OfTower() { return TowerSchedule::HasNews() && !TowerSchedule::IsTowerNew(); }

}  // namespace velden
