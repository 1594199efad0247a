// How the gacha's screens show a rider or a prize by its master id.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;

String RiderPortraitPath(const String& riderId);
String RiderBustPath(const String& riderId);
String RiderNameWithStars(const String& riderId);  // "★5 ミオ"

std::uint32_t RarityOfPrize(EnumItemType itemType, const String& itemId);  // of riders, eggs and their gems; else 0

}  // namespace velden
