#include "home/login_bonus/login_bonus_manager.h"

#include "economy/shop/shop_common.h"
#include "frame/scenes/scene_history.h"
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
  UseUICamera(screen->gameObject());
  co_return screen;
}

Ref<ShopItem> PackOfBonus(const String& bonusId) {
  for (EnumShopCategory category : {EnumShopCategory::LUXURY, EnumShopCategory::ORB_LUXURY}) {
    auto items = List<Ref<ShopItem>>::Empty();
    ShopCommon::FillItemList(items, category, ShopCommon::AllShopId);
    for (auto& item : items)
      if (item->ExpansionMaster == bonusId && item->HasLoginBonus()) return item;
  }
  return nullptr;
}

}  // namespace

bool LoginBonusManager::HasNext() { return VeldenManager::state->missions->loginBonusInfoList.Count() > 0; }

// The previous board stays visible until the new one plays.
Task LoginBonusManager::ShowNext(Ptr<LoginBonusBoard> previousBoard) {
  if (!HasNext()) {
    LoadScene(nullptr, SceneName::Home, {.clearsHistory = true});
    co_return;
  }
  TouchBlock block;
  auto& waiting = VeldenManager::state->missions->loginBonusInfoList;
  Ref<LoginBonusInfo> bonus = waiting[0];
  waiting.RemoveAt(0);
  Ptr<LoginBonusBoard> board = co_await LoadAndCreate<LoginBonusBoard>();
  co_await board->Show(bonus, /*isGranted=*/true);
  board->StampAndShowToday();
  if (previousBoard) previousBoard->gameObject().Destroy();
}

void LoginBonusManager::NoteEndedPack(const Ref<LoginBonusInfo>& bonus) {
  auto& ended = VeldenManager::state->missions->expiredLoginBonusInfoList;
  ended.Clear();
  ended.Add(bonus);
}

bool LoginBonusManager::HasEndedPack() { return VeldenManager::state->missions->expiredLoginBonusInfoList.Count() > 0; }

Task LoginBonusManager::OfferEndedPack() {
  if (!HasEndedPack()) co_return;
  auto& ended = VeldenManager::state->missions->expiredLoginBonusInfoList;
  Ref<ShopItem> pack = PackOfBonus(ended[0]->Id);
  ended.Clear();
  if (!pack || pack->PurchasesLeft == 0) co_return;
  SubScreen<EndedPackOfferModal> modal(EndedPackOfferModal::PREFAB);
  modal->Open(pack);
  co_await modal.Closed();
}

Task LoginBonusCommon::PreviewPack(String id) {
  TouchBlock block;
  Ptr<LoginBonusBoard> board = co_await LoadAndCreate<LoginBonusBoard>();
  co_await board->Show(New<LoginBonusInfo>(static_cast<std::uint32_t>(EnumLoginBonusCategory::SHOP), id, 1u),
                       /*isGranted=*/false);
}

const DoorWay loginBonus(HasLoginBonus, LoginBonusManager::HasNext);

}  // namespace velden
