#include "state/modes/disaster_notices.h"

#include "storage/local_record.h"
#include "storage/records/quest_records.h"

namespace velden {

const Ref<DisasterNotifyLocalData>& DisasterNotices::Load() {
  LocalData = LoadLocal<DisasterNotifyLocalData>();
  if (LocalData->QuestDataList.IsNull()) LocalData->QuestDataList = List<Ref<Data>>::Empty();
  return LocalData;
}

void DisasterNotices::Save() const {
  if (LocalData) SaveLocal(LocalData);
}

auto DisasterNotices::FindNotice(const String& eventId, const String& nodeId, const String& questId) const
    -> Ref<Data> {
  if (!LocalData) return nullptr;
  auto* found = LocalData->QuestDataList.Find([&](auto& data) {
    return data && data->EventId == eventId && data->NodeId == nodeId && data->QuestId == questId;
  });
  return found ? *found : nullptr;
}

bool DisasterNotices::AddNotice(const String& eventId, const String& nodeId, const String& questId) {
  if (eventId.IsNullOrEmpty() || nodeId.IsNullOrEmpty() || questId.IsNullOrEmpty()) return false;
  if (!LocalData) Load();  // or what the file holds would be lost
  if (FindNotice(eventId, nodeId, questId)) return false;
  LocalData->QuestDataList.Add(NewNotice(eventId, nodeId, questId));
  Save();
  return true;
}

bool DisasterNotices::DeleteNotice(const String& eventId, const String& nodeId, const String& questId) {
  auto data = FindNotice(eventId, nodeId, questId);
  if (!data) return false;
  LocalData->QuestDataList.Remove(data);
  Save();
  return true;
}

auto DisasterNotices::NewNotice(const String& eventId, const String& nodeId, const String& questId) -> Ref<Data> {
  return New<Data>(Data{.EventId = eventId, .NodeId = nodeId, .QuestId = questId});
}

}  // namespace velden
