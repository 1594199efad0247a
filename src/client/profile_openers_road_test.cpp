// Profiles opened from other features' screens: they cover the opener, and leave it as it was.
#include <gmock/gmock.h>

#include "client/testing/gacha_ways.h"
#include "client/testing/party_ways.h"
#include "client/testing/profile_ways.h"
#include "client/testing/tutorial_ways.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "roster/thumbnails/tavrin_slot_grid.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "storage/assets/model_names.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

template <class Ways>
class ProfileOpenerRoad : public ProfileWays<Ways> {
 protected:
  using Ways::app;

  void Arrive() {
    this->StartAs(SeasonedPlayer);
    this->ArriveAtHome();
  }

  // Opens the thumbnail's profile, does `inside`, looks at the last tab's model, and goes back.
  void Visit(GameObject& thumbnail, const std::string& look, const std::function<void()>& inside = {}) {
    this->Settle();
    auto bars = [] { return std::pair(GameHeader::Instance()->IsShown(), FooterMenu::Instance()->IsShown()); };
    auto before = bars();
    EXPECT_TRUE(WhyNoTouch(thumbnail).IsNull()) << WhyNoTouch(thumbnail).str();
    ASSERT_NO_FATAL_FAILURE(this->HoldUntilOpen(thumbnail));
    EXPECT_FALSE(WhyNoTouch(thumbnail).IsNull());
    if (inside) inside();
    this->TouchInProfile("_tab4Toggle");
    EXPECT_TRUE(this->FindInProfile("_modelView").activeSelf());
    if (!look.empty()) this->Look(look);
    this->LeaveByButton();
    this->ExpectClosed();
    EXPECT_EQ(bars(), before);
    EXPECT_TRUE(WhyNoTouch(thumbnail).IsNull()) << WhyNoTouch(thumbnail).str();
  }
  static GameObject& PressedPartOf(GameObject& cell) { return cell.GetInChildren<ThumbnailBase>().at(0)->gameObject(); }
};

class PartyProfileRoad : public ProfileOpenerRoad<PartyWays> {};

TEST_F(PartyProfileRoad, ThePickersShowWhomTheyList) {
  Arrive();
  OpenPartyEditor();
  ShowParty(4);
  TouchOnTagCard(1, "_emptyButton");
  auto listed = ListedRiders();
  Settle();
  auto& riders = app->stage.Get<ThumbnailGrid>("_riderThumbnailListController");
  Visit(riders.ThumbnailAt(0)->gameObject(), "profile_from_rider_picker", [&] {
    std::string first = CharacterName();
    for (std::size_t page = 1; page <= listed.size(); ++page) {
      TouchInProfile("_rightButton");
      EXPECT_EQ(CharacterName() == first, page == listed.size());
    }
  });

  TouchRider("rider_aoi");
  Touch("PartyRiderList/_okButton");
  TouchTavrinSlot(0);
  auto& slots = app->stage.Get<TavrinSlotGrid>("_tavrinThumbnailMapController");
  Visit(slots.ThumbnailAt(1)->gameObject(), "profile_from_tavrin_picker",
        [&] { EXPECT_EQ(CharacterName(), "シズク"); });
  Touch("PartyTavrinList/_okButton");
  CloseTagFormation();
  WaitForPartyEditor();
}

class GachaProfileRoad : public ProfileOpenerRoad<GachaWays> {};

TEST_F(GachaProfileRoad, AFeaturedRiderIsShownAtHisBest) {
  Arrive();
  OpenGacha();
  TurnToBanner("gacha_kazami");
  Touch("注目ライダー");
  WaitFor("閉じる");
  Settle();
  HoldUntilOpen(app->stage.Find("_blockObject0/Thumbnail"));
  Look("character_pickup");
  for (SkillPanel* skill : SkillPanels()) EXPECT_FALSE(skill->IsLocked);
  TouchInProfile("_tab4Toggle");
  EXPECT_EQ(app->stage.TextOf(FindInProfile("_voiceListNumText")), "1/1");
  Look("character_pickup_voice");
  TouchInProfile("_btnBack");
  ExpectClosed();
  Touch("閉じる");
  WaitForGachaTop();
}

TEST_F(GachaProfileRoad, TheShopsGoodsAreShownAtTheirBestAndUnloaded) {
  Arrive();
  OpenShop();
  OpenShopSection("期間限定ショップ");
  Touch("マンスリー");
  Settle();
  // Without a look: it changes the screen's size, and so the offer in the list's last cell.
  Visit(PressedPartOf(OfferCell("★4ガク")), "", [&] { EXPECT_EQ(CharacterName(), "ガク"); });

  String bundle = ModelNames::GetMonsterModelFolderPath(MasterTavrinCategory::Instance().Get("fubuki")->ResourceId);
  Visit(PressedPartOf(OfferCell("★5フブキのタマゴ")), "profile_from_shop_egg", [&] {
    Look("character_egg_at_best");
    EXPECT_THAT(Texts(), testing::Contains("Lvと熟練度がMAX時の表示になります"));
    ASSERT_FALSE(SkillPanels().empty());
    for (SkillPanel* skill : SkillPanels()) EXPECT_FALSE(skill->IsLocked);
    TouchInProfile("_tab4Toggle");
    EXPECT_TRUE(ResourceLoading::IsBundleLoaded(bundle));
  });
  EXPECT_FALSE(ResourceLoading::IsBundleLoaded(bundle));
  CloseShopSection();
}

class NewcomerProfileRoad : public ProfileOpenerRoad<TutorialWays> {};

TEST_F(NewcomerProfileRoad, ANewRiderIsShownOverTheDrawsResult) {
  StartAt(10600);
  FollowUntil([this] { return IsTouchable("TOPに戻る"); });
  Visit(PressedPartOf(app->stage.Find("_singleCard/_blockThumb")), "profile_from_gacha_result", [&] {
    EXPECT_EQ(CharacterName(), "スズ");
    EXPECT_TRUE(SkillPanels().back()->IsLocked);
  });
  FollowToGuide("to_party");
}

// The prologue's rewards include no rider. If they did, his thumbnail must not need tables that are yet to be
// downloaded.
TEST_F(NewcomerProfileRoad, NoProfileOpensBeforeTheDownload) {
  StartAt(200);
  FollowToGuide("first_rewards");
  auto* rider = Templates::Create<RiderThumbnail>("UI/Thumbnail/Prefab/RiderThumbnail");
  rider->Set("rider_aoi", MasterRiderCategory::Instance().Get("aoi"), {});
  WaitUntil([&] { return !rider->IsLoading(); });
  rider->GetButton()->onLongPressEnd.Invoke();
  app->stage.Step(3);
  EXPECT_FALSE(IsOpen());
}

}  // namespace
}  // namespace velden
