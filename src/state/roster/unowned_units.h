// Riders and tavrins that the player need not own, fully grown or as they begin. Formerly in UiUtility.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct TavrinInfo;

void CreateRiderListNoBox(const List<String>& riderList, bool isLvMax = true);  // as VeldenManager's riderListNoBox
Ref<TavrinInfo> CreateTavrinInfo(const String& tavrinId, bool isLvMax = true);  // null: there is no such one

}  // namespace velden
