// Told to a player who wants to fight in a tournament that is over.
#pragma once
#include "engine/objects/task.h"

namespace velden {

Task TellTournamentHasEnded();

}  // namespace velden
