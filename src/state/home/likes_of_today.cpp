#include "state/home/likes_of_today.h"

#include "basics/utility.h"
#include "net/codec/resolver.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {

VELDEN_RECORDS(LikesOfToday)

Ref<LikesOfToday> LikesOfToday::BeginToday() {
  return New<LikesOfToday>(LikesOfToday{.BegunAt = Utility::GetServerTimeNow(), .LikedUserIds = List<String>::Empty()});
}

void LikesOfToday::Load() {
  LoadLocal(*this);
  if (LikedUserIds.IsNull()) LikedUserIds = List<String>::Empty();
}

void LikesOfToday::Save() const { SaveLocal(*this); }

void LikesOfToday::DeleteStrayCopy() { LocalSaveManager::Delete(SAVE_DATA_NAME); }

}  // namespace velden
