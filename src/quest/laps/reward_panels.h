// The list of an auto lap's summary: a panel for each kind of reward in its tally.
#pragma once

namespace velden {

class GameObject;
struct AutoQuestRestartLocalData;

void AddRewardPanels(const AutoQuestRestartLocalData& tally, GameObject& list);

}  // namespace velden
