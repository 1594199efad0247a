#include "frame/screens/ui_utility.h"

#include <gmock/gmock.h>

#include "api/box/riders.h"
#include "api/shared/stats.h"
#include "basics/utility.h"
#include "engine/motion/camera.h"
#include "engine/testing/fake_server.h"
#include "frame/testing/game_stage.h"
#include "frame/unused/model_view_controls.h"
#include "master/battle/active_skills.h"
#include "master/battle/enemy_actions.h"
#include "master/enums/characters.h"
#include "master/ranking/combat_power.h"
#include "master/riders/rider_growth.h"
#include "master/riders/rider_skill_trees.h"
#include "master/riders/rider_trust.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrin_growth.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrin_true_limit_break.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "net/connection.h"
#include "net/home_transitions.h"
#include "net/log_request.h"
#include "state/roster/roster.h"
#include "state/roster/unowned_units.h"
#include "state/sort_types.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::ElementsAre;

class UiUtilityTest : public testing::Test {
 protected:
  GameStage stage;
  VeldenState& state = *VeldenManager::state;
};

TEST_F(UiUtilityTest, RemainingTimeIsShownInItsLargestUnit) {
  constexpr std::uint64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Now = 1'700'000'000;
  Utility::SetServerTime(Now);
  for (auto [left, text] : {std::pair(std::uint64_t{59}, "1分"),
                            {Hour - 1, "59分"},
                            {Hour, "1時間"},
                            {Day - 1, "23時間"},
                            {Day, "1日"},
                            {100 * Day - 1, "99日"},
                            {100 * Day, ""}})
    EXPECT_EQ(Utility::RemainingTimeText(Now + left), text) << left;
  EXPECT_EQ(Utility::RemainingTimeText(Now - Day), "0分");
  EXPECT_EQ(Utility::RemainingTimeText(0), "");
  EXPECT_EQ(Utility::RemainingTimeText(~0ull), "") << "never";
}

TEST_F(UiUtilityTest, CountsAreCutWhereTheyWouldNotFit) {
  EXPECT_EQ(UiUtility::StaminaText(1000, 100), "<color=raised>999+</color>");
  EXPECT_EQ(UiUtility::StaminaText(100, 100), "100");
  EXPECT_EQ(UiUtility::StaminaText(120), "120");
  EXPECT_EQ(UiUtility::StaminaText(-361), "不足 361");
  EXPECT_EQ(UiUtility::OrbText(999998), "999998");
  EXPECT_EQ(UiUtility::OrbText(1000000), "999999");
}

TEST_F(UiUtilityTest, FilterKeysNameTheirValues) {
  std::vector<int> roles, attributes;
  for (auto& filter : UiUtility::RoleFilters()) roles.push_back(static_cast<int>(UiUtility::RoleOfFilter(filter->Key)));
  for (auto& filter : UiUtility::AttributeFilters())
    attributes.push_back(static_cast<int>(UiUtility::AttributeOfFilter(filter->Key)));
  EXPECT_THAT(roles, ElementsAre(1, 2, 3, 4));
  EXPECT_THAT(attributes, ElementsAre(1, 2, 3, 4, 5, 6));
  EXPECT_EQ(UiUtility::AttributeOfFilter("タイプ・攻撃"), EnumAttribute::NONE);
}

TEST_F(UiUtilityTest, RidersAreShownWithoutBeingOwned) {
  FillTable<MasterRider>(
      "Id | MasterRiderCategoryId | MasterRiderRarityId | MasterRiderLevelEffectId | MasterRiderActiveSkillTreeId | "
      "MasterRiderLimitBreakId\naoi_5 | aoi | 5 | curve | tree | stars");
  FillTable<MasterRiderCategory>("Id | TrustId\naoi | trust");
  FillTable<MasterCombatPower>("ParameterTypeId | Coef\n6 | 0\n1 | 10000\n2 | 0\n3 | 0\n4 | 0");
  FillTable<MasterRiderLimitBreak>("LimitBreakId | MaxLv\nstars | 40\nstars | 60");
  FillTable<MasterRiderLevelEffect>("Id | Level | Attack\ncurve | 1 | 100\ncurve | 60 | 1000");
  FillTable<MasterRiderTrust>("Id | TrustLevel | Attack\ntrust | 1 | 1\ntrust | 2 | 10\ntrust | 3 | 20");
  FillTable<MasterRiderPotentialTable>("Level | Attack\n1 | 0\n2 | 300\n3 | 500");
  FillTable<MasterRiderActiveSkillTree>(
      "Id | TreeNo | MasterRiderActiveSkillActionId | LearnLevel\ntree | 1 | slash | 1\ntree | 2 | storm | 99");
  Ref<RiderInfo> grown = CreateRiderInfo("aoi_5");
  EXPECT_EQ(grown->Level, 60u);
  EXPECT_EQ(grown->Param->Attack, 1000u + 31 + 500);
  EXPECT_EQ(grown->CombatPower->RiderCombatPower, 1531u);
  EXPECT_EQ(grown->LearnedActiveSkillsList.Count(), 2);
  Ref<RiderInfo> beginner = CreateRiderInfo("aoi_5", /*isFullyGrown=*/false);
  EXPECT_EQ(beginner->Param->Attack, 101u);
  EXPECT_EQ(beginner->MaxLevel, 60u);
  EXPECT_EQ(beginner->LearnedActiveSkillsList.Count(), 1);
  EXPECT_FALSE(CreateRiderInfo("nobody"));
}

