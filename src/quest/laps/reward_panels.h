// The list of an auto lap's summary: a panel for each kind of reward in its tally.
#pragma once

namespace velden {

class GameObject;
struct LapTally;

void AddRewardPanels(const LapTally& tally, GameObject& list);

}  // namespace velden
