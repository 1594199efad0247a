// Applies what a play of a quest has brought: to the current QuestManager for the result screens, to the tally of an
// auto lap, and to what the player has open. Each checks its answer first, and throws before anything has changed.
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
