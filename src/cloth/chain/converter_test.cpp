#include <gtest/gtest.h>

#include "cloth/chain/hair_rig.h"
#include "cloth/unused/chain_converter.h"
#include "cloth/unused/collider_converter.h"

namespace cloth {
namespace {

TEST(ChainConverter, BuildsAResourceFromAStream) {
  ChainConverter converter;
  converter.Begin();
  converter.ReadValue("float", "StepTime", 0.02);
  converter.ReadValue("uint", "mPri", 7.0);
  converter.ReadValue("uint", "NoSuchThing", 7.0);
  converter.BeginArray("ChainGroup", "ChainGroup", 2);
  for (const double damping : {0.1, 0.2, 0.3}) {  // one more than there is room for
    converter.BeginObject("cChainGroupProp");
    converter.ReadValue("float", "Damping", damping);
    converter.ReadValue("float", "Gravity", 1.0);  // not a vector
    converter.EndObject();
  }
  converter.EndArray();
  converter.BeginArray("ChainNode", "ChainNode", 1);
  converter.BeginObject("cChainNodeProp");
  converter.ReadValue("byte", "JointNo", 300.0);
  converter.EndObject();
  converter.EndArray();
  converter.EndArray();  // one too many
  converter.End();

  const auto resource = std::dynamic_pointer_cast<ChainResource>(converter.MakeResource());
  ASSERT_NE(resource, nullptr);
  EXPECT_EQ(resource->settings.stepTime, 0.02f);
  EXPECT_EQ(resource->settings.globalDamping, 1);
  EXPECT_EQ(resource->settings.chainCount, 2u);
  ASSERT_EQ(resource->chains.size(), 2u);
  EXPECT_EQ(resource->chains[0].damping, 0.1f);
  EXPECT_EQ(resource->chains[1].damping, 0.2f);
  EXPECT_EQ(resource->chains[1].gravity, Vector3(0, -980, 0));
  EXPECT_EQ(resource->nodes[0].jointNumber, 44);
  EXPECT_EQ(resource->nodes[0].radius, 5);
}

TEST(ChainConverter, TakesALiveSolverBack) {
  HairRig rig(2, 3, ChainSolver::Chain::HAS_SPRINGS);
  rig.resource->settings.anglePasses = 3;
  rig.Start();
  rig.NodeOf(2, 1).SetMass(4);
  ChainConverter converter;
  converter.CopyFrom(rig.solver);
  EXPECT_EQ(converter.settings.passes0, rig.resource->settings.passes0);
  ASSERT_EQ(converter.nodes.size(), 6u);
  EXPECT_EQ(converter.chains[1].flags, ChainSolver::Chain::HAS_SPRINGS);
  EXPECT_EQ(converter.nodes[5].mass, 4);
  EXPECT_EQ(converter.nodes[5].bytes0, rig.resource->nodes[5].bytes0);
  EXPECT_EQ(converter.nodes[5].coneFrame, rig.resource->nodes[5].coneFrame);

  EXPECT_FALSE(rig.solver.SetChainResource(rig.resource)) << "it is bound already";
  EXPECT_TRUE(rig.solver.SetResource(converter.MakeResource()));
  EXPECT_FALSE(rig.solver.SetResource(rig.colliderResource)) << "not a chain resource";
  rig.solver.ReleaseAll();
  EXPECT_EQ(rig.solver.GetGroupCount(), 0u);
  rig.RunFrame();
}

TEST(ColliderConverter, KeepsAListThatAnEditorCanChange) {
  ColliderConverter converter;
  converter.Begin();
  converter.BeginArray("ColInfo", "mpArray", 3);
  for (const double angle : {0.0, 90.0, 180.0}) {
    converter.BeginObject("ColInfo");
    converter.ReadValue("QnVector3", "mAngle", Vector3(0, static_cast<float>(angle), 0));
    converter.EndObject();
  }
  converter.EndArray();
  converter.End();
  const auto resource = std::dynamic_pointer_cast<ColliderResource>(converter.MakeResource());
  ASSERT_EQ(resource->GetColliderCount(), 3u);
  EXPECT_NEAR(resource->GetCollider(1).angles.y, Math::Pi / 2, 1e-6f);
  EXPECT_EQ(resource->GetCollider(1).secondJointNumber, 65535);

  ColliderConverter editor;
  for (int i = 0; i < 3; ++i) editor.AddEntry();
  editor.GetEntry(2).SetGroup(1);
  ColliderConverter::Entry& source = editor.GetEntry(0);
  source.SetRadius(3);
  source.SetShape(1);
  source.copiedFields = ColliderConverter::Entry::COPIES_RADIUS | ColliderConverter::Entry::COPIES_POSITION;
  source.CopyToGroup();
  EXPECT_EQ(editor.GetCollider(1).radius, 3);
  EXPECT_EQ(editor.GetCollider(1).shape, 0);
  EXPECT_EQ(editor.GetCollider(2).radius, 20);
  EXPECT_EQ(source.copiedFields, 0u);
  EXPECT_FALSE(editor.IsSelected(5));
}

}  // namespace
}  // namespace cloth
