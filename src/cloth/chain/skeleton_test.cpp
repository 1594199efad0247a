#include "cloth/chain/skeleton.h"

#include <gtest/gtest.h>

#include <memory>

#include "cloth/chain/grouped_constraint.h"

namespace cloth {
namespace {

// Made from the bones' names and their parents' places in the list.
class ListMesh : public SkinnedMesh {
 public:
  explicit ListMesh(std::vector<std::pair<std::string, int>> bones, std::string rootName = "")
      : _rootName(std::move(rootName)) {
    for (const auto& [name, parent] : bones) {
      const std::string parentName = parent >= 0 ? bones[parent].first : parent == Bone::Outside ? "outside" : "";
      _bones.push_back({name, parentName, parent, {{1, 2, 3}, {0.5f, 0.5f, 0.5f, 0.5f}}});
    }
    poses.resize(bones.size(), {{1, 2, 3}, {0.5f, 0.5f, 0.5f, 0.5f}});
  }

  std::vector<Bone> GetBones() const override { return _bones; }
  std::string GetRootBoneName() const override { return _rootName; }
  Pose GetWorldPose(int bone) const override { return poses[bone]; }
  void SetWorldPose(int bone, const Pose& pose) override { poses[bone] = pose; }

  std::vector<Bone> _bones;
  std::vector<Pose> poses;
  std::string _rootName;
};

struct Recorder : Constraint {
  void MoveJoint(Joint& joint, Skeleton&) override { order.push_back(joint.GetNumber()); }
  static inline std::vector<int> order;
};

TEST(Skeleton, BuildsJointsFromNames) {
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
    Skeleton skeleton;
    skeleton.SetMesh(&mesh);
    std::vector<int> numbers, parents;
    for (uint32_t i = 0; i < skeleton.GetJointCount(); ++i) {
      numbers.push_back(skeleton.GetJointAt(i)->GetNumber());
      parents.push_back(skeleton.GetJointAt(i)->GetParentIndex());
    }
    EXPECT_EQ(numbers, c.numbers) << c.name;
    EXPECT_EQ(parents, c.parents) << c.name;
    EXPECT_EQ(skeleton.GetJoint(None), nullptr) << c.name;
  }
}

TEST(Skeleton, ReadsAndWritesTheEnginesSpace) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}, {"_j2", 1}});
  Skeleton skeleton;
  skeleton.SetMesh(&mesh);
  Constraint moves;
  moves.AttachToJoint(&skeleton, 1);
  const Matrix matrix = skeleton.GetJoint(1)->GetWorldMatrix();
  EXPECT_EQ(matrix.Position(), Vector3(-10, 20, 30));
  EXPECT_EQ(matrix, Matrix(Quaternion(0.5f, -0.5f, -0.5f, 0.5f), matrix.Position()));
  EXPECT_EQ(skeleton.GetJoint(2)->GetRotation(), Quaternion(0.5f, -0.5f, -0.5f, 0.5f));

  mesh.poses[1].position = {4, 5, 6};
  mesh.poses[2].position = {7, 8, 9};
  skeleton.Update();
  EXPECT_EQ(skeleton.GetJoint(1)->GetWorldPosition(), Vector3(-40, 50, 60));
  EXPECT_LT((mesh.poses[1].position - Vector3(4, 5, 6)).Length(), 1e-5f);
  EXPECT_EQ(mesh.poses[1].rotation, Quaternion(0.5f, 0.5f, 0.5f, 0.5f));
  EXPECT_EQ(mesh.poses[2].position, Vector3(7, 8, 9));
}

TEST(Skeleton, RunsConstraintsParentsFirst) {
  ListMesh mesh({{"null", -1}, {"_j3", 5}, {"_j2", 5}, {"_j9", 1}, {"_j8", 0}, {"_j1", 0}});
  Skeleton skeleton;
  Recorder constraints[4];
  skeleton.ReadPoses();
  EXPECT_FALSE(skeleton.HasReadPoses()) << "there is no mesh yet";
  skeleton.SetMesh(&mesh);
  for (int i = 0; i < 4; ++i) constraints[i].AttachToJoint(&skeleton, std::array{9, 2, 8, 1}[i]);
  Recorder::order.clear();
  skeleton.ReadPoses();
  skeleton.RunConstraints();
  ASSERT_EQ(Recorder::order.size(), 4u);
  const auto place = [](int number) { return std::find(Recorder::order.begin(), Recorder::order.end(), number); };
  EXPECT_LT(place(8), place(9)) << "depth 0 before depth 1";
  EXPECT_LT(place(1), place(9));
}

TEST(Skeleton, LetsGoOfItsConstraints) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}}), other({{"null", -1}, {"_j2", 0}}), bare({{"null", -1}, {"arm", 0}});
  auto skeleton = std::make_unique<Skeleton>();
  auto first = std::make_unique<Constraint>();
  Constraint second;
  skeleton->SetMesh(&mesh);
  ASSERT_TRUE(first->AttachToJoint(skeleton.get(), 1));
  ASSERT_TRUE(second.AttachToJoint(skeleton.get(), 1));
  first.reset();
  EXPECT_EQ(skeleton->GetJoint(1)->GetMover()->GetConstraint(), &second);
  skeleton->SetMesh(&bare);
  EXPECT_NE(skeleton->GetJoint(1), nullptr) << "a mesh without joints changes nothing";
  skeleton->SetMesh(&other);
  EXPECT_EQ(second.GetJoint(), nullptr);
  EXPECT_EQ(skeleton->GetJoint(1), nullptr) << "numbers of the old mesh are gone";
  ASSERT_TRUE(second.AttachToJoint(skeleton.get(), 2));
  skeleton.reset();
  EXPECT_FALSE(second.DetachFromJoint());
}

