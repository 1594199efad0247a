#pragma once

#include <vector>

#include "cloth/chain/chain_resource.h"

namespace cloth {

// Builds a chain resource from a stream, or from a live solver. The stream's arrays are named "ChainGroup" and
// "ChainNode", and their elements are of the types "cChainGroupProp" and "cChainNodeProp".
class ChainConverter : public ChainResource {
 public:
  void Begin() override;
  void End() override { _outerObjects.clear(); }
  void BeginObject(std::string_view type) override;
  void EndObject() override { Pop(); }
  void BeginArray(std::string_view type, std::string_view name, uint32_t count) override;
  void EndArray() override;
  void ReadValue(std::string_view type, std::string_view name, const MemberValue& value) override;
  std::shared_ptr<Resource> MakeResource() override;

  void CopyFrom(const Constraint& constraint) override;

  static void ResetSettings(Settings& settings);
  static void ResetChain(Chain& chain);
  static void ResetNode(Node& node);
  void SetChainCount(uint32_t count);
  void SetNodeCount(uint32_t count);

 private:
  // What receives the values: the settings, one of the records, or nothing.
  struct Object {
    enum Kind { SETTINGS, CHAIN, NODE, NOTHING } kind = SETTINGS;
    size_t index = 0;
  };

  void Push(Object object);
  void Pop();

  std::vector<Object> _outerObjects;
  Object _object;
  size_t _arrayIndex = 0;
  bool _isInArray = false;
};

}  // namespace cloth
