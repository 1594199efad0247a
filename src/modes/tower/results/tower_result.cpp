#include "modes/tower/results/tower_result.h"

#include "api/tower/tower.h"
#include "frame/input/input_locks.h"
#include "frame/screens/sub_screen.h"
#include "master/tower/towers.h"
#include "modes/tower/results/floor_clear.h"
#include "modes/tower/results/floor_modals.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_floors.h"
#include "state/roster/table_lookups.h"

namespace velden {

VELDEN_COMPONENT(TowerResultController)

namespace {

using enum TowerResultController::RESULT_DATA_STEP;

// Where the floors end and the loop begins, there is nothing left to compare with friends.
List<TowerResultController::RESULT_DATA_STEP> StepsAfterFloor(const Ref<TowerEndInfo>& endInfo) {
  auto none = List<TowerResultController::RESULT_DATA_STEP>::Empty();
  auto tower = RowOf<MasterTower>(TowerCommon::TowerNodeId());
  if (!endInfo || !endInfo->AfterFloorInfo || !tower) return none;
  std::uint32_t floor = endInfo->AfterFloorInfo->Floor;
  for (auto& row : GroupOf<MasterTowerFloor>(tower->MasterTowerFloorId)) {
    if (row.LoopFlag) return {DATA_STEP_RECENT_DISPLAY};
    if (floor < row.UnderFloor || floor > row.UpperFloor) continue;
    bool isTop = TowerFloors::GetTowerFloorState(endInfo) == TowerFloors::TowerFloor::TOP_FLOOR;
    return {isTop ? DATA_STEP_TOP_CLEAR : DATA_STEP_RECENT_DISPLAY};
  }
  return none;
}

template <class Screen>
Task Show(String path, Ref<TowerEndInfo> endInfo) {
  SubScreen<Screen> screen(path);
  screen->Set(endInfo);
  co_await screen.Closed();
}

}  // namespace

bool TowerResultController::IsNoData(const Ref<TowerEndInfo>& endInfo) { return !endInfo || !endInfo->IsExistEvent(); }

List<TowerResultController::RESULT_DATA_STEP> TowerResultController::CreateStepList(const Ref<TowerEndInfo>& endInfo,
                                                                                    RESULT_MODE mode) {
  auto steps = List<RESULT_DATA_STEP>::Empty();
  if (mode == RESULT_MODE::REWARD && !IsNoData(endInfo)) steps.Add(DATA_STEP_ITEM_REWARD);
  if (mode == RESULT_MODE::FLOOR_CLEAR) {
    steps.Add(DATA_STEP_FLOOR_CLEAR);
    steps.AddRange(StepsAfterFloor(endInfo));
  }
  return steps;
}

void TowerResultController::Set(const Ref<TowerEndInfo>& endInfo, RESULT_MODE mode) {
  StartTask(ShowSteps(endInfo, CreateStepList(endInfo, mode)));
}

Task TowerResultController::ShowSteps(Ref<TowerEndInfo> endInfo, List<RESULT_DATA_STEP> steps) {
  constexpr int FriendsWorthShowing = 2;  // the player is one of them
  {
    TouchBlock block;
    co_await NextFrame();  // until then OnCloseAction has been set
  }
  for (auto step : steps) switch (step) {
      case DATA_STEP_ITEM_REWARD:
        co_await Show<TowerFloorResultProgressModalController>("UI/Tower/Prefab/WalkResultModal", endInfo);
        break;
      case DATA_STEP_FLOOR_CLEAR:
        co_await Show<UICanvasTowerFloorClearResultController>("UI/Tower/Prefab/FloorClearResult", endInfo);
        break;
      case DATA_STEP_RECENT_DISPLAY:
        if (endInfo->TowerSummaryList.Count() >= FriendsWorthShowing)
          co_await Show<UICanvasTowerFloorClearSituationController>("UI/Tower/Prefab/FloorClearSituation", endInfo);
        break;
      case DATA_STEP_TOP_CLEAR:
        break;
    }
  if (auto close = std::exchange(OnCloseAction, nullptr)) close();
}

}  // namespace velden
