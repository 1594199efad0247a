#include "master/system/constants.h"

#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterConfig)
VELDEN_TABLE(MasterDefine)
VELDEN_VALUES(EnumConfig)
VELDEN_VALUES(EnumDefine)

namespace {

template <class Constants, class Name>
std::uint32_t NumberIn(Name name) {
  auto row = Constants::Instance().Get(static_cast<std::uint32_t>(name));
  return row ? row->Value : 0;
}
template <class Constants, class Name>
String TextIn(Name name) {
  auto row = Constants::Instance().Get(static_cast<std::uint32_t>(name));
  return row ? row->ValueText : "";
}

}  // namespace

std::uint32_t ConstantOf(EnumConfig name) { return NumberIn<MasterConfig>(name); }
std::uint32_t ConstantOf(EnumDefine name) { return NumberIn<MasterDefine>(name); }
String ConstantTextOf(EnumConfig name) { return TextIn<MasterConfig>(name); }
String ConstantTextOf(EnumDefine name) { return TextIn<MasterDefine>(name); }

}  // namespace velden
