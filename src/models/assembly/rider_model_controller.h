// On the root of a rider's model: shows and hides it, and lets its hair and clothes swing only while it is seen.
#pragma once
#include <vector>

#include "engine/objects/component.h"

namespace velden {

class SkinnedMeshRenderer;
class TinyChain;

class RiderModelController : public Component {
 public:
  std::vector<Ptr<TinyChain>> chainList;

  void Init();        // finds the model's chains and meshes
  void ResetChain();  // after a jump, so that hair and clothes don't swing from it
  void SetEnableChains(bool isOn);
  void SwingOnlyWhenSeen(bool flag);  // off: the chains run whether or not the model is seen
  void SetVisible(bool visible);
  bool IsSeen() const;  // some camera has it in view

  void Update() override;

 private:
  std::vector<Ptr<SkinnedMeshRenderer>> _skinnedMeshRenderers;
};

}  // namespace velden
