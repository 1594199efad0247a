// The climbers among the player's friends, the highest first.
#pragma once
#include "frame/lists/vertical_list.h"
#include "modes/tower/parts/other_climbers.h"

namespace velden {

class TowerFriendList : public VerticalListOf<FriendProgress> {
 public:
  void Set(const String& towerId, const Sequence<Ref<CommonTowerPlayerProgress>>& climbers);

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
