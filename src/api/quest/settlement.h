// Applies the results of a play of a quest: to the current QuestManager for the result screens, to the tally of an auto
// lap, and to the state that says what is open to the player. Each function checks its answer first, and throws before
// it changes anything.
#pragma once
#include "engine/values/ref.h"

namespace velden {

struct OutputQuestBattleEnd;
struct OutputQuestBattleResult;
struct OutputQuestBattleRetire;
struct OutputQuestBattleSkip;
struct OutputQuestScenarioEnd;
struct OutputTutorialQuestBattleEnd;
struct OutputTutorialQuestScenarioEnd;

void Settle(const Ref<OutputQuestBattleEnd>& answer);
void Settle(const Ref<OutputQuestBattleResult>& answer);
void Settle(const Ref<OutputQuestBattleRetire>& answer);
void Settle(const Ref<OutputQuestBattleSkip>& answer);
void Settle(const Ref<OutputQuestScenarioEnd>& answer);
void Settle(const Ref<OutputTutorialQuestBattleEnd>& answer);
void Settle(const Ref<OutputTutorialQuestScenarioEnd>& answer);

}  // namespace velden
