#include "api/box/accessories.h"

#include "api/box/accessory_calls.h"
#include "api/box/accessory_request.h"
#include "api/shared/item.h"
#include "roster/accessories/materials.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/roster_state.h"

namespace velden {
namespace {

class AccessoryRules : public SandboxTest {
 protected:
  using enum EnumItemType;
  AccessoryRules() { LogIn(SeasonedPlayer()); }

  String IdOf(const char* masterId, int nth = 0) const {
    for (auto& accessory : state.roster->accessoryList)
      if (accessory->MasterAccessoryId == masterId && nth-- == 0) return accessory->AccessoryId;
    return "";
  }
  static Ref<CommonAllItem> Some(EnumItemType type, const String& id, std::uint32_t amount = 1) {
    return New<CommonAllItem>(static_cast<std::uint32_t>(type), id, amount);
  }
  Ref<AnyCall> Equip(const String& id, std::uint32_t tag, std::uint32_t slot, std::uint32_t setNo = 1) const {
    return AccessoryRequest::Equip({New<CommonBoxAccessorySlot>(id, slot)}, EnumPartyType::QUEST, setNo, tag, {});
  }
  String Worn(int tag, int slot, int setNo = 1) const {
    return state.roster->partyList[setNo - 1]->TagListArray[tag - 1]->AccessoryArray[slot - 1]->AccessoryId;
  }
  std::uint32_t Kurel() const { return player.AmountOf(CURRENCY, "クレル"); }
};

TEST_F(AccessoryRules, AnAccessoryHasOnePlaceInEachPartyUntilItIsSold) {
  String fang = IdOf("wolf_fang");
  ASSERT_TRUE(Send({Equip(fang, 1, 2), Equip(fang, 1, 1, 2), Equip(fang, 3, 1)}));
  EXPECT_EQ(RefusalOf(Equip(fang, 1, 3)), 400) << "a slot for defence";
  Reload();
  EXPECT_EQ(Worn(1, 2), "なし");
  EXPECT_EQ(Worn(3, 1), fang);
  EXPECT_EQ(Worn(1, 1, 2), fang);

  std::uint32_t before = Kurel();
  ASSERT_TRUE(Send({AccessoryRequest::Sell({Some(ACCESSORY, fang), Some(ACCESSORY_PASSIVE_CHANGE, "elixir_2", 3)})}));
  Reload();
  EXPECT_EQ(Kurel(), before + 900 + 3 * 100);
  EXPECT_EQ(Worn(3, 1), "なし");
  EXPECT_EQ(Worn(1, 1, 2), "なし");
}

TEST_F(AccessoryRules, WhatIsProtectedOrNamedTwiceIsNeitherSoldNorUsedUp) {
  String kept = IdOf("red_scarf"), other = IdOf("red_scarf", 1), ring = IdOf("ember_ring");
  int owned = player.accessories.Count();
  ASSERT_TRUE(Send({AccessoryRequest::SetProtected(kept, true, 0)}));
  const Ref<AnyCall> refused[] = {AccessoryRequest::Sell({Some(ACCESSORY, other), Some(ACCESSORY, kept)}),
                                  AccessoryRequest::Sell({Some(ACCESSORY, other), Some(ACCESSORY, other)}),
                                  AccessoryRequest::Sell({Some(ACCESSORY_LEVEL_UP_ITEM, "polish_small", 51)}),
                                  AccessoryRequest::LevelUp(2, ring, {Some(ACCESSORY, kept)}),
                                  AccessoryRequest::LevelUp(2, ring, {Some(ACCESSORY, ring)}),
                                  AccessoryRequest::LevelUp(1, ring, {Some(ACCESSORY, other)})};
  for (auto& call : refused) EXPECT_EQ(RefusalOf(call), 400);
  EXPECT_EQ(player.accessories.Count(), owned);
}

TEST_F(AccessoryRules, AnItemThatHasLeftTheTablesIsNotOfferedAndBringsNothing) {
  for (auto type : {ACCESSORY_LEVEL_UP_ITEM, ACCESSORY_PASSIVE_CHANGE}) {
    std::size_t offered = AccessoryMaterials::HeldItems(type).size();
    player.items.Add(New<sandbox::Item>(type, "last_years", 5u));
    Reload();
    EXPECT_EQ(AccessoryMaterials::HeldItems(type).size(), offered);
    EXPECT_EQ(RefusalOf(AccessoryRequest::Sell({Some(type, "last_years", 5)})), 400);
    EXPECT_EQ(player.AmountOf(type, "last_years"), 5u);
  }
}

TEST_F(AccessoryRules, ALevelUpSucceedsAsOftenAsItsRateSays) {
  String ring = IdOf("ember_ring");
  std::uint32_t before = Kurel();
  int successes = 0;
  for (int i = 0; i < 60; ++i) {  // 50 of 250: 20%
    FindById(player.accessories, &sandbox::Accessory::id, ring)->level = 1;
    auto levelup = AccessoryRequest::LevelUp(1, ring, {Some(ACCESSORY_LEVEL_UP_ITEM, "polish_small")});
    ASSERT_TRUE(Send({levelup}));
    successes += levelup.Answer()->IsSuccess;
    EXPECT_EQ(levelup.Answer()->AfterLevel, levelup.Answer()->IsSuccess ? 2u : 1u);
  }
  EXPECT_NEAR(successes, 12, 8);
  EXPECT_EQ(Kurel(), before - 60 * 1500);
}

TEST_F(AccessoryRules, EachNewOneDrawsItsFirstSkill) {
  server.game.Change([](SandboxPlayer& who) {
    who.accessories.Clear();
    who.Give({{ACCESSORY, "wolf_fang", 60}, {ACCESSORY, "red_scarf"}});
  });
  std::map<std::string, int> drawn;
  for (auto& accessory : player.accessories) ++drawn[accessory->passiveSkill.str()];
  EXPECT_NEAR(drawn["attack_1"], 30, 12);
  EXPECT_NEAR(drawn["attack_2"], 18, 12);
  EXPECT_EQ(drawn["なし"], 1) << "the scarf has no table";
}

TEST_F(AccessoryRules, ABatchEndsAtTheFirstAcceptedSkill) {
  String fang = IdOf("wolf_fang");
  auto draw = [&](const char* item) {
    return AccessoryRequest::ChangeSkill(fang, {"attack_3", "attack_4"}, Some(ACCESSORY_PASSIVE_CHANGE, item, 99));
  };
  EXPECT_EQ(RefusalOf(draw("elixir_5")), 400);
  auto drawn = draw("elixir_3");
  ASSERT_TRUE(Send({drawn}));
  auto& answer = *drawn.Answer();
  EXPECT_TRUE(answer.Accessory->PassiveSkill == "attack_3" || answer.Accessory->PassiveSkill == "attack_4");
  EXPECT_GT(answer.Remaining, 0);
  EXPECT_EQ(player.AmountOf(ACCESSORY_PASSIVE_CHANGE, "elixir_3"), 1u + answer.Remaining);
}

}  // namespace
}  // namespace velden
