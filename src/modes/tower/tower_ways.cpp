#include "modes/tower/tower_ways.h"

#include "economy/shop/shop_common.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "master/rows_or_none.h"
#include "master/tower/towers.h"
#include "modes/raid/result/result_calls.h"
#include "modes/tower/tower_music.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"

namespace velden {

Task TowerWays::EnterRaid(Ptr<Component> owner) {
  if (TowerFloors::IsDefeatUnseen()) {
    co_await LeaveForResult(owner, /*fades=*/true).IgnoringResult();
  } else {
    TowerMusic::SetForRaid();
    LoadScene(owner, SceneName::Raid, {.isInHistory = true});
  }
}

TaskOf<bool> TowerWays::LeaveForResult(Ptr<Component> owner, bool fades) {
  LoadingHold loading;
  RaidDefeat defeat = co_await FetchRaidDefeat(nullptr);
  if (!defeat.isWhole) co_return false;
  loading.Release();  // a change of scene waits for the touch blocker
  LoadScene(owner, SceneName::RaidResult, {.raidDefeat = defeat, .fades = fades});
  co_return true;
}

TaskOf<bool> TowerWays::LeaveEndedTower(Ptr<Component> owner) {
  if (TowerSchedule::IsTowerOpen(/*alsoForResults=*/false)) co_return false;
  co_await TellAndWait("確認", "イベントが終了しているため、\nランキング画面へ移ります。\n\n", Se::SND_SYSTEM_DECIDE,
                       {});
  ReturnToTower(owner, FadeInOut::FADE_TIME::ULTRA_SHORT);
  co_return true;
}

void TowerWays::ReturnToTower(Ptr<Component> owner, FadeInOut_FADE_TIME fadeTime) {
  LoadScene(owner, SceneName::Tower, {.isReturn = true, .fadeTime = fadeTime});
}

Task TowerWays::OpenShop(GameObject& opener) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  ShopDialogOptions options{.opener = &opener};
  if (auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId())) {
    options.firstShopId = tower->ShopId;
    options.firstShopCategoryId = static_cast<EnumShopCategory>(tower->ShopCategoryId);
  }
  return ShopCommon::OpenShop(ShopMode::LUXURY, options);
}

}  // namespace velden
