#pragma once

#include <vector>

#include "cloth/chain/chain_resource.h"

namespace Quarn {

// Builds a chain resource from conversion events, or from a live solver. Arrays are named "ChainGroup" and "ChainNode",
// their elements are of the types "cChainGroupProp" and "cChainNodeProp".
class rCnsTinyChainXml : public rCnsTinyChain {
 public:
  void beginConvert() override;
  void endConvert() override { _convertStack.clear(); }
  void beginClassrefConvert(std::string_view type) override;
  void endClassrefConvert() override { pop(); }
  void beginArrayConvert(std::string_view type, std::string_view name, uint32_t num) override;
  void endArrayConvert() override;
  void parameterConvert(std::string_view type, std::string_view name, const ConvertValue& value) override;
  std::shared_ptr<cResource> convert() override;

  void copyUnitProperty(const uConstraint& pBaseUnit) override;

  static void initData(ChainData& data);
  static void initGroup(ChainGroup& group);
  static void initNode(ChainNode& node);
  void setChainGroupNum(uint32_t num);
  void setChainNodeAllNum(uint32_t num);

 private:
  // What receives the parameters: the chain data, one of the records, or nothing at all.
  struct Object {
    enum Kind { Data, Group, Node, Nothing } kind = Data;
    size_t index = 0;
  };

  void push(Object object);
  void pop();

  std::vector<Object> _convertStack;
  Object _currentObject;
  size_t _currentArrayIndex = 0;
  bool _isArray = false;
};

}  // namespace Quarn
