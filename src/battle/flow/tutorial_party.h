// The fixed party and the one wave of the prologue's battles. Where the tables lack a row, these throw.
#pragma once
#include "engine/values/string.h"

namespace velden {

class QuestManager;

void CreateTutorialParty(const String& partyName);  // it becomes the player's current party
void SetTutorialWave(QuestManager& quest, const String& blockSetId, const String& block);

}  // namespace velden
