#include "models/timeline/staged_action.h"

#include <gtest/gtest.h>

#include "engine/assets/asset.h"
#include "engine/space/lighting.h"
#include "engine/testing/stage.h"
#include "master/battle/motions.h"
#include "models/character/model_states.h"
#include "models/character/rider_height_fix.h"
#include "models/render/light_manager.h"
#include "models/timeline/data_tracks.h"
#include "models/timeline/staged_action_asset.h"
#include "models/timeline/state_change_track.h"
#include "models/timeline/timeline_effects.h"
#include "models/timeline/timeline_follower.h"
#include "models/timeline/timeline_phase.h"

namespace velden {
namespace {

using Side = PartySide;
using Entry = TimelineDefine::TIMELINE_TYPE;

class StagedActionTest : public testing::Test {
 protected:
  // An action of four seconds with these tracks, and `more` members.
  static Ref<StagedActionAsset> Action(const char* name, const std::string& tracks, const std::string& more = "") {
    Ref<StagedActionAsset> asset;
    ReadAsset(
        {name, "action", name, R"({"motTimelineAsset": {"duration": 4, "tracks": [)" + tracks + "]}" + more + "}"},
        asset);
    return asset;
  }
  static StagedAction& Play(const Ref<StagedActionAsset>& asset, const TimelineCast& cast) {
    StagedAction* info = StagedActions::CreateAction(asset, cast);
    info->Play();
    return *info;
  }
  // The updates of one frame at that time.
  void GoTo(StagedAction& info, double time) {
    info.TimelineOf(Entry::MOTION).timelinePlayer->time = time;
    stage.Step(1, 0);
  }

  Stage stage;
  GameObject &rider = *stage.world.New("pl_001_001"), &monster = *stage.world.New("mo_0001_D");
  GameObject& knee = *rider.NewChild("null")->NewChild("_j015");
  GameObject& head = *monster.NewChild("null")->NewChild("_j004");
};

TEST_F(StagedActionTest, WhoTakesPartAndOnWhichSideDecidesWhatIsBuilt) {
  const char *both = R"({"name": "ライダー"}, {"name": "エネミーカメラ"})", *alone = R"({"name": "プレイヤーカメラ"})";
  const struct {
    const char* tracks;
    Side side;
    std::string built;
  } cases[] = {{both, Side::PLAYER, "tag "},
               {both, Side::ENEMY, "tag camera turned "},
               {both, Side::FRIEND, "tag camera "},
               {alone, Side::PLAYER, "camera "},
               {alone, Side::ENEMY, ""},
               {alone, Side::NONE, ""}};
  for (auto& c : cases) {
    StagedAction* info = StagedActions::CreateAction(Action("tl_gacha", c.tracks),
                                                     {.rider = &rider, .monster = &monster, .side = c.side});
    std::string built = info->TimelineOf(Entry::SOUND_TAG) && info->IsTagAction() ? "tag " : "";
    if (info->cameraObject && info->cameraObject->transform.WorldScale().x == 1) built += "camera ";
    if (monster.transform.rotation.Rotate({0, 0, 1}).z < 0) built += "turned ";
    EXPECT_EQ(built, c.built) << c.tracks;
    EXPECT_FALSE(info->IsActive());
    info->Play();
    stage.Step();
    EXPECT_FALSE(info->IsTagAction());
    info->DestroyTimeline(false);
  }
}

TEST_F(StagedActionTest, AnActionWithoutItsActorOrItsMotionEndsAllTheSame) {
  auto noMotion = New<StagedActionAsset>();
  for (auto& asset :
       {Action("tl_pl_com_one_1001", R"({"name": "ライダー"}, {"name": "プレイヤーカメラ"})"), noMotion}) {
    StagedAction& info = Play(asset, {});
    stage.Step(2);
    EXPECT_TRUE(info.TimelineOf(Entry::MOTION).phase->HasReachedEnd);
  }
  stage.ExpectLog(LogKind::DEBUG, "ERROR!tl_pl_com_one_1001");
}

TEST_F(StagedActionTest, ObjectModelsAndEffectsHangOnBonesAndLeaveNothingBehind) {
  auto asset = Action("tl_pl_com_one_1001", R"({"name": "ライダー"}, {"name": "om003_tr2_jnt15"}, {"name": "om004"},
      {"name": "プレイヤーカメラ"},
      {"name": "エフェクト用タイムライン", "clips": [{"start": 1, "duration": 3, "control": {}}]})",
                      R"(, "efTimelineAsset": {"duration": 3, "tracks": [
        {"name": "Breath", "clips": [{"start": 0.5, "duration": 1, "activation": {}}]}]},
      "plEffectSettingAsset": {"effSetting": [
        {"trackName": "Breath", "effSettingBase": {"id": "4"}, "timelineEffectObjectList": [
          {"effectPrefab": {"children": {"Plain": {}}}}, {"attr": "FIRE", "effectPrefab": {"children": {"Fire": {}}}}]},
        {"isBase": true, "parentType": "OBJECT_MODEL", "omId": 3, "omTrackId": 2, "timelineEffectObjectList": [
          {"effectPrefab": {"children": {"Glint": {}}}}]}]})");
  asset->objectModelList = {Templates::Parse("Props/om_003", R"({"children": {"null": {}}})")};
  StagedAction& info = Play(asset, {.rider = &rider, .monster = &monster, .attribute = EnumSkillAttributeChange::FIRE});
  stage.ExpectLog(LogKind::ERROR, "om_004");
  ASSERT_TRUE(knee.Find("om003_02") && knee.FindDeep("Glint") && head.FindDeep("Fire"));
  for (auto [seconds, isShown] : {std::pair{1.25, false}, {0.5, true}, {1.0, false}}) {
    stage.Step(1, seconds);
    EXPECT_EQ(head.FindDeep("Fire")->activeInHierarchy(), isShown);
  }
  EXPECT_EQ(info.TimelineOf(Entry::EFFECT).timelinePlayer->time, 1.75);

  info.RecreateEffects(EnumSkillAttributeChange::NORMAL, 0);
  info.Play();
  stage.Step(1, 1.75);
  EXPECT_TRUE(!head.FindDeep("Fire") && head.FindDeep("Plain")->activeInHierarchy());
  info.gameObject().Destroy();
  stage.Step();
  EXPECT_EQ(head.ChildCount() + knee.ChildCount(), 0);
}

