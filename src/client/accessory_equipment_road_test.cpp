// A seasoned player equips a party's tags, by hand and automatically, and enlarges a full pouch.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "api/shop/shop.h"
#include "client/testing/accessory_ways.h"
#include "client/testing/belongings.h"
#include "economy/shop/shop_common.h"
#include "economy/shop/shop_purchase_modals.h"
#include "engine/app/finder.h"
#include "frame/screens/open_list.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/screens/slots_page.h"
#include "roster/thumbnails/accessory_thumbnail.h"
#include "sandbox/player/paid_orbs.h"
#include "sound/audio.h"
#include "state/economy/shop_info.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::UnorderedElementsAre;

class AccessoryEquipmentRoad : public AccessoryWays {
 protected:
  enum Place { AttackSlot, DefenceSlot, SmartSlot, SpeedSlot, FirstFreeSlot };  // in the order of a page

  void OpenEquipment(const std::vector<GivenAccessory>& givenAccessories) {  // opens the first tag's equipment
    StartWith(givenAccessories, [](SandboxPlayer& player) { player.parties[0]->name = "<b>風</b>の隊"; });
    Touch("_partyButton");
    Touch("_accessoryEquipmentButtonPage1");
    WaitFor("RightButton");
    app->stage.Wait(0.5);
  }
  GameObject& Slot(int order, Place place) {
    WaitFor("自動装備");
    app->stage.Wait(0.3);
    return *app->stage.Find("_scrollView/Content").Child(order - 1)->Child(place)->Find("_thumbnail");
  }
  void Equip(int order, Place place, const String& accessoryId) {
    app->stage.Tap(Slot(order, place));
    Choose(accessoryId);
    Touch("決定");
  }
  std::vector<std::string> WornBy(int order) {
    std::vector<std::string> worn;
    for (auto& slot : PlayerOnServer().parties[0]->tags[order - 1]->accessories)
      worn.push_back(Format("{0}:{1}", slot->SlotNo, slot->AccessoryId).str());
    return worn;
  }
  void TouchAndConfirm(const char* button) {
    Touch(button);
    Touch("はい");
    app->stage.Wait(1);
  }
};

TEST_F(AccessoryEquipmentRoad, AnAccessoryIsEquippedMovedAndTakenOff) {
  OpenEquipment({{"acc_ring", "ember_ring", 3}, {"acc_fang", "wolf_fang"}, {"acc_bell", "lullaby_bell"}});
  Look("accessory_equipment_empty");
  EXPECT_FALSE(IsTouchable("全て外す") || IsTouchable("特性の合計"));
  Equip(1, AttackSlot, "acc_ring");
  Equip(1, FirstFreeSlot, "acc_bell");
  WaitFor("全て外す");
  Look("accessory_equipment");
  EXPECT_THAT(WornBy(1), UnorderedElementsAre("2:acc_ring", "1:acc_bell"));
  Touch("特性の合計");
  Look("accessory_total_effect");
  Touch("閉じる");

  Touch("RightButton");
  app->stage.Tap(Slot(2, AttackSlot));
  Choose("acc_ring");
  Look("accessory_select_for_slot");
  EXPECT_TRUE(IsTextShown("タッグ1で装備中"));
  Touch("決定");
  Touch("はい");
  WaitFor("全て外す");
  EXPECT_THAT(WornBy(1), UnorderedElementsAre("1:acc_bell"));
  EXPECT_THAT(WornBy(2), UnorderedElementsAre("2:acc_ring"));
  EXPECT_EQ(TextOnTop("_atkText"), "+68");

  OpenDetail(Slot(2, AttackSlot));
  Look("accessory_detail");
  app->stage.Tap("ThumbnailDetailModal/_buildupButton");
  WaitFor("強化する");
  app->stage.PressBack();
  Equip(2, AttackSlot, "なし");
  WaitFor("自動装備");
  EXPECT_THAT(WornBy(2), testing::IsEmpty());
  app->stage.PressBack();
  WaitForScene("Party");
}

TEST_F(AccessoryEquipmentRoad, TheStrongestAreSetAndAllAreTakenOff) {
  OpenEquipment({{"acc_fang", "wolf_fang"}, {"acc_shard", "golem_shard", 5}, {"acc_ring", "ember_ring"}});
  TouchAndConfirm("自動装備");
  EXPECT_THAT(WornBy(1), UnorderedElementsAre("2:acc_ring", "1:acc_shard"));
  TouchAndConfirm("自動装備");
  EXPECT_EQ(CountCalls("api/box/accessory/set"), 1) << "nothing was left to change";
  TouchAndConfirm("全て外す");
  EXPECT_THAT(WornBy(1), testing::IsEmpty());
  EXPECT_EQ(TextOnTop("_powerText"), "0");
}

