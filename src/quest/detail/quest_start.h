// A quest's start, and what the player is told when it can't be started, on its detail and after a battle.
#pragma once
#include "engine/objects/component.h"
#include "net/run_outcome.h"

namespace velden {

class QuestManager;
struct AnyCall;

// In the order in which the player is told.
enum class StartObstacle {
  NONE,
  ORDER_ENDED,  // with the day, and the quest was cheaper for it
  QUEST_ENDED,
  NO_PLAYS,
  FEW_TICKETS,
  LITTLE_STAMINA,
};

// What keeps the player from one more play of the current quest. Whoever starts or skips one asks first.
StartObstacle ObstacleTo(const QuestManager& quest);
// Says what it is, and offers a remedy or leads away.
void TellOfObstacle(Ptr<Component> owner, StartObstacle obstacle, const QuestManager& quest);

// After a failure the quests have been fetched anew, and the screen must show them again.
TaskOf<RunOutcome> SendStart(Ref<AnyCall> start);
void LeaveEndedQuest(Ptr<Component> owner);  // its period is over: on to the quests' top, with a fresh list

}  // namespace velden
