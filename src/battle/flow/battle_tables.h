// The tables that only battles need.
#pragma once
#include "engine/objects/task.h"

namespace velden {

class QuestManager;

Tasks BattleTableLoads(const QuestManager& quest);
void ReleaseArenaTables();

}  // namespace velden
