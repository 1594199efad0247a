#include "frame/thumbnails/thumbnail_base.h"

#include <gmock/gmock.h>

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "frame/input/long_press.h"

namespace velden {
namespace {

class PlainThumbnail : public ThumbnailBase {
 public:
  int loads = 0, details = 0;
  void Ask() { RequestLoad(); }
  void ShowOrderMark(bool) override {}
  void ShowPassMark(bool) override {}

 protected:
  void BeginLoad() override { StartLoading(Load()); }
  void OpenDetailModal() override { ++details; }
  Task Load() {
    ++loads;
    co_await NextFrame(5);
    OfferOnlyDetails();
    FinishLoading();
  }
};
VELDEN_COMPONENT(PlainThumbnail)

class ThumbnailBaseTest : public testing::Test {
 protected:
  ThumbnailBaseTest() {
    thumbnail = Templates::Create(Templates::Parse("test", R"({
      "components": {
        "Image": {}, "CanvasGroup": {}, "Animator": {"animation": "animations/thumbnail"}, "LongPressButton": {},
        "PlainThumbnail": {
          "_longPressButton": ".", "_selectedObj": "Focus", "_multiTapObj": "Multi",
          "_mainInfoText": "Info/Text"
        }
      },
      "children": {
        "_bg": {"components": {"AtlasImage": {"atlas": "UI/Thumbnail/Atlas"}}},
        "_iconImg": {"components": {"Image": {}}},
        "Focus": {}, "Multi": {}, "Info": {"children": {"Text": {"components": {"TextElement": {}}}}}
      }
    })"),
                                  stage.canvas)
                    ->Get<PlainThumbnail>();
    thumbnail->gameObject().name = "Thumbnail";
  }
  void Load() {
    thumbnail->Ask();
    stage.Step(10);
  }
  Stage stage;
  PlainThumbnail* thumbnail;
};

TEST_F(ThumbnailBaseTest, ALoadThatIsCutOffBeginsAnew) {
  thumbnail->Ask();
  EXPECT_TRUE(thumbnail->IsLoading());
  stage.Step(3);
  thumbnail->gameObject().SetActive(false);
  thumbnail->gameObject().SetActive(true);
  stage.Step(3);
  thumbnail->ResetLoading();
  stage.Step(3);
  EXPECT_FALSE(stage.IsShown("Thumbnail"));
  stage.Step(5);
  EXPECT_TRUE(stage.IsShown("Thumbnail"));
  EXPECT_FALSE(thumbnail->IsLoading());
  EXPECT_EQ(thumbnail->loads, 3);
}

TEST_F(ThumbnailBaseTest, DetailsOpenByAHoldOrATap) {
  struct {
    bool isClose, isClick, isLongPress;
    int byTap, byHold;
  } cases[] = {
      {false, false, true, 0, 1}, {false, true, true, 1, 1}, {false, true, false, 1, 0}, {true, true, true, 0, 0}};
  for (auto& [isClose, isClick, isLongPress, byTap, byHold] : cases) {
    thumbnail->Get<LongPressButton>()->onClickEvent.Clear();
    thumbnail->ClearPressListeners();
    thumbnail->SetHasNoDetails(isClose);
    thumbnail->SetMayOpenByTap(isClick);
    thumbnail->SetMayOpenByHold(isLongPress);
    Load();
    thumbnail->details = 0;
    stage.Tap("Thumbnail");
    EXPECT_EQ(thumbnail->details, byTap);
    thumbnail->details = 0;
    stage.Wait(0.5);
    stage.Hold("Thumbnail", 0.7);  // lifted before the animation has played
    EXPECT_EQ(thumbnail->details, 0);
    stage.Wait(0.5);
    stage.Hold("Thumbnail", 2);
    EXPECT_EQ(thumbnail->details, byHold);
    stage.Wait(0.5);
    EXPECT_TRUE(thumbnail->Get<Animator>()->IsIn("Wait"));
  }
}

TEST_F(ThumbnailBaseTest, APressThatAPauseEndsLeavesItAsLargeAsBefore) {
  for (bool mayOpenByTap : {false, true})
    for (double held : {0.2, 0.8}) {
      thumbnail->SetMayOpenByTap(mayOpenByTap);
      Load();
      stage.Press("Thumbnail");
      stage.Wait(held);
      EXPECT_FALSE(thumbnail->Get<Animator>()->IsIn("Wait"));
      stage.Pause();
      stage.Resume();
      stage.Wait(0.5);
      EXPECT_TRUE(thumbnail->Get<Animator>()->IsIn("Wait")) << held << " s";
    }
}

TEST_F(ThumbnailBaseTest, ItShowsWhatItHas) {
  auto* back = thumbnail->gameObject().Find("_bg")->Get<AtlasImage>();
  for (auto [rarity, sprite] : {std::pair(5, "bg_base_rarity05"), {123, "bg_base_rarity123"}}) {
    thumbnail->SetRarityBg(rarity);
    EXPECT_EQ(back->spriteName(), sprite);
  }
  thumbnail->SetBlankBg();
  EXPECT_EQ(back->spriteName(), "bg_base_blank");
  auto isOn = [&](const char* part) { return thumbnail->gameObject().Find(part)->activeSelf(); };
  for (bool focus : {true, false})
    for (bool multi : {true, false}) {
      thumbnail->SetFocus(focus, multi);
      EXPECT_EQ(isOn("Focus"), focus && !multi);
      EXPECT_EQ(isOn("Multi"), focus && multi);
    }
  thumbnail->SetMainInfo(true, "Lv.50");
  EXPECT_EQ(stage.TextOf("Thumbnail"), "Lv.50");
  thumbnail->SetMainInfo(false, "");
  EXPECT_FALSE(isOn("Info"));
  thumbnail->SetSubInfo(true, "there is none");
  thumbnail->SetRarityIcon(3, "N");
  thumbnail->HideRarityIcon();
}

}  // namespace
}  // namespace velden