// A new rider may open the slot later than the last one, or the slot's level may have been raised.
TEST_F(AccessoryEquipmentRoad, WhatAClosedSlotHoldsCountsNowhereAndCanBeTakenOff) {
  constexpr std::uint32_t BeforeTheSecondSlot = 25;
  StartWith({{"acc_ring", "ember_ring", 3}, {"acc_bell", "lullaby_bell"}}, [](SandboxPlayer& player) {
    auto& tag = *player.parties[0]->tags[0];
    tag.accessories.Add(New<CommonBoxAccessorySlot>("acc_ring", 2u));
    for (auto& rider : player.riders)
      if (rider->id == tag.rider) rider->level = BeforeTheSecondSlot;
  });
  auto power = [] { return UnitStats::GetTagCombatPower(VeldenManager::SelectedParty()->TagListArray[0]); };
  std::uint32_t before = power();
  EXPECT_EQ(before, UnitStats::GetTagCombatPower(VeldenManager::SelectedParty()->TagListArray[0], false, true));
  Touch("_partyButton");
  Touch("_accessoryEquipmentButtonPage1");
  WaitFor("全て外す");
  Look("accessory_equipment_closed_slot");
  EXPECT_FALSE(IsTouchable("特性の合計"));
  TouchAndConfirm("全て外す");
  EXPECT_THAT(WornBy(1), testing::IsEmpty());
  EXPECT_EQ(power(), before);
  TouchAndConfirm("自動装備");
  EXPECT_THAT(WornBy(1), UnorderedElementsAre("1:acc_ring"));
}

TEST_F(AccessoryEquipmentRoad, AFailedRequestChangesNothingAndAFailedRefreshHidesNothing) {
  OpenEquipment({{"acc_ring", "ember_ring"}});
  BreakCall("box/accessory/set");
  Audio::RequestedSounds().Clear();
  TouchAndConfirm("自動装備");
  CloseError();
  Equip(1, AttackSlot, "acc_ring");
  CloseError();
  EXPECT_TRUE(IsTouchable("決定")) << "the choice stays open";
  EXPECT_FALSE(Audio::RequestedSounds().Contains("SeSystemRequest 115"));

  MendCall("box/accessory/set");
  BreakCall("user/resource");
  Touch("決定");
  CloseError();
  WaitFor("全て外す");
  EXPECT_TRUE(Audio::RequestedSounds().Contains("SeSystemRequest 115"));
  EXPECT_EQ(TextOnTop("_atkText"), "+42");

  MendCall("user/resource");
  LoseAnswerAndCancel("box/accessory/set", [this] { TouchAndConfirm("全て外す"); });
  EXPECT_EQ(TextOnTop("_atkText"), "0") << "only the answer was lost";
  app->stage.Tap(Slot(1, AttackSlot));
  Choose("acc_ring");
  LoseAnswerAndCancel("box/accessory/set", [this] { Touch("決定"); });
  WaitFor("全て外す");
  EXPECT_EQ(TextOnTop("_atkText"), "+42");
  EXPECT_EQ(WrongBelongings(app->server.game), "");
}

TEST_F(AccessoryEquipmentRoad, APageHasRoomForThreeSlotsOfEachCategory) {
  OpenEquipment({});
  std::vector<AccessorySlotsPage::SlotView> slots;
  for (int i = 0; i < 15; ++i)
    slots.push_back({.entry = {}, .category = static_cast<EnumAccessoryCategory>(i % 5), .showsPlus = true});
  GameObject& page = *app->stage.Find("_scrollView/Content").Child(0);
  page.Get<AccessorySlotsPage>()->SetSlots(slots);
  Look("accessory_equipment_crowded");
  for (int i = 0; i < 15; ++i) EXPECT_TRUE(WhyNoTouch(*page.Child(i)->Find("_thumbnail")).IsNull()) << i;
}

class AccessoryPouchRoad : public AccessoryWays {
 protected:
  using enum EnumItemType;
  void StartWithFullPouch(std::uint32_t cloths = 0) {
    StartWith({}, [&](SandboxPlayer& player) {
      player.Give({{ACCESSORY, "red_scarf", 100}, {ACCESSORY_POUCH_EXPANSION, "pouch_cloth", cloths}});
      player.presents.Clear();
      player.SendPresent({{ACCESSORY, "ember_ring"}}, "おくりものです。");
    });
  }
  void TryToReceive() {
    Touch("_presentButton");
    Touch("一括受け取り");
    WaitFor("ポーチを拡張");
  }
  void BuyFirstOffer() {
    Touch("_confirmButton");
    ConfirmOffer();
  }
  void ConfirmOffer() {
    Touch("_btnConfirm");
    WaitUntil([this] { return app->stage.IsShown("_accessoryPouchExpansionInfoText"); });
    Touch("閉じる");
    app->stage.Wait(1);
  }
};

TEST_F(AccessoryPouchRoad, AFullPouchIsEnlargedAndThePresentFits) {
  StartWithFullPouch();
  TryToReceive();
  Look("accessory_pouch_full");
  Touch("ポーチを拡張");
  Look("accessory_pouch_expansion");
  BuyFirstOffer();
  EXPECT_TRUE(IsTextShown("100/110"));
  EXPECT_FALSE(IsTextShown("ポーチを拡張"));
  app->stage.PressBack();
  WaitUntil([] { return OpenList::Names() == ""; });
  app->stage.Step();
  Touch("一括受け取り");
  Touch("閉じる");
  EXPECT_EQ(PlayerOnServer().accessories.Count(), 101);
}

