// What the quest list does with the player's points whenever it opens.
//
//   if (!co_await ReceivePointRewards(this, node)) co_await AnnounceReleasedQuest(this, node);
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/task.h"

namespace velden {

struct QuestNodeInfo;

// Receives the rewards that are due, and shows them until the player closes them. True: there were some, and the quest
// lists have been fetched anew. A failure has been shown, and is tried again at the next opening.
TaskOf<bool> ReceivePointRewards(Ptr<Component> owner, Ref<QuestNodeInfo> node);

// Shows a quest of the node that can be played for the first time, until the player closes that.
Task AnnounceReleasedQuest(Ptr<Component> owner, Ref<QuestNodeInfo> node);

// The bar of points with the goals ahead, and how many there are towards the next. A part of the quest list and of the
// modal with the rewards.
class DisasterGauge : public Component {
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/DisasterGauge";
  void Set(const Ref<QuestNodeInfo>& node) const;  // hidden while the node has no running event
};

}  // namespace velden
