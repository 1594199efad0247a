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

// An event on its last day whose remaining plays would be lost.
bool AnyEndsWithPlaysLeft(const List<Ref<QuestListEntry>>& quests) {
  return quests.Any([](auto& entry) {
    return entry->NodeList.Any([](auto& node) { return node->IsOnLastDay() && node->HasPlaysLeft(); });
  });
}

// Once it is full, it recovers more slowly.
bool IsStaminaFull() {
  QuestStamina stamina = QuestStamina::Now();
  return stamina.amount >= stamina.max;
}

}  // namespace

// Daily quests count only while the stamina is full. It never lasts for all of a day's plays, so otherwise the mark
// would never go away.
bool MenuNews::HasQuestNews() {
  const QuestsState& quests = *VeldenManager::state->quests;
  return (IsStaminaFull() && QuestLookups::HasDailyPlaysLeft()) ||
         (QuestLookups::HasEventPlaysLeft() && AnyEndsWithPlaysLeft(quests.eventQuestList)) ||
         (QuestLookups::HasChallengePlaysLeft() && AnyEndsWithPlaysLeft(quests.challengeQuestList));
}
bool MenuNews::HasBuildupNews() { return ObservationManager::Instance()->CanCollectAny(); }
bool MenuNews::HasShopNews() { return HasShopGifts(); }

// Results, or the last day of a tournament with plays left.
bool MenuNews::HasArenaNews() {
  return BattleArenaCommon::HasNews() &&
         (BattleArenaCommon::HasUnseenResults() || BattleArenaCommon::ListedTournament()->IsOnLastDay());
}

bool MenuNews::HasDisasterNews() { return OpenModes::HasDisaster() && Disaster::EndsWithPlaysLeft(); }

// Its stamina is full, or its final ranking has come. That the tower is new is marked elsewhere.
bool MenuNews::HasTowerNews() { return TowerSchedule::HasNews() && !TowerSchedule::IsTowerOpeningUnseen(); }

}  // namespace velden
