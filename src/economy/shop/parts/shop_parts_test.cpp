#include <gmock/gmock.h>

#include "api/shared/item.h"
#include "basics/utility.h"
#include "economy/shop/parts/item_lines.h"
#include "economy/shop/parts/shop_entrances.h"
#include "economy/shop/parts/shop_headers.h"
#include "economy/shop/parts/zuve_rows.h"
#include "frame/testing/game_stage.h"
#include "master/enums/items.h"
#include "master/testing/links.h"
#include "roster/cards/voice_button.h"
#include "state/economy/shop_info.h"
#include "state/economy/shop_item.h"
#include "state/economy/zuve_points.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class ShopPartsTest : public testing::Test {
 protected:
  using enum EnumItemType;
  ShopPartsTest() { FillAllFromContent(); }
  template <class Part>
  Part& Make(const String& name) {
    return *Templates::Create<Part>("UI/Parts/Prefab/" + name, body);
  }

  GameStage stage;
  GameObject* body = Templates::Create("UI/Kit/Screen", stage.canvas)->FindDeep("Body");
};

TEST_F(ShopPartsTest, OnlyOrbsAreLabeledAndARefillLeavesNothingBehind) {
  auto& line = Make<ItemLine>("ItemLine");
  line.LabelOrbs(true);
  line.Set({New<ShopContent>(ORB, "1", 10u), New<ShopContent>(ORB, "2", 20u)}, 3, "購入内容", false);
  stage.Wait(0.5);
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"購入内容", "無償", "×30", "有償", "×60"}));

  line.Set({New<ShopContent>(STAMINA, "stamina_bread", 1u)}, 2, {}, false);
  stage.Wait(0.5);
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"購入内容", "×2"}));
  EXPECT_THAT(stage.Texts(), Not(Contains(testing::EndsWith("償"))));
}

TEST_F(ShopPartsTest, ALineShowsTheRarityOfTavrinsAndOfTheirCommonGems) {
  auto& line = Make<ItemRarityLine>("ItemRarityLine");
  line.Set({TAVRIN_GEM, "★5_hikari", 1});
  EXPECT_EQ(stage.TextOf("_textNum"), "05");
  line.Set({TAVRIN_COMMON_GEM, "tavrin_common_gem_3", 1});
  EXPECT_EQ(stage.TextOf("_textNum"), "03");
}

TEST_F(ShopPartsTest, AMissionWithoutAnEndSaysNothingOfTime) {
  auto& row = Make<ZuveMissionRow>("ZuveMissionRow");
  for (std::uint64_t end : {1, 0}) {
    row.Set({.End = end, .RecordId = "zuve_draws"});
    EXPECT_EQ(stage.IsShown("_headLine"), end != 0) << "it tells what is left";
    EXPECT_EQ(stage.IsShown("_bgLimited"), end != 0);
  }
}

TEST_F(ShopPartsTest, EachPartShowsWhatItIsGiven) {
  auto& material = Make<ShopCurrencyAmount>("ShopMaterial");
  material.Show();
  material.Set(ORB, "2", 1200, "有償オーブだけ使えます");
  Make<SpecialPassBar>("ZuvePointBar").ShowDiscount("12.5");
  Make<SpecialPassBar>("ZuvePointBar").OfferSpecialPass();

  bool isTouched = false;
  auto& banner = Make<ExchangeShopBanner>("ExchangeShopBanner");
  banner.OnClicked = [&] { isTouched = true; };
  std::uint64_t end = Utility::GetServerTimeNow() + 3 * 86400 + 60;
  banner.Set(New<ShopInfo>(ShopInfo{.ShopCategoryId = 1, .ShopId = "kazami", .EndDate = end}), nullptr);
  Make<ShopMenuButton>("ShopMenuButton").Set("交換所", {.isLocked = true, .count = 2});
  Make<LevelUpRewardRow>("LevelUpRewardRow")
      .Set(30, {New<CommonAllItem>(1u, "2", 500u), New<CommonAllItem>(1u, "1", 100u)},
           {.isBought = true, .isReceivable = true});
  Make<VoiceButton>("VoiceButton").Set("おはよう！", {.isSpoken = true});
  stage.Look("shop_parts");

  EXPECT_THAT(stage.Texts(), IsSupersetOf({"12.5%", "終了まで3日", "プレイヤーLv.30で入手", "受け取り可能"}));
  EXPECT_FALSE(stage.IsShown("_receivedObj"));
  stage.Tap(banner);
  EXPECT_TRUE(isTouched);
}

}  // namespace
}  // namespace velden
