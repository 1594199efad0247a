#include <gtest/gtest.h>

#include "frame/testing/game_stage.h"
#include "models/chain/swinging_chain.h"

namespace velden {
namespace {

TEST(ChainGalleryTest, TheHairFollowsTheFinger) {
  GameStage stage;
  Templates::ProvideScenes(stage.world);
  stage.world.LoadScene("ChainGallery");
  stage.Step(30);
  GameObject* head = stage.world.Find("Hair");
  GameObject* tip = head->FindDeep("_j8");
  auto chain = head->Get<SwingingChain>();
  float swaying = head->transform.Position().x;
  stage.Step();
  EXPECT_NE(head->transform.Position().x, swaying);

  stage.Look("gallery_chains");
  stage.Tap("揺らす");
  head->transform.SetPosition({});
  stage.Drag("Picture", {100, 0});
  EXPECT_GT(head->transform.Position().x, 0.05f);
  stage.Tap("跳ばす");
  EXPECT_LT(head->transform.Position().x, -0.1f);
  stage.Tap("落ち着かせる");
  stage.Wait(5);
  Vector3 still = tip->transform.WorldPosition();
  stage.Wait(1);
  EXPECT_LT((tip->transform.WorldPosition() - still).Length(), 0.001f);
  stage.Tap("止める・動かす");
  EXPECT_FALSE(chain->enabled());
}

}  // namespace
}  // namespace velden
