// A player watches a draw's presentation, taps through it or skips it, and sees the pick-up riders introduced.
#include <gmock/gmock.h>

#include "api/gacha/gacha.h"
#include "client/testing/gacha_ways.h"
#include "client/testing/sound_watch.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/staging/presentation.h"
#include "economy/gacha/top/gacha_screen.h"
#include "engine/objects/templates.h"
#include "master/battle/motions.h"
#include "master/gacha/gacha_banners.h"
#include "master/gacha/gacha_effects.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "models/timeline/rider_motion_player.h"
#include "sound/audio_access.h"
#include "storage/assets/resource_loading.h"
#include "storage/assets/resource_manager.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;

class GachaStagingRoad : public GachaWays {
 protected:
  struct Drawn {
    const char* rider;
    bool isNew = false;
  };

  // Draws, but presents these riders instead of the servers', with this pattern of the opening.
  void Present(const std::vector<Drawn>& riders, int pattern) {
    Draw(pattern);
    PresentInstead(riders);
  }
  void Draw(int pattern) {
    FillTable<MasterGachaEffectProb>(Format("Id | ScoreMax | Effect{0}\nall | 1000 | 10000", pattern).str());
    TouchDrawButton(0);
    Touch("ガチャを引く");
    WaitForScene("GachaPerformance");
  }
  void PresentInstead(const std::vector<Drawn>& riders) {
    auto results = Gacha().GachaResultList;
    CommonGachaDrawnItem result = *results[0];
    results.Clear();
    for (const Drawn& drawn : riders) {
      result.ItemId = drawn.rider;
      result.IsNew = drawn.isNew;
      results.Add(New<CommonGachaDrawnItem>(result));
    }
    WaitFor("_skipAllButton");
    app->stage.Step(2);
  }
  void TapScreen() { app->stage.Tap("_skipCollision"); }

  // Notes what is shown, in order. Gives true when the presentation has ended.
  bool Watch() {
    if (!app->stage.world.FindOne<GachaPresentation>()) return true;
    auto note = [this](const std::string& what) {
      if (seen.empty() || seen.back() != what) seen.push_back(what);
    };
    for (const char* part : {"_dish0", "_dish1", "_dish2", "_kanpai0", "_kanpai1", "_kanpai2"})
      if (IsOn(part)) note(part);
    if (IsOn("Sun") && !IsOn("Circle")) note("premium");
    if (IsOn("TimelineCamera") && !IsOn("Plate") && !IsOn("Circle")) note("showcase");
    if (IsOn("Plate")) note(app->stage.Get<TextElement>("Plate").text->str());
    return false;
  }
  bool IsOn(const char* name) const {
    return std::ranges::any_of(app->stage.world.roots(), [name](auto& root) { return IsOnBelow(*root, name); });
  }
  static bool IsOnBelow(const GameObject& object, const char* name) {
    auto isOnBelow = [name](auto& child) { return IsOnBelow(*child, name); };
    return object.activeSelf() && (object.name == name || std::ranges::any_of(object.children(), isOnBelow));
  }
  int Figures() const { return static_cast<int>(Models().size()); }
  std::vector<RiderMotionPlayer*> Models() const {
    return app->stage.world.FindAll<RiderMotionPlayer>(/*inactiveToo=*/true);
  }
  static GachaCommon& Gacha() { return *GachaCommon::FindOrCreate(); }
  static int CountRequestsOf(const char* request) {
    int times = 0;
    for (const String& asked : Audio::RequestedSounds()) times += asked == request;
    return times;
  }
  static GachaRiderIntroduction& Intro() { return *Gacha().TopScreen->riderIntroduction; }

  std::vector<std::string> seen;
};

TEST_F(GachaStagingRoad, EveryRiderEntersInTurnAndOnlyANewOneOfFiveStarsShowsASkill) {
  StartAtBanner("gacha_travel");
  Present({{"rider_aoi"}, {"rider_suzu", true}, {"rider_mio", true}, {"rider_kuro"}}, 9);
  EXPECT_EQ(Figures(), 5);
  EXPECT_FALSE(IsOn("GachaScreenShotBg"));
  app->stage.Wait(8);
  Look("draw_bell");
  EXPECT_TRUE(IsOn("_tap2")) << "the bell waits for its tap";

  TapScreen();
  Film("draw_a_opening", [&] { return Watch() || IsOn("_kanpai0"); });
  Film("draw_b_riders", [&] { return Watch() || IsOn("_kanpai2"); });
  EXPECT_EQ(Figures(), 3) << "those who have been shown are gone";
  EXPECT_EQ(Gacha().WatchedPresentation.EffectPatternId, 9u);
  Film("draw_c_five_stars", [&] { return Watch() || seen.back() == "クロ"; });
  EXPECT_EQ(CountRequestsOf("GachaVoiceObject 501"), 1);
  EXPECT_EQ(Gacha().WatchedPresentation.SkipType, PresentationLog::TYPE_NONE);
  EXPECT_FALSE(IsOn("Spotlight"));
  Film("draw_d_last", [&] { return Watch(); });
  EXPECT_THAT(seen, ElementsAre("_dish2", "premium", "_kanpai0", "アオイ", "_kanpai1", "スズ", "_kanpai2", "showcase",
                                "ミオ", "_kanpai2", "クロ"));
  WaitForScene("GachaResult");
  EXPECT_EQ(Figures(), 0);
}

