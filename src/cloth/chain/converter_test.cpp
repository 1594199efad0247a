#include <gtest/gtest.h>

#include "cloth/chain/hair_rig.h"
#include "cloth/unused/chain_converter.h"
#include "cloth/unused/collider_converter.h"

namespace Quarn {
namespace {

TEST(ChainConverter, BuildsAResourceFromEvents) {
  rCnsTinyChainXml converter;
  converter.beginConvert();
  converter.parameterConvert("float", "StepTime", 0.02);
  converter.parameterConvert("uint", "mPri", 7.0);
  converter.parameterConvert("uint", "NoSuchThing", 7.0);
  converter.beginArrayConvert("ChainGroup", "ChainGroup", 2);
  for (const double damping : {0.1, 0.2, 0.3}) {  // one more than there is room for
    converter.beginClassrefConvert("cChainGroupProp");
    converter.parameterConvert("float", "Damping", damping);
    converter.parameterConvert("float", "Gravity", 1.0);  // not a vector
    converter.endClassrefConvert();
  }
  converter.endArrayConvert();
  converter.beginArrayConvert("ChainNode", "ChainNode", 1);
  converter.beginClassrefConvert("cChainNodeProp");
  converter.parameterConvert("byte", "JointNo", 300.0);
  converter.endClassrefConvert();
  converter.endArrayConvert();
  converter.endArrayConvert();  // one too many
  converter.endConvert();

  const auto resource = std::dynamic_pointer_cast<rCnsTinyChain>(converter.convert());
  ASSERT_NE(resource, nullptr);
  EXPECT_EQ(resource->mData.StepTime, 0.02f);
  EXPECT_EQ(resource->mData.GlobalDamping, 1);
  EXPECT_EQ(resource->mData.ChainGroupNum, 2u);
  ASSERT_EQ(resource->mpChainGroup.size(), 2u);
  EXPECT_EQ(resource->mpChainGroup[0].Damping, 0.1f);
  EXPECT_EQ(resource->mpChainGroup[1].Damping, 0.2f);
  EXPECT_EQ(resource->mpChainGroup[1].Gravity, QnVector3(0, -980, 0));
  EXPECT_EQ(resource->mpChainNode[0].JointNo, 44);
  EXPECT_EQ(resource->mpChainNode[0].R, 5);
}

TEST(ChainConverter, TakesALiveSolverBack) {
  HairRig rig(2, 3, uCnsTinyChain::cChainGroup::ATTR_FORCE_SPRING);
  rig.resource->mData.SolveAngNum = 3;
  rig.start();
  rig.node(2, 1).setMass(4);
  rCnsTinyChainXml converter;
  converter.copyUnitProperty(rig.chain);
  EXPECT_EQ(converter.mData.calcNum0, rig.resource->mData.calcNum0);
  ASSERT_EQ(converter.mpChainNode.size(), 6u);
  EXPECT_EQ(converter.mpChainGroup[1].Attr, uCnsTinyChain::cChainGroup::ATTR_FORCE_SPRING);
  EXPECT_EQ(converter.mpChainNode[5].Mass, 4);
  EXPECT_EQ(converter.mpChainNode[5].param0, rig.resource->mpChainNode[5].param0);
  EXPECT_EQ(converter.mpChainNode[5].AngleAxis, rig.resource->mpChainNode[5].AngleAxis);

  EXPECT_FALSE(rig.chain.setCnsTinyChainRes(rig.resource)) << "it is bound already";
  EXPECT_TRUE(rig.chain.setResource(converter.convert()));
  EXPECT_FALSE(rig.chain.setResource(rig.colliders)) << "not a chain resource";
  rig.chain.releaseChain();
  EXPECT_EQ(rig.chain.getGroupNum(), 0u);
  rig.frame();
}

TEST(ColliderConverter, KeepsAListThatAnEditorCanChange) {
  rChainColXml converter;
  converter.beginConvert();
  converter.beginArrayConvert("ColInfo", "mpArray", 3);
  for (const double angle : {0.0, 90.0, 180.0}) {
    converter.beginClassrefConvert("ColInfo");
    converter.parameterConvert("QnVector3", "mAngle", QnVector3(0, static_cast<float>(angle), 0));
    converter.endClassrefConvert();
  }
  converter.endArrayConvert();
  converter.endConvert();
  const auto resource = std::dynamic_pointer_cast<rChainCol>(converter.convert());
  ASSERT_EQ(resource->getColInfoNum(), 3u);
  EXPECT_NEAR(resource->getColInfo(1).angle.y, QnMath::PI / 2, 1e-6f);
  EXPECT_EQ(resource->getColInfo(1).pair_joint_no, 65535);

  rChainColXml editor;
  for (int i = 0; i < 3; ++i) editor.addColInfo();
  editor.getListInfo(2).setGroupId(1);
  rChainColXml::ColInfo& source = editor.getListInfo(0);
  source.setRadius(3);
  source.setShape(1);
  source.mCopyParam = rChainColXml::ColInfo::COPY_RADIUS | rChainColXml::ColInfo::COPY_POSITION;
  source.copyColInfo2GroupReq();
  EXPECT_EQ(editor.getColInfo(1).radius, 3);
  EXPECT_EQ(editor.getColInfo(1).shape, 0);
  EXPECT_EQ(editor.getColInfo(2).radius, 20);
  EXPECT_EQ(source.mCopyParam, 0u);
  EXPECT_FALSE(editor.isSelected(5));
}

}  // namespace
}  // namespace Quarn
