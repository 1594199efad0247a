#include "models/character/model_fade.h"

#include <gmock/gmock.h>

#include "engine/objects/templates.h"
#include "engine/space/mesh_renderer.h"
#include "engine/testing/near.h"
#include "engine/testing/stage.h"
#include "models/character/blob_shadow.h"
#include "models/timeline/data_tracks.h"

namespace velden {
namespace {

class ModelTransparentTest : public testing::Test {
 protected:
  ModelTransparentTest() {
    fader.Setup({}, {&body, &hair, &AddMesh("lidon"), &AddMesh("Shadow")});
    stage.Step();
  }
  MeshRenderer& AddMesh(const char* name) {
    MeshRenderer& mesh = MeshRenderer::Create("Cube", model, "velden/NewToonShader");
    mesh.gameObject().name = name;
    return mesh;
  }
  float Alpha() const { return body.SharedMaterial()->GetColor("_FinalBaseColor").a; }
  int QueueOf(const char* name) const { return model.Find(name)->Get<MeshRenderer>()->SharedMaterial()->renderQueue; }

  Stage stage;
  GameObject& model = *stage.world.New("Model");
  MeshRenderer &body = AddMesh("body"), &hair = AddMesh("pl_hr");
  ModelFade& fader = *model.Add<ModelFade>();
};

TEST_F(ModelTransparentTest, ReturnsWhenTheLastRequesterHasWithdrawn) {
  fader.RequestTransparent("A");
  stage.Step(1, 0.1);
  fader.RequestTransparent("A");
  stage.Step(1, 0.05);
  EXPECT_NEAR(Alpha(), 0.25f, 1e-4f) << "the same name doesn't begin anew";
  fader.RequestTransparent("B");
  fader.Withdraw("A");
  fader.Withdraw("nobody");
  stage.Wait(1);
  EXPECT_FALSE(body.enabled());

  fader.Withdraw("B");
  stage.Wait(1);
  EXPECT_TRUE(body.enabled());
  EXPECT_EQ(QueueOf("body"), RenderQueue::Opaque);
}

TEST_F(ModelTransparentTest, AFadeGoesOnFromWhereItIsWhoeverAsksMeanwhile) {
  fader.RequestTransparent("A");
  stage.Step(1, 0.1);
  fader.RequestTransparent("B");
  stage.Step(1, 0.05);
  EXPECT_NEAR(Alpha(), 0.25f, 1e-4f) << "a second requester doesn't begin anew";
  fader.Withdraw("A");
  fader.Withdraw("B");
  stage.Step(1, 0.1);
  EXPECT_NEAR(Alpha(), 0.625f, 1e-4f) << "halfway from a quarter to 1";
  fader.RequestTransparent("C");
  stage.Step(1, 0.1);
  EXPECT_NEAR(Alpha(), 0.3125f, 1e-4f);
}

TEST_F(ModelTransparentTest, AFadeThatWasHiddenIsOver) {
  fader.RequestTransparent("A");
  model.SetActive(false);
  stage.Wait(1);
  model.SetActive(true);
  stage.Step(1, 0.01);
  EXPECT_FALSE(body.enabled());
}

TEST_F(ModelTransparentTest, EveryCurveEndsAlsoWhenAFrameOvershoots) {
  const std::tuple<FadeCurve, float, float> halfways[] = {{FadeCurve::STRAIGHT, 0.5f, 0.5f},
                                                          {FadeCurve::SIN_CURVE, 0.7071f, 0.7071f},
                                                          {FadeCurve::QUADRATIC_UP, 0.75f, 0.75f},
                                                          {FadeCurve::QUADRATIC_DOWN, 0.25f, 0.25f},
                                                          {FadeCurve{7}, 0.25f, 0.25f}};
  for (auto [mode, out, in] : halfways) {
    fader.SetLerpMode(mode);
    fader.RequestTransparent("A");
    stage.Step(1, 0.1);
    EXPECT_NEAR(Alpha(), out, 1e-3f);
    stage.Step(9, 0.17);
    EXPECT_EQ(Alpha(), 0);
    fader.Withdraw("A");
    stage.Step(1, 0.1);
    EXPECT_NEAR(Alpha(), in, 1e-3f);
    stage.Step(9, 0.17);
    EXPECT_EQ(Alpha(), 1);
    EXPECT_EQ(fader.state(), ModelFade::State::OPAQUE);
  }
}

TEST_F(ModelTransparentTest, ATimelinesFadeLeavesLaterOnesAsTheyWere) {
  auto& track = *model.Add<TransparencyFollower>();
  track.Setup({&model});
  TransparencyClip clip;
  clip.endTime = 4;
  clip.state = FollowedClip::State::START;
  clip.RenderQueue = 3100;
  clip.LerpMode = FadeCurve::QUADRATIC_DOWN;
  track.FollowClip(clip, 0);
  stage.Step(1, 2);
  EXPECT_NEAR(Alpha(), 0.25f, 1e-4f);

  track.SetEnabled(false);
  fader.RequestTransparent("A");
  stage.Step(1, 0.1);
  EXPECT_NEAR(Alpha(), 0.5f, 1e-4f);
  EXPECT_EQ(QueueOf("body"), ModelFade::BaseRenderQueue);
}

TEST_F(ModelTransparentTest, DepthCopiesComeFirstAndSpareLidsAndShadow) {
  fader.SetAlpha(0.5f);
  fader.SetInsideHidden(true);
  fader.SetInsideHidden(true);
  EXPECT_EQ(model.ChildCount(), 6);
  EXPECT_THAT((std::array{QueueOf("body"), QueueOf("pl_hr"), QueueOf("body_zPre"), QueueOf("pl_hr_zPre")}),
              testing::ElementsAre(2950, 2949, 2930, 2929));
  EXPECT_TRUE(fader.Contains({0.4f, 0, 0}));
  EXPECT_FALSE(fader.Contains({0.6f, 0, 0}));

  fader.SetInsideHidden(false);
  hair.gameObject().Destroy();
  stage.Step();
  fader.ShowAtOnce();
  EXPECT_EQ(model.ChildCount(), 3);
  EXPECT_EQ(Alpha(), 1);
}

TEST(BlobShadow, LiesUnderItsBoneAndHidesByHeight) {
  Stage stage;
  GameObject& model = *stage.world.New("Model");
  GameObject& bone = *model.NewChild("_j000");
  auto& shadow = *Templates::Create<BlobShadow>("Shadow/Shadow", &model);
  shadow.chaseBone.Set(&bone);
  model.Add<ShadowVisibility>()->Init();
  auto isShownAt = [&](float rootHeight, float boneHeight) {
    model.transform.SetPosition({1, rootHeight, 0});
    bone.transform.SetWorldPosition({2, boneHeight, 3});
    stage.Step(2);
    return shadow.gameObject().Child(0)->Get<MeshRenderer>()->IsActive();
  };
  EXPECT_FALSE(isShownAt(0, -0.6f));
  EXPECT_FALSE(isShownAt(40.5f, 41));
  EXPECT_TRUE(isShownAt(5, 6));
  EXPECT_THAT(shadow.transform().WorldPosition(), IsNear({2, 0.0125f, 3}));
}

}  // namespace
}  // namespace velden