TEST_F(AccessoryPouchRoad, AFullPouchIsEnlargedFromTheShop) {
  StartWithFullPouch();
  Touch("ショップ");
  Touch("期間限定ショップ");
  WaitFor("_confirmButton");
  String open = OpenList::Names();
  auto offers = ShopItemList::Empty();
  ShopCommon::FillItemList(offers, EnumShopCategory::DAILY, ShopCommon::AllShopId);
  auto scarf = *offers.Find([](auto& offer) { return offer->CatalogId == "daily_scarf"; });
  auto buyScarf = [&] {
    using Confirmation = ShopPurchaseConfirmModal;
    Templates::Create<Confirmation>(Confirmation::PREFAB)->Open("以下の商品を購入しますか？", scarf);
    Touch("_btnConfirm");
  };
  buyScarf();
  Touch("ポーチを拡張");
  BuyFirstOffer();
  app->stage.PressBack();
  app->stage.Wait(1.5);
  EXPECT_EQ(OpenList::Names(), open);
  buyScarf();
  WaitUntil([this] { return PlayerOnServer().accessories.Count() == 101; }, 5);
}

TEST_F(AccessoryPouchRoad, AFullPouchLeadsToTheMenuWhichEnlargesItToo) {
  StartWithFullPouch();
  TryToReceive();
  Touch("閉じる");
  WaitFor("一括受け取り");
  OpenDetail(app->stage.Find("_allThumbnail"));
  Look("accessory_detail_of_a_reward");
  EXPECT_FALSE(IsTextShown("保護") || IsTextShown("強化"));
  Touch("閉じる");
  Touch("一括受け取り");
  Touch("装飾品へ");
  WaitFor("_skillChangeButton");
  Touch("_buttonPlus");
  BuyFirstOffer();
  app->stage.PressBack();
  WaitFor("_skillChangeButton");
  app->stage.Step(3);
  EXPECT_TRUE(IsTextShown("100/110"));
}

TEST_F(AccessoryPouchRoad, TooFewOrbsLeadToTheOrbShopAndBackToWhatIsHeldThen) {
  StartWith({}, [](SandboxPlayer& player) {
    sandbox::TakeOrbs(player, {ORB, "1", player.AmountOf(ORB, "1")});
    sandbox::TakeOrbs(player, {ORB, "2", player.AmountOf(ORB, "2") - 49});
  });
  OpenAccessoryMenu("_buttonPlus");
  auto touchOrbOffer = [this] {
    WaitFor("_confirmButton");
    app->stage.Tap(*OnTop("_shopList").FindDeep("content")->Child(1)->FindDeep("_confirmButton"));
  };
  touchOrbOffer();
  WaitFor("いいえ");
  WaitUntil([this] { return IsTextShown("オーブが不足しています。\nオーブを購入しますか？"); }, 5);
  Touch("はい");
  WaitFor("ShopMainModal/_buttonClose");
  Look("accessory_pouch_orb_shop");
  app->server.game.Change([](SandboxPlayer& player) { player.Give({sandbox::Orbs(1)}); });
  app->stage.PressBack();
  app->stage.Wait(1);

  touchOrbOffer();  // with exactly the price
  ConfirmOffer();
  EXPECT_TRUE(IsTextShown("0/110"));
  EXPECT_EQ(PlayerOnServer().AmountOf(ORB, "1") + PlayerOnServer().AmountOf(ORB, "2"), 0u);
}

TEST_F(AccessoryPouchRoad, OffersPastTheirResetAreFetchedAgain) {
  StartWith({});
  OpenAccessoryMenu();
  auto& offer = *ShopCommon::FindOpenShop(EnumShopCategory::ACCESSORY_POUCH_EXPANSION, "pouch")->CatalogsArray[0];
  offer.Stock = 3;
  offer.ResetDate = 1;
  auto expectOffers = [this](const char* stock) {
    WaitFor("_confirmButton");
    EXPECT_TRUE(IsTextShown(stock)) << stock;
    app->stage.PressBack();
    WaitFor("_buttonPlus");
  };

  BreakCall("shop/list");
  Touch("_buttonPlus");
  CloseError();
  expectOffers("あと3個");

  MendCall("shop/list");
  int calls = CountCalls("api/shop/list");
  for (int visit = 0; visit < 2; ++visit) {
    Touch("_buttonPlus");
    expectOffers("あと10個");
  }
  EXPECT_EQ(CountCalls("api/shop/list"), calls + 1);
}

TEST_F(AccessoryPouchRoad, TheLargestPouchSaysSo) {
  StartWithFullPouch(40);
  OpenAccessoryMenu("_buttonPlus");
  Look("accessory_pouch_largest");
  EXPECT_TRUE(
      IsTextShown("装飾品ポーチの拡張上限に達しているため\n拡張することができません。\nポーチの上限は500までです。"));
}

}  // namespace
}  // namespace velden