TEST_F(GachaStagingRoad, TapsHurryEveryStepAndLeaveNoRiderOut) {
  StartAtBanner("gacha_travel");
  Present({{"rider_kuro", true}, {"rider_ren"}, {"rider_gaku"}}, 9);
  double seconds = 0;
  for (; !Watch() && seconds < 30; seconds += 2.0 / 60) {
    EXPECT_FALSE(IsOn("Spotlight") && IsOn("Plate")) << "a skipped showcase takes its light along";
    IsTouchable("_skipCollision") ? TapScreen() : app->stage.Step(2);
  }
  EXPECT_LT(seconds, 4);
  EXPECT_THAT(seen, IsSupersetOf({"クロ", "レン", "ガク"}));
  EXPECT_EQ(Gacha().WatchedPresentation.SkipType, PresentationLog::TYPE_SKIP);
}

TEST_F(GachaStagingRoad, AShowcaseOutlastsUnevenFramesAndATapEndsTheFanfare) {
  StartAtBanner("gacha_travel");
  Present({{"rider_kuro", true}}, 2);
  TapScreen();
  Film("draw_e_raised", [&] { return Watch() || IsOn("TimelineCamera"); });
  double seconds = 0;
  for (int frame = 0; !IsOn("Plate") && seconds < 10; ++frame) {
    double length = frame % 2 ? 0.05 : 0.01;
    app->stage.Step(1, length);
    seconds += length;
  }
  EXPECT_NEAR(seconds, 2, 0.3);

  app->stage.Wait(3.2);
  Look("draw_card");
  EXPECT_TRUE(IsOn("Plate"));
  TapScreen();
  WaitUntil([&] { return Watch(); }, 0.8);
}

TEST_F(GachaStagingRoad, SkippingAllIsLoggedAfterTapsToo) {
  StartAtBanner("gacha_travel");
  Present({{"rider_aoi"}}, 1);
  TapScreen();
  app->stage.Step(5);
  TapScreen();
  app->stage.Step(2);
  EXPECT_EQ(Gacha().WatchedPresentation.SkipType, PresentationLog::TYPE_SKIP);
  Film("draw_f_plain", [&] { return IsOn("_kanpai0"); });
  Touch("_skipAllButton");
  EXPECT_EQ(Gacha().WatchedPresentation.SkipType, PresentationLog::TYPE_ALL_SKIP);
  WaitForScene("GachaResult");
  CloseResultPopups();
}

TEST_F(GachaStagingRoad, ASkippedRiderDoesNotSpeakOnOverTheResult) {
  StartAtBanner("gacha_travel");
  SoundWatch watch;
  Present({{"rider_mio"}}, 2);
  TapScreen();
  WaitUntil([] { return CountRequestsOf("GachaVoiceObject 501") > 0; });
  Touch("_skipAllButton");
  WaitForScene("GachaResult");
  app->stage.Wait(1.6);
  EXPECT_THAT(watch.Faults(), testing::IsEmpty());
}

TEST_F(GachaStagingRoad, ALaterEditionIsShownInHerOwnDress) {
  StartAtBanner("gacha_travel");
  Present({{"rider_aoi_5", true}}, 1);
  TapScreen();
  WaitUntil([&] { return Watch(); }, 30);  // a picture that is missing would be logged
  EXPECT_THAT(seen, Contains("暁のアオイ"));
  WaitUntil([&] { return app->stage.IsShown("★5 暁のアオイ"); });
  EXPECT_THAT(app->stage.Get<AtlasImage>("_rarestImage").sprite->name.str(), HasSubstr("pl_001_002"));
}

TEST_F(GachaStagingRoad, ARiderWithoutModelPicturesOrVoiceHoldsNothingUp) {
  StartAtBanner("gacha_travel");
  SetRowText(MasterRider::Instance().Get("rider_mio")->ResourceId, "099_009");
  Present({{"rider_mio", true}, {"rider_aoi"}}, 1);
  app->stage.ExpectLog(LogKind::ERROR, "カットインイメージ読み込み失敗");
  Models().front()->gameObject().Destroy();
  TapScreen();
  WaitUntil([&] { return Watch(); }, 30);
  app->stage.ExpectLog(LogKind::ERROR, "SND_PLVO_GACHA_PL099_009 : ボイス定義がありません");
  EXPECT_THAT(seen, IsSupersetOf({"ミオ", "アオイ"}));
}

