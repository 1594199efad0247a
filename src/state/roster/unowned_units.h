// Riders and tavrins that the player need not own, fully grown or as they begin. Formerly in UiUtility.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct RiderInfo;
struct TavrinInfo;

void CreateRiderListNoBox(const List<String>& riderList, bool isLvMax = true);  // as VeldenManager's riderListNoBox
// Null: there is no such one.
Ref<RiderInfo> CreateRiderInfo(const String& riderId, bool isLvMax = true);
Ref<TavrinInfo> CreateTavrinInfo(const String& tavrinId, bool isLvMax = true);

}  // namespace velden