TEST_F(StagedActionTest, DataTracksFixHeightAndJoints) {
  auto* height = rider.Add<RiderHeightFix>();
  StagedAction& info = Play(Action("tl_pl_001_waza", R"(
      {"name": "ライダー", "clips": [{"duration": 4, "motion": {"bones": {"_j015": {"position": [1, 0, 0]}}}}]},
      {"name": "HeightFix", "clips": [{"duration": 1, "heightFix": {"startRatio": 1, "endRatio": 0.5}},
                                      {"start": 2, "heightFix": {"endRatio": 0.25}}]},
      {"name": "JointFix", "clips": [{"start": 1, "duration": 1, "jointFix": {"EditList": [
        {"RiderHeight": "MALE_L", "JointInfo": [{"JointName": "_j015", "LocalPosition": [9, 0, 0]}]},
        {"RiderHeight": "FEMALE_M", "JointInfo": [{"JointName": "_j015", "LocalPosition": [2, 0, 0]}]}]}}]})"),
                            {.rider = &rider});
  for (auto [time, ratio, x] : {std::tuple{0.5, 0.75f, 1.f}, {1.5, 0.5f, 3.f}, {2.0, 0.25f, 3.f}}) {
    GoTo(info, time);
    EXPECT_EQ(height->FixWeight(), ratio);
    EXPECT_EQ(knee.transform.Position().x, x);
  }
  EXPECT_TRUE(height->fitsHeight && !height->scalesSteps);
  info.Stop();
  EXPECT_TRUE(!height->fitsHeight && height->scalesSteps);
}

