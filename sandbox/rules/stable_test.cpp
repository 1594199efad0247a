#include "api/box/egg_request.h"
#include "api/box/eggs.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrin_request.h"
#include "api/box/tavrins.h"
#include "sandbox/player/roster.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"

namespace velden {
namespace {

// Aoi rides Homura, at home too, and Dan has a tavrin of his own; there is one egg of Kagari.
class StableRules : public SandboxTest {
 protected:
  static constexpr auto Homura = "★3_homura", Kagari = "★4_kagari";
  StableRules() { LogIn(NewPlayer()); }

  Ref<AnyCall> Hatch(const String& rider, const String& tavrin, std::uint32_t slot) const {
    return EggRequest::Hatch(rider, tavrin, slot, 0);
  }
  void Give(EnumItemType type, const String& id, std::uint32_t amount = 1) {
    server.game.Change([&](SandboxPlayer& changed) { changed.Give({{type, id, amount}}); });
  }
  std::uint32_t Tickets() const { return player.AmountOf(EnumItemType::CURRENCY, "tavrin_feather"); }
};

TEST_F(StableRules, AnEggHatchesOnceIntoAFreeSlotOfARiderWhoLacksItsTavrin) {
  Give(EnumItemType::TAVRIN_EGG, Homura);
  for (std::uint32_t slot : {0, 1, 11}) EXPECT_NE(RefusalOf(Hatch("aoi", Kagari, slot)), 0) << slot;
  EXPECT_NE(RefusalOf(Hatch("aoi", Homura, 2)), 0);
  ASSERT_TRUE(Send({Hatch("aoi", Kagari, 7)}));
  EXPECT_EQ(Owned::Tavrin("aoi", Kagari)->SlotNo, 7u);
  EXPECT_NE(RefusalOf(Hatch("dan", Kagari, 2)), 0) << "the egg is gone";

  Reload();
  auto* hatched = state.roster->eggList.Find([](auto& kind) { return kind->MasterTavrinCategoryId == "kagari"; });
  ASSERT_TRUE(hatched) << "the picture book still knows it";
  EXPECT_EQ((*hatched)->EggsArray[0]->Amount, 0u);
}

TEST_F(StableRules, WhoGoesToTheStableLeavesThePartiesAndComesBackIntoAnyFreeSlot) {
  EXPECT_NE(RefusalOf(TavrinRequest::MoveToStable("aoi", {1u})), 0) << "the home's tag";
  String ofDan = state.roster->tavrinsByPerson["dan"][0]->Tavrin;
  auto stable = TavrinRequest::TavrinsInStable("dan");
  ASSERT_TRUE(Send({TavrinRequest::MoveToStable("dan", {1u}), stable}));
  EXPECT_FALSE(Owned::Tavrin("dan", ofDan));
  ASSERT_EQ(stable.Answer()->Tavrins->TavrinsArray.Count(), 1);
  for (auto& party : player.parties)
    EXPECT_FALSE(party->tags.Any([&](auto& tag) { return tag->tavrin == ofDan; })) << party->name.str();

  ASSERT_TRUE(Send({TavrinRequest::MoveToStock("dan", ofDan, 4)}));
  EXPECT_EQ(Owned::Tavrin("dan", ofDan)->SlotNo, 4u);
  EXPECT_NE(RefusalOf(TavrinRequest::MoveToStock("dan", ofDan, 5)), 0);
}

TEST_F(StableRules, ATransferTakesATicketUnlessTheKindIsMasteredAndEqualTavrinsChangePlaces) {
  auto transfer = [&](const char* from, const char* to) { return TavrinRequest::Transfer(from, Kagari, to); };
  ASSERT_TRUE(Send({Hatch("aoi", Kagari, 5)}));
  EXPECT_NE(RefusalOf(transfer("aoi", "dan")), 0) << "no ticket";
  Give(EnumItemType::CURRENCY, "tavrin_feather", 2);
  auto given = transfer("aoi", "dan");
  ASSERT_TRUE(Send({given}));
  EXPECT_EQ(given.Answer()->Place, 1u);
  EXPECT_EQ(Tickets(), 1u);

  Give(EnumItemType::TAVRIN_EGG, Kagari);
  ASSERT_TRUE(Send({Hatch("aoi", Kagari, 5)}));
  server.game.Change([](SandboxPlayer& changed) {
    sandbox::FindTavrin(changed, "dan", Kagari)->level = 9;
    sandbox::GiveProficiency(changed, "kagari", 100'000'000);
  });
  ASSERT_TRUE(Send({transfer("dan", "aoi")}));
  EXPECT_EQ(sandbox::TavrinInSlot(player, "aoi", 5)->level, 9u);
  EXPECT_EQ(sandbox::TavrinInSlot(player, "dan", 2)->level, 1u);
  EXPECT_EQ(Tickets(), 1u);
}

}  // namespace
}  // namespace velden
