#include "api/box/egg_request.h"
#include "api/box/eggs.h"
#include "api/box/tavrin_request.h"
#include "roster/owned.h"
#include "roster/roster.h"
#include "sandbox/player/roster.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

// Aoi rides Homura, at home too, and Ren has a tavrin of his own; there is one egg of Hayate.
class StableRules : public SandboxTest {
 protected:
  static constexpr auto Homura = "★3_homura", Hayate = "★4_hayate";
  StableRules() { LogIn(NewPlayer()); }

  Ref<RequestTask> Hatch(const String& rider, const String& tavrin, std::uint32_t slot) const {
    return EggRequest().EggHatchRequest(rider, tavrin, slot, 0);
  }
  void Give(EnumItemType type, const String& id, std::uint32_t amount = 1) {
    server.game.Change([&](SandboxPlayer& changed) { changed.Give({{type, id, amount}}); });
  }
  std::uint32_t Tickets() const { return player.AmountOf(EnumItemType::CURRENCY, "tavrin_feather"); }
  TavrinRequest tavrins;
};

TEST_F(StableRules, AnEggHatchesOnceIntoAFreeSlotOfARiderWhoLacksItsTavrin) {
  Give(EnumItemType::TAVRIN_EGG, Homura);
  for (std::uint32_t slot : {0, 1, 11}) EXPECT_NE(RefusalOf(Hatch("aoi", Hayate, slot)), 0) << slot;
  EXPECT_NE(RefusalOf(Hatch("aoi", Homura, 2)), 0);
  ASSERT_TRUE(Send({Hatch("aoi", Hayate, 7)}));
  EXPECT_EQ(Owned::Tavrin("aoi", Hayate)->SlotNo, 7u);
  EXPECT_NE(RefusalOf(Hatch("ren", Hayate, 2)), 0) << "the egg is gone";

  Reload();
  auto* hatched = state.eggList.Find([](auto& kind) { return kind->MasterTavrinCategoryId == "hayate"; });
  ASSERT_TRUE(hatched) << "the picture book still knows it";
  EXPECT_EQ((*hatched)->EggsArray[0]->Amount, 0u);
}

TEST_F(StableRules, WhoGoesToTheStableLeavesThePartiesAndComesBackIntoAnyFreeSlot) {
  EXPECT_NE(RefusalOf(tavrins.TavrinSendStableRequest("aoi", {1u})), 0) << "the home's tag";
  String ofRen = state.tavrinDict["ren"][0]->Tavrin;
  ASSERT_TRUE(Send({tavrins.TavrinSendStableRequest("ren", {1u}), tavrins.TavrinStableRequest("ren")}));
  EXPECT_FALSE(Owned::Tavrin("ren", ofRen));
  ASSERT_EQ(tavrins.TavrinStableList().Count(), 1);
  for (auto& party : player.parties)
    EXPECT_FALSE(party->tags.Any([&](auto& tag) { return tag->tavrin == ofRen; })) << party->name.str();

  ASSERT_TRUE(Send({tavrins.TavrinSetStockRequest("ren", ofRen, 4)}));
  EXPECT_EQ(Owned::Tavrin("ren", ofRen)->SlotNo, 4u);
  EXPECT_NE(RefusalOf(tavrins.TavrinSetStockRequest("ren", ofRen, 5)), 0);
}

TEST_F(StableRules, ATransferTakesATicketUnlessTheKindIsMasteredAndEqualTavrinsChangePlaces) {
  auto transfer = [&](const char* from, const char* to) { return tavrins.TavrinTransplantRequest(from, Hayate, to); };
  ASSERT_TRUE(Send({Hatch("aoi", Hayate, 5)}));
  EXPECT_NE(RefusalOf(transfer("aoi", "ren")), 0) << "no ticket";
  Give(EnumItemType::CURRENCY, "tavrin_feather", 2);
  ASSERT_TRUE(Send({transfer("aoi", "ren")}));
  EXPECT_EQ(tavrins.TavrinTransplantPlace(), 1u);
  EXPECT_EQ(Tickets(), 1u);

  Give(EnumItemType::TAVRIN_EGG, Hayate);
  ASSERT_TRUE(Send({Hatch("aoi", Hayate, 5)}));
  server.game.Change([](SandboxPlayer& changed) {
    sandbox::FindTavrin(changed, "ren", Hayate)->level = 9;
    sandbox::GiveProficiency(changed, "hayate", 100'000'000);
  });
  ASSERT_TRUE(Send({transfer("ren", "aoi")}));
  EXPECT_EQ(sandbox::TavrinInSlot(player, "aoi", 5)->level, 9u);
  EXPECT_EQ(sandbox::TavrinInSlot(player, "ren", 2)->level, 1u);
  EXPECT_EQ(Tickets(), 1u);
}

}  // namespace
}  // namespace velden
