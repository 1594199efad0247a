// The rules of growth and of parties that many screens share.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct PartyCommon {
  static String GetRiderTrustCategoryId(const String& riderCategoryId);  // whose trust the rider shares
  static std::uint32_t GetRiderTrustMaxLevel(const String& riderCategoryId);
};

}  // namespace velden
