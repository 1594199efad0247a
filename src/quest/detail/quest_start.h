// Starting a quest from its detail or after a battle, and what the player is told if it can't be started.
#pragma once
#include "engine/objects/component.h"
#include "net/run_outcome.h"

namespace velden {

class QuestManager;
struct AnyCall;

// The player is told only the first that applies.
enum class StartObstacle {
  NONE,
  ORDER_ENDED,  // a new day has ended the order that made the quest cheaper
  QUEST_ENDED,
  NO_PLAYS,
  FEW_TICKETS,
  LITTLE_STAMINA,
};

// What keeps the player from playing the current quest once more. To be checked before each start or skip.
StartObstacle ObstacleTo(const QuestManager& quest);
// Tells the player, and offers a remedy or leads away.
void TellOfObstacle(Ptr<Component> owner, StartObstacle obstacle, const QuestManager& quest);

// If the start fails, this fetches the quests again, and the screen must show the new ones.
TaskOf<RunOutcome> SendStart(Ref<AnyCall> start);
void LeaveEndedQuest(Ptr<Component> owner);  // tells that its period is over, and leads to the quests' first screen

}  // namespace velden
