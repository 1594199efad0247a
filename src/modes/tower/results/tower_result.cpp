#include "modes/tower/results/tower_result.h"

#include "api/tower/tower.h"
#include "frame/screens/sub_screen.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "modes/tower/parts/walk_results.h"
#include "modes/tower/results/floor_clear.h"
#include "modes/tower/results/floor_modals.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_floors.h"

namespace velden {

namespace {

using enum TowerResult::Page;

// On reaching the top, where the loop begins, the player isn't compared with friends.
List<TowerResult::Page> PagesAfterFloor(const Ref<TowerEndInfo>& walk) {
  auto none = List<TowerResult::Page>::Empty();
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (!walk || !walk->AfterFloorInfo || !tower) return none;
  std::uint32_t floor = walk->AfterFloorInfo->Floor;
  for (auto& row : MasterTowerFloor::Instance().GetListOrNone(tower->MasterTowerFloorId)) {
    if (row.LoopFlag) return {FRIENDS_PROGRESS};
    if (floor < row.UnderFloor || floor > row.UpperFloor) continue;
    bool isTop = TowerFloors::FloorReached(walk) == TowerFloors::TowerFloor::FIRST_LOOP_FLOOR;
    return {isTop ? NOTHING_MORE : FRIENDS_PROGRESS};
  }
  return none;
}

template <class Screen>
Task ShowScreen(String path, Ref<TowerEndInfo> walk) {
  SubScreen<Screen> screen(path);
  screen->Open(walk);
  co_await screen.Closed();
}

Task ShowRoof() {
  SubScreen<TowerClearScreen> roof("UI/Tower/Prefab/TopClearResult");
  roof->Open();
  co_await roof.Closed();
}

}  // namespace

List<TowerResult::Page> TowerResult::PagesOf(const Ref<TowerEndInfo>& walk, RESULT_MODE mode) {
  auto pages = List<Page>::Empty();
  if (mode == RESULT_MODE::REWARD && !WalkResults::IsEmpty(walk)) pages.Add(FINDS);
  if (mode == RESULT_MODE::FLOOR_CLEAR) {
    pages.Add(FLOOR);
    pages.AddRange(PagesAfterFloor(walk));
  }
  return pages;
}

Task TowerResult::Show(Ref<TowerEndInfo> walk, RESULT_MODE mode) {
  constexpr int FriendsWorthShowing = 2;  // the player is one of them
  for (auto page : PagesOf(walk, mode)) switch (page) {
      case FINDS:
        co_await ShowScreen<WalkResultModal>("UI/Tower/Prefab/WalkResultModal", walk);
        break;
      case FLOOR:
        if (TowerFloors::FloorReached(walk) == TowerFloors::TowerFloor::FIRST_LOOP_FLOOR) co_await ShowRoof();
        co_await ShowScreen<FloorClearScreen>("UI/Tower/Prefab/FloorClearResult", walk);
        break;
      case FRIENDS_PROGRESS:
        if (walk->TowerSummaryList.Count() >= FriendsWorthShowing)
          co_await ShowScreen<FriendsProgressModal>("UI/Tower/Prefab/FloorClearSituation", walk);
        break;
      case NOTHING_MORE:
        break;
    }
}

}  // namespace velden
