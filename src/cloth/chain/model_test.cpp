#include "cloth/chain/model.h"

#include <gtest/gtest.h>

#include <memory>

#include "cloth/chain/constraint_group.h"

namespace Quarn {
namespace {

// Bones as a list of name and place of the parent.
class ListMesh : public SkinnedMesh {
 public:
  explicit ListMesh(std::vector<std::pair<std::string, int>> bones, std::string root = "") : mRoot(std::move(root)) {
    for (const auto& [name, parent] : bones) {
      const std::string parentName = parent >= 0 ? bones[parent].first : parent == Bone::Outside ? "outside" : "";
      mBones.push_back({name, parentName, parent, {{1, 2, 3}, {0.5f, 0.5f, 0.5f, 0.5f}}});
    }
    mPose.resize(bones.size(), {{1, 2, 3}, {0.5f, 0.5f, 0.5f, 0.5f}});
  }

  std::vector<Bone> getBones() const override { return mBones; }
  std::string getRootBoneName() const override { return mRoot; }
  Pose getWorldPose(int bone) const override { return mPose[bone]; }
  void setWorldPose(int bone, const Pose& pose) override { mPose[bone] = pose; }

  std::vector<Bone> mBones;
  std::vector<Pose> mPose;
  std::string mRoot;
};

struct Recorder : uConstraint {
  void adjust(uModel::Joint& pjnt, uModel&) override { order.push_back(pjnt.getNo()); }
  static inline std::vector<int> order;
};

TEST(ChainModel, BuildsJointsFromNames) {
  constexpr int None = 255;
  struct {
    const char* name;
    std::vector<std::pair<std::string, int>> bones;
    std::string root;
    std::vector<int> numbers, parents;
  } const cases[] = {
      {"a chain under null", {{"null", -1}, {"_j1", 0}, {"_j2", 1}}, "", {1, 2}, {None, 0}},
      {"the root is number 0", {{"top", -1}, {"_jhips", 0}, {"_j7", 1}}, "_jhips", {0, 7, None}, {2, 0, None}},
      {"one special joint for each",
       {{"top", -1}, {"arm", 0}, {"_j1", 1}, {"_j2", 1}},
       "",
       {1, 2, None, None, None, None},
       {2, 3, None, None, None, None}},
      {"a parent outside the list", {{"_j1", -2}, {"top", -1}, {"_j2", 1}}, "", {1, 2, None}, {None, 2, None}},
      {"no numbers",
       {{"top", -1}, {"_jx", 0}, {"_j300", 1}, {"_j1a", 1}},
       "",
       {None, None, None, None},
       {3, 0, 0, None}},
  };
  for (const auto& c : cases) {
    ListMesh mesh(c.bones, c.root);
    uModel model;
    model.setModel(&mesh);
    std::vector<int> numbers, parents;
    for (uint32_t i = 0; i < model.getJointNum(); ++i) {
      numbers.push_back(model.getJointFromIndex(i)->getNo());
      parents.push_back(model.getJointFromIndex(i)->getParentIndex());
    }
    EXPECT_EQ(numbers, c.numbers) << c.name;
    EXPECT_EQ(parents, c.parents) << c.name;
    EXPECT_EQ(model.getJointFromNo(None), nullptr) << c.name;
  }
}

TEST(ChainModel, ReadsAndWritesTheEnginesSpace) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}, {"_j2", 1}});
  uModel model;
  model.setModel(&mesh);
  uConstraint moves;
  moves.setConstraint(&model, 1);
  const QnMatrixEx mat = model.getJointFromNo(1)->getWorldMat();
  EXPECT_EQ(mat.pos(), QnVector3(-10, 20, 30));
  EXPECT_EQ(mat, QnMatrixEx(QnQuaternion(0.5f, -0.5f, -0.5f, 0.5f), mat.pos()));
  EXPECT_EQ(model.getJointFromNo(2)->getQuat(), QnQuaternion(0.5f, -0.5f, -0.5f, 0.5f));

  mesh.mPose[1].position = {4, 5, 6};
  mesh.mPose[2].position = {7, 8, 9};
  model.move();
  EXPECT_EQ(model.getJointFromNo(1)->getWorldPos(), QnVector3(-40, 50, 60));
  EXPECT_LT((mesh.mPose[1].position - QnVector3(4, 5, 6)).length(), 1e-5f);
  EXPECT_EQ(mesh.mPose[1].rotation, QnQuaternion(0.5f, 0.5f, 0.5f, 0.5f));
  EXPECT_EQ(mesh.mPose[2].position, QnVector3(7, 8, 9));
}

TEST(ChainModel, RunsConstraintsParentsFirst) {
  ListMesh mesh({{"null", -1}, {"_j3", 5}, {"_j2", 5}, {"_j9", 1}, {"_j8", 0}, {"_j1", 0}});
  uModel model;
  Recorder constraints[4];
  model.readPoses();
  EXPECT_FALSE(model.hasReadPoses()) << "there is no mesh yet";
  model.setModel(&mesh);
  for (int i = 0; i < 4; ++i) constraints[i].setConstraint(&model, std::array{9, 2, 8, 1}[i]);
  Recorder::order.clear();
  model.readPoses();
  model.runConstraints();
  ASSERT_EQ(Recorder::order.size(), 4u);
  const auto place = [](int no) { return std::find(Recorder::order.begin(), Recorder::order.end(), no); };
  EXPECT_LT(place(8), place(9)) << "depth 0 before depth 1";
  EXPECT_LT(place(1), place(9));
}

