#pragma once

#include <string>
#include <vector>

#include "cloth/math/quaternion.h"
#include "cloth/math/vector.h"

namespace Quarn {

// A skinned mesh of the engine, as far as the chain physics needs it: its list of bones, in the engine's own space.
// Used on the main thread only.
class SkinnedMesh {
 public:
  struct Pose {
    QnVector3 position;
    QnQuaternion rotation;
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
  virtual std::vector<Bone> getBones() const = 0;
  virtual std::string getRootBoneName() const = 0;
  virtual Pose getWorldPose(int bone) const = 0;
  virtual void setWorldPose(int bone, const Pose& pose) = 0;
};

}  // namespace Quarn
