#include "roster/accessory_common.h"

#include "master/system/constants.h"

namespace velden {

bool AccessoryCommon::IsPossessionAccessory(const String& accessoryId) {
  auto header = MasterDefine::Instance().Get(static_cast<std::uint32_t>(EnumDefine::ACCESSORY_UNIQUE_ID_HEADER));
  return header && !accessoryId.IsNull() && accessoryId.StartsWith(header->ValueText.view());
}

}  // namespace velden