TEST_F(StagedActionTest, TheNewestMotionDecidesAboutTheHeight) {
  auto* height = rider.Add<RiderHeightFix>();
  auto play = [&](const char* name, const char* track) -> StagedAction& {
    return Play(Action(name, std::string(R"({"name": "ライダー", "clips": [{"duration": 4, "motion": {}}]})") + track),
                {.rider = &rider});
  };
  constexpr auto HeightFix = R"(, {"name": "HeightFix", "clips": [{"duration": 4, "heightFix": {"startRatio": 1}}]})";
  StagedAction* before = &play("tl_pl_001_waza", HeightFix);
  for (auto [name, track, fixesSteps] : {std::tuple{"tl_pl_002_waza", HeightFix, false}, {"tl_pl_com_btl", "", true}}) {
    StagedAction& next = play(name, track);
    before->gameObject().Destroy();
    stage.Step(2);
    EXPECT_TRUE(height->fitsHeight) << name;
    EXPECT_EQ(height->scalesSteps, fixesSteps) << name;
    before = &next;
  }
}

TEST_F(StagedActionTest, AFadedModelIsOpaqueAgainWhenTheActionStops) {
  auto* fade = monster.Add<ModelFade>();
  fade->Setup({}, {});
  StagedAction& info = Play(Action("tl_mo_0001_waza", R"(
      {"name": "ModelTransparent", "clips": [{"start": 1, "duration": 0.5, "transparent": {}}]})"),
                            {.rider = &rider, .monster = &monster});
  stage.ExpectLog(LogKind::ERROR, "pl_001_001にはModelTransparentが割り当てられていません");
  ModelFade::State opaque = fade->state();
  stage.Wait(1.4);
  EXPECT_EQ(fade->state(), ModelFade::State::FADING_OUT);
  stage.Wait(0.3);
  EXPECT_NE(fade->state(), ModelFade::State::FADING_OUT);
  EXPECT_NE(fade->state(), opaque);
  info.Stop();
  stage.Step();
  EXPECT_TRUE(fade->state() == opaque || fade->state() == ModelFade::State::OPAQUE);

  info.Play();
  stage.Wait(2);
  fade->RequestTransparent("somebody else");
  info.Stop();
  stage.Step();
  EXPECT_EQ(fade->state(), ModelFade::State::TRANSPARENT);
}

TEST_F(StagedActionTest, ACameraOffsetIsAskedForOnceWithTheTimeThatIsLeft) {
  struct Listener : TimelineCameraOffsetListener {
    void ReceiveOffset(Vector3, Vector3, Vector3 end, Vector3, float duration) override {
      heard += Format("{0:F0} in {1:F1}; ", end.x, duration).str();
    }
    std::string heard;
  };
  auto* listener = stage.world.Create<Listener>("Rig");
  auto* player = stage.world.Create<TimelinePlayer>("Win");
  player->SetAsset(TimelineAsset::Parse(R"({"tracks": [{"name": "CameraOffset", "clips": [
      {"start": 0.2, "duration": 0.1, "cameraOffset": {"EndTransOffset": [1, 0, 0]}},
      {"start": 0.4, "duration": 2, "cameraOffset": {"EndTransOffset": [2, 0, 0]}}, {"start": 1, "signal": {}}]}]})"));
  player->gameObject().Add<CameraOffsetFollower>()->Setup(&listener->gameObject());
  stage.Step(4, 0.5);
  EXPECT_EQ(listener->heard, "2 in 1.9; ");
}

