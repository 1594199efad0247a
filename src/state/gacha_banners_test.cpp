#include "state/gacha_banners.h"

#include <gmock/gmock.h>

#include "api/gacha/gacha.h"
#include "api/tutorial/tutorial_steps.h"
#include "master/gacha/gacha_banners.h"
#include "master/testing/fill_table.h"
#include "state/shops_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

struct GachaOption {
  const char* id;
  std::uint32_t price, played = 0;
};

class GachaListTest : public testing::Test, protected Game {
 protected:
  void SetUp() override {
    SetServerTime(50);
    state.tutorialStep = TutorialComplete;
    FillTable<MasterGacha>(
        "Id | Type | Gacha1 | Gacha2 | Gacha3 | Gacha5\n"
        "normal | 1 | once | any | なし | 無し\n"
        "late | 1 | なし | なし | any | 無し\n"
        "step | 2 | s1 | s2 | s3 | \n"
        "retry | 3 | twice | なし | なし | ");
    FillTable<MasterGachaParamNormal>("Id | LimitNum\nonce | 1\nany | 0");
    FillTable<MasterGachaParamStep>("Id\ns1\ns2\ns3");
    FillTable<MasterGachaParamRetry>("Id | LimitNum\ntwice | 2");
  }
  static Ref<CommonGachaInfo> Banner(const char* id, std::vector<GachaOption> options, std::uint64_t start = 0,
                                     std::uint64_t end = 100) {
    std::vector<Ref<CommonGachaOption>> params;
    for (auto& o : options) params.push_back(New<CommonGachaOption>(o.id, o.price, false, o.played));
    return New<CommonGachaInfo>(id, 1u, 0u, Array<Ref<CommonGachaOption>>(params), start, end);
  }
  int Count() const { return state.shops->gachaBanners.Count(); }
};

TEST_F(GachaListTest, FindsAFreeDraw) {
  struct Case {
    const char *what, *id;
    std::vector<GachaOption> options;
    bool isFree;
  };
  for (auto& c : std::vector<Case>{
           {"the first is used up, the second has no limit", "normal", {{"once", 0, 1}, {"any", 0, 9}}, true},
           {"both cost something", "normal", {{"once", 5}, {"any", 5}}, false},
           {"nothing to draw", "normal", {}, false},
           {"an option of the third column comes first", "late", {{"any", 0}, {"once", 5}}, true},
           {"an option that no column names", "late", {{"once", 0}, {"any", 5}}, false},
           {"used up", "normal", {{"once", 0, 1}}, false},
           {"the third step is free", "step", {{"s3", 0}}, true},
           {"only the first offer is the step", "step", {{"s2", 5}, {"s3", 0}}, false},
           {"drawn again once", "retry", {{"twice", 0, 1}}, true},
           {"drawn again twice", "retry", {{"twice", 0, 2}}, false},
           {"no such banner", "gone", {{"once", 0}}, false},
       }) {
    GachaBanners::ReplaceBanners({Banner(c.id, c.options)});
    EXPECT_EQ(state.shops->freeDrawsEndAt > 0, c.isFree) << c.what;
  }
}

TEST_F(GachaListTest, FollowsWhatIsInForce) {
  GachaBanners::ReplaceBanners(
      {Banner("normal", {{"any", 5}}, 50), Banner("step", {{"s1", 5}}, 0, 50), Banner("retry", {{"twice", 5}})});
  ASSERT_EQ(Count(), 1);
  EXPECT_EQ(state.shops->gachaBanners[0]->MasterGachaId, "retry");

  GachaBanners::UpdateBanner(nullptr);
  GachaBanners::UpdateBanner(Banner("normal", {{"any", 0}}));
  EXPECT_EQ(Count(), 1) << "a banner that was not listed stays away";
  state.tutorialStep = 5;
  GachaBanners::UpdateBanner(Banner("retry", {{"twice", 0}}, 50));
  EXPECT_EQ(state.shops->freeDrawsEndAt, 0u) << "the badge waits for the end of the tutorial";
  state.tutorialStep = TutorialComplete;
  GachaBanners::UpdateBanner(Banner("retry", {{"twice", 0}}, 50));
  EXPECT_EQ(state.shops->freeDrawsEndAt, 100u);
  GachaBanners::UpdateBanner(Banner("retry", {}));
  EXPECT_EQ(Count(), 0);
  EXPECT_EQ(state.shops->freeDrawsEndAt, 0u);
}

}  // namespace
}  // namespace velden
