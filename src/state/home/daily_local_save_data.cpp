#include "state/home/daily_local_save_data.h"

#include "basics/utility.h"
#include "net/codec/resolver.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_RECORDS(DailyLocalSaveData)

Ref<DailyLocalSaveData> DailyLocalSaveData::BeginToday() {
  return New<DailyLocalSaveData>(
      DailyLocalSaveData{.TodayDateTime = Utility::GetServerTimeNow(), .LikeHistoryList = List<String>::Empty()});
}

void DailyLocalSaveData::Load() {
  LoadLocal(*this);
  if (LikeHistoryList.IsNull()) LikeHistoryList = List<String>::Empty();
}

void DailyLocalSaveData::Save() const { SaveLocal(*this); }

void DailyLocalSaveData::Delete() { LocalSaveManager::Delete(SAVE_DATA_NAME); }

}  // namespace velden