TEST(Runnable, TakesOneStateAStep) {
  struct Unit : Runnable {
    void Setup() override { ++setups; }
    int setups = 0;
  } unit;
  EXPECT_FALSE(unit.IsRunning());
  for (int i = 0; i < 3; ++i) unit.Update();
  EXPECT_TRUE(unit.IsRunning());
  EXPECT_EQ(unit.setups, 1);
  unit.SetRunState(Runnable::ENDING);
  unit.Update();
  EXPECT_EQ(unit.GetRunState(), Runnable::ENDED);
  unit.Update();
  EXPECT_EQ(unit.GetRunState(), Runnable::DISABLED);
}

TEST(Constraint, LiesInOrderOfPriority) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}});
  Skeleton skeleton;
  skeleton.SetMesh(&mesh);
  Constraint late, early, later;
  early.SetPriority(5);
  for (Constraint* constraint : {&late, &early, &later}) ASSERT_TRUE(constraint->AttachToJoint(&skeleton, 1));
  Joint& joint = *skeleton.GetJoint(1);
  EXPECT_EQ(joint.GetMover()->GetConstraint(), &early);
  EXPECT_EQ(early.GetPlace(), 0);
  EXPECT_EQ(late.GetPlace() + later.GetPlace(), 3);
  EXPECT_EQ(joint.GetMoverCount(), 3u);

  EXPECT_FALSE(early.AttachToJoint(&skeleton, 256));
  EXPECT_EQ(early.GetPlace(), -1);
  EXPECT_EQ(joint.GetMoverCount(), 2u);

  std::vector<std::unique_ptr<Constraint>> more;
  for (int i = 0; i < 40; ++i) more.emplace_back(std::make_unique<Constraint>())->AttachToJoint(&skeleton, 1);
  EXPECT_EQ(joint.GetMoverCount(), 32u);
  more.clear();
  EXPECT_EQ(joint.GetMoverCount(), 2u);

  JointMover stranger;
  joint.SetMover(&stranger);
  later.SetPriority(1);
  EXPECT_EQ(joint.GetMover()->GetConstraint(), &later) << "the list takes its joint back";
}

struct Groups : GroupedConstraint {
  bool SetResource(std::shared_ptr<const Resource> resource) override {
    ++binds;
    return resource != nullptr;
  }
  int binds = 0;
};

TEST(Constraint, AGroupNeedsAllItsJoints) {
  ListMesh mesh({{"null", -1}, {"_j1", 0}, {"_j2", 1}, {"_j3", 2}});
  Skeleton skeleton;
  skeleton.SetMesh(&mesh);
  Groups groups;
  groups.SetGroupCount(2);
  for (uint32_t g = 0; g < 2; ++g) {
    groups.GetGroup(g)->SetNodeCount(2);
    groups.GetGroup(g)->GetNode(0)->SetJointNumber(1 + g);
    groups.GetGroup(g)->GetNode(1)->SetJointNumber(g == 0 ? 2 : 9);
  }
  groups.AttachTo(&skeleton);
  EXPECT_TRUE(groups.GetGroup(0)->IsReady());
  EXPECT_FALSE(groups.GetGroup(1)->IsReady());
  EXPECT_EQ(groups.GetJoint(), skeleton.GetJoint(1));
  EXPECT_EQ(skeleton.GetJoint(1)->GetMoverCount(), 2u);
  EXPECT_EQ(skeleton.GetJoint(2)->GetMoverCount(), 1u);

  groups.GetGroup(1)->GetNode(1)->SetJointNumber(3);
  groups.Attach();
  EXPECT_TRUE(groups.GetGroup(1)->IsReady());
  EXPECT_TRUE(groups.GetGroup(1)->InsertNode(1));
  EXPECT_FALSE(groups.GetGroup(1)->IsReady()) << "the nodes have changed";
  EXPECT_FALSE(groups.GetGroup(1)->InsertNode(4));
  EXPECT_FALSE(groups.DeleteGroup(2));
  EXPECT_FALSE(groups.InsertGroup(3));
  EXPECT_TRUE(groups.DeleteGroup(0));
  EXPECT_EQ(skeleton.GetJoint(1)->GetMoverCount(), 0u);
  while (groups.AddGroup() >= 0) {
  }
  EXPECT_EQ(groups.GetGroupCount(), 255u);
}

TEST(Constraint, BindsItsResourceOnceAndLater) {
  Groups groups;
  groups.SetResourceAtNextUpdate(std::make_shared<ConstraintResource>());
  EXPECT_EQ(groups.binds, 0);
  groups.Update();
  groups.Update();
  EXPECT_EQ(groups.binds, 1);
  groups.SetResourceAtNextUpdate(nullptr);
  EXPECT_EQ(groups.binds, 2);
}

}  // namespace
}  // namespace cloth