TEST_F(UiUtilityTest, ATavrinIsShownAtItsVeryBest) {
  FillTable<MasterTavrin>(
      "Id | MasterTavrinCategoryId | MasterTavrinRarityId | MasterTavrinLevelEffectId | MasterTavrinLimitBreakId\n"
      "homura_5 | homura | 5 | curve | stars");
  FillTable<MasterTavrinCategory>(
      "Id | MasterTavrinProficiencyId | MasterTavrinProficiencyLimitBreakId\nhomura | p | break");
  FillTable<MasterTavrinLimitBreak>("LimitBreakId | MaxLv\nstars | 60");
  FillTable<MasterTavrinTrueLimitBreakInfo>(
      "MasterTavrinId | MasterTavrinTrueLimitBreakConditionId | Start | MasterTavrinTrueLimitBreakUpperConditionId | "
      "UpperStart\nhomura_5 | first | 100 | upper | 200");
  FillTable<MasterTavrinTrueLimitBreakCondition>("Id | LimitLv\nfirst | 70\nfirst | 80\nupper | 99");
  FillTable<MasterTavrinLevelEffect>("Id | Level | Speed\ncurve | 1 | 10\ncurve | 99 | 108");
  FillTable<MasterTavrinProficiencyLimitBreak>("Id | MaxLv\nbreak | 4\nbreak | 3");
  FillTable<MasterTavrinProficiency>("Id | Level | Speed\np | 4 | 1000");
  for (auto [now, level] : {std::pair(99u, 60u), {100u, 80u}, {200u, 99u}}) {
    Utility::SetServerTime(now);
    auto tavrin = CreateTavrinInfo("homura_5");
    EXPECT_EQ(tavrin->Level, level);
    EXPECT_EQ(tavrin->Param->Speed, level + 9 + 1000);
  }
  EXPECT_EQ(CreateTavrinInfo("homura_5", false)->Param->Speed, 10u);
}

TEST_F(UiUtilityTest, AGuestWorldBringsItsOwnQuestSound) {
  UiUtility::PlayQuestStartSe();
  stage.world.Create<SoundPlayer>("SeSystemRequestCollabo");
  UiUtility::PlayQuestStartSe();
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("SeSystemRequest 107", "SeSystemRequestCollabo 1"));
}

TEST_F(UiUtilityTest, OnlyTheHomeScreenLogsItsBanners) {
  FakeServer server;
  Connection::state->apiHost = server.Url();
  std::vector<std::string> banners;
  server.On("kpi/home_banner", [&](const FakeCall& call) {
    banners.push_back(Decode<InputKpiHomeBanner>(call.body)->HomeBannerId.str());
    return FakeAnswer{};
  });
  UiUtility::LogBannerClick("spring");
  stage.WaitUntil([&] { return !banners.empty(); });
  stage.world.LoadScene("Shop");
  stage.Step();
  UiUtility::LogBannerClick("summer");
  UiUtility::LogWayFromHome(WayFromHome::SHOP);
  stage.Wait(0.5);
  EXPECT_THAT(banners, ElementsAre("spring"));
  EXPECT_EQ(server.calls.size(), 1u);
}

TEST_F(UiUtilityTest, TheViewOfAModelTurnsAndMovesWhileItsTasksRun) {
  GameObject* rig = stage.world.New("Rig");
  GameObject* camera = rig->NewChild("Main Camera");
  camera->Add<Camera>();
  auto* view = stage.world.Create<ModelViewControls>("View");
  stage.Step();
  auto run = [&](Task task) {
    stage.world.deltaTime = 0;
    view->StartTask(std::move(task));
  };
  run(view->Rotate(ModelViewControls::ROTATE_DIRECTION_TYPE::LEFT));
  run(view->Move(ModelViewControls::MOVE_DIRECTION_TYPE::ZOOM_UP));
  stage.Wait(1);
  EXPECT_NEAR(rig->transform.rotation.ToEuler().y, 90, 0.1);
  EXPECT_NEAR(camera->transform.Position().z, 2, 0.001);
  view->StopMoving();
  run(view->Move(ModelViewControls::MOVE_DIRECTION_TYPE::UP));
  stage.Wait(0.5);
  EXPECT_NEAR(rig->transform.rotation.ToEuler().y, 90, 0.1);
  EXPECT_NEAR(rig->transform.Position().y, 1, 0.001);
  EXPECT_NEAR(camera->transform.Position().z, 2, 0.001);
}

}  // namespace
}  // namespace velden
