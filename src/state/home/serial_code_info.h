// The campaigns that give a serial code for a mission.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct SerialCodeInfo {
  String Id;
  String DisplayName;
  std::uint32_t ValueNow{};
  std::uint32_t ValueMax{};
  bool IsClear{};
  bool IsFinished{};  // its codes are used up
  String Code;
  String TrackingCode;
};

struct SerialCodeListInfo {
  List<Ref<SerialCodeInfo>> SerialCodeListArray = List<Ref<SerialCodeInfo>>::Empty();
};

}  // namespace velden
