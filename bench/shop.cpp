// An exchange shop of 1,000 offers opens: all work from the touch until its rows show, with the frames' draw lists.
#include <benchmark/benchmark.h>

#include "battle/testing/quest_play.h"
#include "economy/shop/shop_offers_modal.h"
#include "engine/draw/draw_list.h"
#include "master/shop/exchange_shops.h"
#include "master/testing/fill_table.h"
#include "state/economy/shop_info.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr int OfferCount = 1000, FramesUntilThumbnailsShow = 3;

void AddLargeShop() {
  std::string rows = "ShopId | CatalogId | SortNumber | ItemConsumeGroup | ItemDistributeGroup | AmountOfStock";
  auto shop = New<ShopInfo>(static_cast<std::uint32_t>(EnumShopCategory::EXCHANGE), "kazami");
  for (int i = 0; i < OfferCount; ++i) {
    rows += Format("\nkazami | offer_{0} | {1} | hoshimi_set | kazami_books | 5", i, i * 7 % OfferCount).str();
    shop->CatalogsArray.Add(
        New<ShopCatalogEntry>(ShopCatalogEntry{.CatalogId = Format("offer_{0}", i), .Stock = i % 6u}));
  }
  FillTable<MasterShopExchangeItem>(rows);
  VeldenManager::state->shops->shopList.Add(shop);
}

void OpenShop(benchmark::State& state) {
  ContentGame game;
  Log::SetEnabled(false);
  Interface::SetScreenSize(1080, 2400);
  AddLargeShop();
  DrawList drawing;
  auto frame = [&] {
    game.world.Frame(1.0 / 60);
    drawing = {};
    Interface::Draw(drawing, 1080, 2400);
  };
  for (auto _ : state) {
    auto* modal = Templates::Create<ShopOffersModal>(ShopOffersModal::PREFAB);
    modal->Open(ShopCommon::SHOP_MODE::EXCHANGE, {.shopId = "kazami"});
    while (modal->IsModalClosed()) frame();
    for (int i = 0; i < FramesUntilThumbnailsShow; ++i) frame();

    state.PauseTiming();
    state.counters["cells"] = static_cast<double>(modal->gameObject().GetInChildren<ListCell>().size());
    modal->gameObject().Destroy();
    frame();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenShop)->Unit(benchmark::kMillisecond)->Iterations(30);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
