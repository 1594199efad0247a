#include "home/login_bonus/login_bonus_manager.h"

#include "economy/shop/shop_common.h"
#include "frame/menu/global_menu.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_camera.h"
#include "home/login_bonus/login_bonus_board.h"
#include "home/login_bonus/login_bonus_pack_modals.h"
#include "master/enums/shops.h"
#include "master/login_bonuses/login_bonuses.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

template <class Screen>
TaskOf<Ptr<Screen>> LoadAndCreate() {
  auto file = co_await ResourceLoading::Load<TemplateFile>(Screen::PREFAB);
  Screen* screen = Templates::Create<Screen>(file ? *file : TemplateFile{Screen::PREFAB, {}});
  DrawWithUICamera(screen->gameObject());
  co_return screen;
}

Ref<ShopItem> PackOfBonus(const String& bonusId) {
  for (EnumShopCategory category : {EnumShopCategory::LUXURY, EnumShopCategory::ORB_LUXURY}) {
    auto items = List<Ref<ShopItem>>::Empty();
    ShopCommon::SetShopItemList(items, category, ShopCommon::ALL_SHOP_ID);
    for (auto& item : items)
      if (item->ExpansionMaster == bonusId && item->HasLoginBonus()) return item;
  }
  return nullptr;
}

}  // namespace

void LoginBonusManager::Set(const List<Ref<LoginBonusInfo>>& loginBonusInfoList,
                            const List<Ref<LoginBonusInfo>>& expiredLoginBonusInfoList) {
  GlobalMenuController::Instance()->Wait();
  _loginBonusInfoList.assign(loginBonusInfoList.begin(), loginBonusInfoList.end());
  _expiredLoginBonusInfoList.assign(expiredLoginBonusInfoList.begin(), expiredLoginBonusInfoList.end());
  _idx = 0;
}

// The board before stays in sight until the new one plays.
Task LoginBonusManager::Next() {
  LoginBonusManager& queue = *VeldenManager::state->missions->_loginBonusManager;
  if (!queue.HasNext()) {
    LoadScene(nullptr, SceneName::Home, {.clearsHistory = true});
    co_return;
  }
  TouchBlock block;
  Ref<LoginBonusInfo> bonus = queue._loginBonusInfoList[queue._idx++];
  Ptr<UICanvasLoginBonusController> board = co_await LoadAndCreate<UICanvasLoginBonusController>();
  Ptr<UICanvasLoginBonusController> before = std::exchange(queue._activeLoginBonusController, board);
  board->Set(bonus, /*loginMode=*/true);
  while (!board->IsDone) co_await NextFrame();
  board->Play();
  if (before) before->gameObject().Destroy();
}

Task LoginBonusManager::CheckExpiredLoginBonus() {
  auto expired = std::exchange(VeldenManager::state->missions->_loginBonusManager->_expiredLoginBonusInfoList, {});
  if (expired.empty()) co_return;
  Ref<ShopItem> pack = PackOfBonus(expired.front()->Id);
  if (!pack || pack->PurchaseStock == 0) co_return;
  SubScreen<LoginBonusBuyModalController> modal(LoginBonusBuyModalController::PREFAB);
  modal->Set(pack);
  co_await modal.Closed();
}

Task LoginBonusCommon::CreateScreen(String id) {
  TouchBlock block;
  Ptr<UICanvasLoginBonusController> board = co_await LoadAndCreate<UICanvasLoginBonusController>();
  board->Set(New<LoginBonusInfo>(static_cast<std::uint32_t>(EnumLoginBonusCategory::SHOP), id, 1u),
             /*loginMode=*/false);
}

const DoorWay loginBonus(HasLoginBonus, [] { return VeldenManager::state->missions->_loginBonusManager->HasNext(); });

}  // namespace velden
