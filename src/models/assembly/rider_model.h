// On the root of a rider's model: shows and hides it, and lets its hair and clothes swing only while it is seen.
#pragma once
#include <vector>

#include "engine/objects/component.h"

namespace velden {

class SkinnedMeshRenderer;
class SwingingChain;

class RiderModel : public Component {
 public:
  std::vector<Ptr<SwingingChain>> chains;

  void Init();         // finds the model's chains and meshes
  void ResetChains();  // after a jump, so that hair and clothes don't swing from it
  void SetChainsEnabled(bool isOn);
  void SetSwingsOnlyWhenSeen(bool isOn);
  void SetVisible(bool visible);
  bool IsSeen() const;

  void Update() override;

 private:
  std::vector<Ptr<SkinnedMeshRenderer>> _skinnedMeshRenderers;
};

}  // namespace velden
