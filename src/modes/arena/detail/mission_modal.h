// A quest's missions, shown when the player first looks at it.
#pragma once
#include "battle/terms/arena_mission_list.h"
#include "frame/screens/modal.h"

namespace velden {

class ArenaMissionModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaMissionModal";

  void Open(const List<Ref<ArenaMissionLine>>& missionList);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<ArenaMissionList> _arenaMissionList{this, "_arenaMissionList"};
};

}  // namespace velden
