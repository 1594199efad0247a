// The fixed party and the one wave of the prologue's battles. Both throw if the tables lack a row.
#pragma once
#include "engine/values/string.h"

namespace velden {

class QuestManager;

void CreateTutorialParty(const String& partyName);  // it becomes the player's current party
void SetTutorialWave(QuestManager& quest, const String& blockSetId, const String& block);

}  // namespace velden