TEST_F(StagedActionTest, StatesChangeByTheirClipsAndComeBackWhenTheModelIsHidden) {
  auto* states = monster.Add<ModelStates>();
  states->Init({New<StateChangeAssets>(std::vector<ModelStateAsset>{{"calm"}, {"angry"}, {"wild"}, {"worn"}})});
  states->StateIndex = 0;
  StagedAction& info = Play(Action("tl_mo_0001_btl_0005", R"({"name": "StateChange", "clips": [
      {"stateChange": {"targetType": "MONSTER", "isDesignerSetting": true, "stateName": "angry"}},
      {"start": 1, "stateChange": {"targetType": "MONSTER", "hasMultiStateChangeSequence": true,
        "stateChangeSequenceList": [{"beforeStateName": "calm", "afterStateName": "worn"},
                                    {"beforeStateName": "angry", "afterStateName": "wild"}]}},
      {"start": 2, "stateChange": {"targetType": "MONSTER"}}, {"stateChange": {"targetType": "WEAPON"}}]})"),
                            {.monster = &monster});
  info.Get<StateChangeFollower>()->SetRestoreIndex(TimelineStateChangeAsset::TargetType::MONSTER, 3);
  for (auto [time, state] : {std::pair{0.0, 1}, {1.5, 2}, {2.5, 3}, {0.5, 1}}) {
    GoTo(info, time);
    EXPECT_EQ(states->StateIndex, state) << time;
  }
  info.Get<StateChangeFollower>()->RestoreStates();
  EXPECT_EQ(states->StateIndex, 3);
  states->ChangeState(1);
  info.ForgetFigures();
  info.DestroyTimeline(/*destroysModels=*/true);  // it knows none any more
  stage.Step();
  monster.SetActive(false);
  stage.Step(3);
  EXPECT_EQ(states->StateIndex, 3);
}

TEST_F(StagedActionTest, AFollowerKeepsItsLeadersTime) {
  auto* leader = stage.world.Create<TimelinePlayer>("Leader");
  auto* follower = stage.world.Create<TimelinePlayer>("Follower");
  for (auto* player : {leader, follower}) player->SetAsset(TimelineAsset::Parse(R"({"duration": 4, "tracks": []})"));
  auto* mode = follower->gameObject().Add<TimelineFollower>();
  mode->FollowWithoutDelay(nullptr);
  stage.ExpectLog(LogKind::ERROR, "trackingDirector is null");
  mode->FollowWithoutDelay(leader);
  for (double time : {1.5, 0.25}) {
    leader->time = time;
    stage.Step(1, 0);
    EXPECT_EQ(follower->time, time);
  }
}

TEST_F(StagedActionTest, EffectsOfOneTrackAreCounted) {
  auto on = [](const char* track) { return TimelineEffect{.trackName = track}; };
  TimelineEffects effects{{on("Breath"), on("Claw"), on("Breath")}};
  std::vector<int> indices;
  for (auto& effect : effects.effects) indices.push_back(effects.IndexOnTrack(effect));
  EXPECT_EQ(indices, std::vector({0, 0, 1}));
  EXPECT_TRUE(effects.HasTrack("Claw") && !effects.HasTrack("claw"));
}

TEST_F(StagedActionTest, ItsLightTakesOverFromTheStagesAndGivesTheSceneBack) {
  Ref<LightHandle> sun = LightManager::Instance()->Create(LightSide::PLAYER, LightOrigin::STAGE, Color{0, 0, 0, 1},
                                                          stage.world.New("Stage"));
  StagedAction& info = Play(Action("tl_mo_0001_waza", R"({"name": "プレイヤーカメラ"}, {"clips": [
      {"duration": 1, "light": {"col": "#ff0000"}},
      {"start": 2, "duration": 1, "light": {"fType": "OUT", "col": "#ff0000"}}]})"),
                            {.monster = &monster});
  stage.Step(15, 1 / 30.0);
  EXPECT_NE(Light::For(monster), sun->light.get());
  EXPECT_NEAR(Light::For(monster)->color->r, 0.5, 1e-4);
  stage.Step(90, 1 / 30.0);
  EXPECT_EQ(Light::For(monster), sun->light.get());

  info.Play();
  stage.Step(3);
  info.DestroyTimeline(false);
  stage.Step();
  EXPECT_EQ(Light::For(monster), sun->light.get()) << "also when it is cut off";

  Play(Action("tl_mo_0001_waza", R"({"name": "プレイヤーカメラ"}, {"clips": [
      {"duration": 1, "light": {"col": "#ff0000"}},
      {"start": 3, "duration": 1, "light": {"fType": "OUT", "col": "#ff0000"}}]})"),
       {.monster = &monster});
  stage.Step(300, 1 / 30.0);  // the action holds its last picture
  EXPECT_EQ(Light::For(monster)->color->r, 0);
}

}  // namespace
}  // namespace velden
