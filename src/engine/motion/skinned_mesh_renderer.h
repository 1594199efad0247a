#pragma once
#include <vector>

#include "engine/objects/component.h"

namespace velden {

// A mesh that bends with its bones. As yet it has the bones alone, and shows nothing.
class SkinnedMeshRenderer : public Component {
 public:
  std::vector<Ptr<GameObject>> bones;
  Ptr<GameObject> rootBone;
};

}  // namespace velden