TEST(ChainModel, LetsGoOfItsConstraints) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}}), other({{"null", -1}, {"_j2", 0}}), bare({{"null", -1}, {"arm", 0}});
  auto model = std::make_unique<uModel>();
  auto first = std::make_unique<uConstraint>();
  uConstraint second;
  model->setModel(&mesh);
  ASSERT_TRUE(first->setConstraint(model.get(), 1));
  ASSERT_TRUE(second.setConstraint(model.get(), 1));
  first.reset();
  EXPECT_EQ(model->getJointFromNo(1)->getConstraint()->getUConstraint(), &second);
  model->setModel(&bare);
  EXPECT_NE(model->getJointFromNo(1), nullptr) << "a mesh without joints changes nothing";
  model->setModel(&other);
  EXPECT_EQ(second.getParentJoint(), nullptr);
  EXPECT_EQ(model->getJointFromNo(1), nullptr) << "numbers of the old mesh are gone";
  ASSERT_TRUE(second.setConstraint(model.get(), 2));
  model.reset();
  EXPECT_FALSE(second.removeConstraint());
}

TEST(ChainUnit, TakesOneStateAStep) {
  struct Unit : cUnit {
    void setup() override { ++setups; }
    int setups = 0;
  } unit;
  EXPECT_FALSE(unit.isMove());
  for (int i = 0; i < 3; ++i) unit.move();
  EXPECT_TRUE(unit.isMove());
  EXPECT_EQ(unit.setups, 1);
  unit.setRunState(cUnit::RUN_PRE_DELETE);
  unit.move();
  EXPECT_EQ(unit.getRunState(), cUnit::RUN_DELETE);
  unit.move();
  EXPECT_EQ(unit.getRunState(), cUnit::RUN_DISABLE);
}

TEST(ChainConstraint, LiesInOrderOfPriority) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}});
  uModel model;
  model.setModel(&mesh);
  uConstraint late, early, later;
  early.setPri(5);
  for (uConstraint* cns : {&late, &early, &later}) ASSERT_TRUE(cns->setConstraint(&model, 1));
  uModel::Joint& joint = *model.getJointFromNo(1);
  EXPECT_EQ(joint.getConstraint()->getUConstraint(), &early);
  EXPECT_EQ(early.getOrder(), 0);
  EXPECT_EQ(late.getOrder() + later.getOrder(), 3);
  EXPECT_EQ(joint.getConstraintNum(), 3u);

  EXPECT_FALSE(early.setConstraint(&model, 256));
  EXPECT_EQ(early.getOrder(), -1);
  EXPECT_EQ(joint.getConstraintNum(), 2u);

  std::vector<std::unique_ptr<uConstraint>> more;
  for (int i = 0; i < 40; ++i) more.emplace_back(std::make_unique<uConstraint>())->setConstraint(&model, 1);
  EXPECT_EQ(joint.getConstraintNum(), 32u);
  more.clear();
  EXPECT_EQ(joint.getConstraintNum(), 2u);

  uModel::Constraint stranger;
  joint.setConstraint(&stranger);
  later.setPri(1);
  EXPECT_EQ(joint.getConstraint()->getUConstraint(), &later) << "the list takes its joint back";
}

struct Groups : uCnsGroup {
  bool setResource(std::shared_ptr<const cResource> pRes) override {
    ++binds;
    return pRes != nullptr;
  }
  int binds = 0;
};

TEST(ChainConstraint, AGroupNeedsAllItsJoints) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}, {"_j2", 1}, {"_j3", 2}});
  uModel model;
  model.setModel(&mesh);
  Groups groups;
  groups.setGroupNum(2);
  for (uint32_t g = 0; g < 2; ++g) {
    groups.getGroup(g)->setNodeNum(2);
    groups.getGroup(g)->getNode(0)->setJointNo(1 + g);
    groups.getGroup(g)->getNode(1)->setJointNo(g == 0 ? 2 : 9);
  }
  groups.attachTo(&model);
  EXPECT_TRUE(groups.getGroup(0)->isReady());
  EXPECT_FALSE(groups.getGroup(1)->isReady());
  EXPECT_EQ(groups.getParentJoint(), model.getJointFromNo(1));
  EXPECT_EQ(model.getJointFromNo(1)->getConstraintNum(), 2u);
  EXPECT_EQ(model.getJointFromNo(2)->getConstraintNum(), 1u);

  groups.getGroup(1)->getNode(1)->setJointNo(3);
  groups.update();
  EXPECT_TRUE(groups.getGroup(1)->isReady());
  EXPECT_TRUE(groups.getGroup(1)->insertNode(1));
  EXPECT_FALSE(groups.getGroup(1)->isReady()) << "the nodes have changed";
  EXPECT_FALSE(groups.getGroup(1)->insertNode(4));
  EXPECT_FALSE(groups.deleteGroup(2));
  EXPECT_FALSE(groups.insertGroup(3));
  EXPECT_TRUE(groups.deleteGroup(0));
  EXPECT_EQ(model.getJointFromNo(1)->getConstraintNum(), 0u);
  while (groups.addGroup() >= 0) {
  }
  EXPECT_EQ(groups.getGroupNum(), 255u);
}

TEST(ChainConstraint, BindsItsResourceOnceAndLater) {
  Groups groups;
  groups.setResourceNextMove(std::make_shared<rConstraint>());
  EXPECT_EQ(groups.binds, 0);
  groups.move();
  groups.move();
  EXPECT_EQ(groups.binds, 1);
  groups.setResourceNextMove(nullptr);
  EXPECT_EQ(groups.binds, 2);
}

}  // namespace
}  // namespace Quarn
