// Which of the disaster's quests have been announced as released. A change is saved at once.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct DisasterNotifyLocalData;
struct DisasterNotifyLocalData_Data;

class DisasterNotices {
 public:
  using Data = DisasterNotifyLocalData_Data;

  Ref<DisasterNotifyLocalData> LocalData;  // null until it is loaded

  const Ref<DisasterNotifyLocalData>& Load();
  void Save() const;
  Ref<Data> FindNotice(const String& eventId, const String& nodeId, const String& questId) const;  // null: none
  bool AddNotice(const String& eventId, const String& nodeId, const String& questId);  // false: nothing has changed
  bool DeleteNotice(const String& eventId, const String& nodeId, const String& questId);
  static Ref<Data> NewNotice(const String& eventId, const String& nodeId, const String& questId);
};

}  // namespace velden
