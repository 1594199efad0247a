#include "players/friends/friend_list_info.h"

#include <limits>

#include "api/shared/page_info.h"

namespace velden {

void FriendListInfo::Init() {
  CurrentPage = 1;
  LastPage = 1;
  if (!PageInfo || PageInfo->PerPage <= 0) return;
  std::int64_t pages = (std::int64_t{PageInfo->Count} + PageInfo->PerPage - 1) / PageInfo->PerPage;
  LastPage = static_cast<std::int32_t>(std::clamp<std::int64_t>(pages, 1, std::numeric_limits<std::int32_t>::max()));
}

bool FriendListInfo::ExistNextPage() const { return PageInfo && LastPage >= PageInfo->Next; }

bool FriendListInfo::ExistPrevPage() const { return PageInfo && PageInfo->Prev > 0; }

}  // namespace velden
