// The disaster events as their screens see them.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonAllItem;
struct CommonEventDisasterInfo;

struct RunningDisaster {
  String MasterEventBaseId;
  Ref<CommonEventDisasterInfo> Record;
  bool HasNode(const String& nodeId) const;
};

struct DisasterPoints {
  String BaseEventId;
  String PointId;
  std::uint32_t PointNum{};
  std::uint32_t PointsWon{};
  bool WasShown{};  // the home screen has shown them
};

// ONCE: for a total of points. REPEATED: again and again after the last of those.
enum class DisasterRewardType { ONCE, REPEATED };

struct DisasterRewardRow {  // a row of a list of point rewards
  DisasterRewardType Type{};
  std::uint32_t PointValue{};
  std::uint32_t PointValueMax{};  // of the last normal reward
  List<Ref<CommonAllItem>> ItemList = List<Ref<CommonAllItem>>::Empty();
  bool IsReceived{};
  std::uint32_t ReceivedCount{};
  bool HasStamp{};
};

}  // namespace velden
