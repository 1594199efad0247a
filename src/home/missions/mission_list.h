// The scrolling list of missions.
#pragma once
#include "frame/lists/vertical_list.h"
#include "home/missions/mission_common.h"

namespace velden {

class MissionList : public VerticalListOf<Ref<MissionEntry>> {
 public:
  void Set(const List<Ref<MissionEntry>>& rows, std::int32_t firstIndex);

 private:
  void PrepareCell(GameObject& cell) override;
  void OnCellsShown() override;
};

}  // namespace velden
