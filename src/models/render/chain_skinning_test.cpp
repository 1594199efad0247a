#include <gmock/gmock.h>

#include "engine/testing/near.h"
#include "engine/testing/stage.h"
#include "models/chain/sample_hair.h"

namespace velden {
namespace {

TEST(ChainSkinning, SwingingBonesBendTheMeshInTheSameFrame) {
  Stage stage;
  SampleHair hair(*stage.world.New("Hair"), 1, 4);
  Vector3 tip = hair.PositionOf(0, 3);
  auto mesh = New<Mesh>();
  for (const Ptr<GameObject>& bone : hair.mesh.bones) mesh->bindPoses.push_back(WorldMatrix(bone->transform).Inverse());
  mesh->points.push_back({tip, {}});
  mesh->boneWeights.push_back({.bones = {5}});
  mesh->Measure();
  hair.mesh.sharedMesh = mesh;

  for (int frame = 1; frame <= 20; ++frame) {
    hair.object.transform.SetPosition({0, 0, 0.02f * static_cast<float>(frame)});
    stage.Step();
  }
  Vector3 drawn = hair.mesh.SkinnedPoints()[0].position;
  EXPECT_THAT(drawn, IsNear(hair.PositionOf(0, 3)));
  EXPECT_GT((drawn - (tip + hair.object.transform.Position())).Length(), 0.01f);
}

}  // namespace
}  // namespace velden
