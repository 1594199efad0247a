#pragma once

#include <string>
#include <vector>

#include "cloth/math/quaternion.h"
#include "cloth/math/vector.h"

namespace cloth {

// A skinned mesh of the engine, as the chain physics needs it: its list of bones, in the engine's own space. Used on
// the main thread only.
class SkinnedMesh {
 public:
  struct Pose {
    Vector3 position;
    Quaternion rotation;
  };
  struct Bone {
    static constexpr int None = -1;     // Bone::parent: there is no parent
    static constexpr int Outside = -2;  // Bone::parent: the parent is not in the list of bones

    std::string name;
    std::string parentName;
    int parent = None;  // the parent's first place in the list
    Pose local;
  };

  virtual ~SkinnedMesh() = default;
  // Every bone of the list; a missing one has no name and no parent.
  virtual std::vector<Bone> GetBones() const = 0;
  virtual std::string GetRootBoneName() const = 0;
  virtual Pose GetWorldPose(int bone) const = 0;
  virtual void SetWorldPose(int bone, const Pose& pose) = 0;
};

}  // namespace cloth
