// The point thresholds that the player has reached on the disaster's nodes.
#include "basics/id.h"
#include "engine/objects/log.h"
#include "storage/local_record.h"
#include "storage/records/quest_records.h"

namespace velden {

void DisasterLocalData::Load() {
  LoadLocal(*this);
  if (ThresholdProgressList.IsNull()) ThresholdProgressList = List<Ref<ThresholdProgress>>::Empty();
  ThresholdProgressList.RemoveAll([](auto& progress) { return !progress; });
}

void DisasterLocalData::Save() const { SaveLocal(*this); }

auto DisasterLocalData::Create(const String& nodeId, std::uint32_t questCategory, std::uint32_t reachedThreshold)
    -> Ref<ThresholdProgress> {
  if (!IsId(nodeId) || !questCategory) return nullptr;
  return New<ThresholdProgress>(nodeId, questCategory, reachedThreshold);
}

auto DisasterLocalData::Find(const String& nodeId, std::uint32_t questCategory) const -> Ref<ThresholdProgress> {
  int index = FindIndex(nodeId, questCategory);
  return index < 0 ? nullptr : ThresholdProgressList[index];
}

int DisasterLocalData::FindIndex(const String& nodeId, std::uint32_t questCategory) const {
  return ThresholdProgressList.FindIndex(
      [&](auto& progress) { return progress->nodeId == nodeId && progress->questCategory == questCategory; });
}

void DisasterLocalData::Update(const Ref<ThresholdProgress>& newData) {
  if (!newData)
    Log::Error("データ更新エラー：データがNull");
  else if (auto known = Find(newData->nodeId, newData->questCategory))
    known->reachedThreshold = newData->reachedThreshold;
  else
    Add(newData);
}

void DisasterLocalData::Add(const Ref<ThresholdProgress>& thresholdProgress) {
  if (thresholdProgress)
    ThresholdProgressList.Add(thresholdProgress);
  else
    Log::Error("値削除エラー：追加するデータが不正");
}

void DisasterLocalData::Delete(int index) {
  if (index >= 0 && index < ThresholdProgressList.Count())
    ThresholdProgressList.RemoveAt(index);
  else
    Log::Error("値削除エラー：インデックスが不正");
}

void DisasterLocalData::LogEntries() const {
  for (auto& progress : ThresholdProgressList) {
    Log::Warning(Format("node id : {0}", progress->nodeId));
    Log::Warning(Format("quest category : {0}", progress->questCategory));
    Log::Warning(Format("achieve threshold : {0}", progress->reachedThreshold));
    Log::Warning(String(std::string(51, '=')));
  }
}

}  // namespace velden
