#pragma once
#include <vector>

#include "engine/objects/component.h"

namespace velden {

class TinyChain;

// On the root of a rider's model.
class RiderModelController : public Component {
 public:
  std::vector<Ptr<TinyChain>> chainList;

  void Init();        // finds the model's chains
  void ResetChain();  // after a jump, so that hair and clothes don't swing from it
  void SetEnableChains(bool isOn);
  void SetUpdateFlag(bool flag);  // off: the chains run whether or not the model is seen
};

}  // namespace velden