TEST_F(GachaStagingRoad, APresentationThatCannotBeLoadedLeadsToTheResult) {
  StartAtBanner("gacha_travel");
  Draw(1);
  WaitUntil([this] { return IsOn("GachaVoiceObject"); });
  app->stage.Find("GachaVoiceObject").Destroy();
  WaitForScene("GachaResult");
  CloseResultPopups();
}

TEST_F(GachaStagingRoad, AResultThatCannotBeShownCanBeLeft) {
  StartAtBanner("gacha_travel");
  Present({{"rider_aoi"}, {"unknown"}}, 1);
  Touch("_skipAllButton");
  expectsMasterError = true;
  WaitForScene("GachaResult");
  CloseResultPopups();
  app->stage.ExpectLog(LogKind::EXCEPTION, "a missing object was used");
  app->stage.PressBack();
  WaitForScene("Gacha");
}

TEST_F(GachaStagingRoad, ARiderWhoseSkillHasNoMotionGetsACardAndNoShowcase) {
  StartAtBanner("gacha_travel");
  Draw(1);
  FillTable<MasterBattleRiderMotion>("Id\nof_another_skill");
  expectsMasterError = true;
  PresentInstead({{"rider_mio", true}, {"rider_aoi"}});
  TapScreen();
  WaitUntil([&] { return Watch(); }, 30);
  EXPECT_THAT(seen, ElementsAre("_dish0", "_kanpai2", "ミオ", "_kanpai0", "アオイ"));
}

TEST_F(GachaStagingRoad, ARiderWhoseModelLoadsAsNothingGetsACardAndNoShowcase) {
  StartAtBanner("gacha_travel");
  Draw(1);
  // A model's file without its settings gives no object.
  auto resource = MasterRiderResource::Instance().Get(MasterRider::Instance().Get("rider_mio")->MasterRiderResourceId);
  SetRowText(resource->ResourceId, "099_009");
  String path = "Rider/pl_099_009/Model/pl_099_009";
  Dictionary<String, Asset> cache = ResourceManager::Instance()->ObjectCache();
  cache.Add(ResourceLoading::GetBundleName(path).ToLower() + "@" + ResourceLoading::GetAssetName(path),
            New<TemplateFile>(Templates::Parse(path, "{}")));

  PresentInstead({{"rider_mio", true}, {"rider_aoi"}});
  app->stage.ExpectLog(LogKind::ERROR, "RiderMotionManager == null");
  EXPECT_EQ(Figures(), 1);
  TapScreen();
  WaitUntil([&] { return Watch(); }, 30);
  EXPECT_THAT(seen, ElementsAre("_dish0", "_kanpai2", "ミオ", "_kanpai0", "アオイ"));
}

TEST_F(GachaStagingRoad, TheBannerIntroducesItsRidersAndATapMovesOn) {
  StartAtBanner("gacha_kazami");
  app->stage.Wait(9);
  EXPECT_FALSE(IsOn("Film"));
  WaitUntil([&] { return IsOn("Film"); }, 3);
  Film("draw_g_introduction", [&] { return Intro().ShownRiderIndex() == 1; });
  app->stage.Wait(1.5);
  Look("gacha_introduction");
  EXPECT_EQ(Gacha().IntroducedRiderId(), "rider_hina");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"ヒナ", "夜空も震える大玉一発！", "雷", "攻撃"}));

  Touch("_mainBannerScrollView/gacha_kazami");
  app->stage.Step(2);
  EXPECT_EQ(Gacha().IntroducedRiderId(), "rider_mio");
  WaitUntil([&] { return Intro().HasShownAll(); }, 8);
  app->stage.Step(2);
  EXPECT_FALSE(IsOn("Film"));
  EXPECT_FALSE(IsOn("TimelineCamera"));
  EXPECT_EQ(Intro().ShownRiderIndex(), 0);
}

TEST_F(GachaStagingRoad, ABannerWithoutPickUpsIntroducesNobody) {
  StartAtBanner("gacha_kazami");
  WaitUntil([&] { return Figures() > 0; });
  auto row = MasterGacha::Instance().Get("gacha_hoshimi");
  for (String* rider : {&row->PickupRider1, &row->PickupRider2, &row->HotRider1, &row->HotRider2, &row->HotRider3})
    SetRowText(*rider, "なし");
  TurnToBanner("gacha_hoshimi");
  app->stage.Wait(11);
  Touch("_mainBannerScrollView/gacha_hoshimi");
  app->stage.Wait(1);
  EXPECT_FALSE(IsOn("Film"));
  EXPECT_EQ(Figures(), 0) << "those of the banner before are gone";
}

}  // namespace
}  // namespace velden
