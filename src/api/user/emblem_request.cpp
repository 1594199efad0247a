#include "api/user/emblem_request.h"

#include "api/box/items.h"
#include "api/user/profile.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(UserEmblem)
VELDEN_API(UserSetEmblem)
VELDEN_API(BoxEmblemCheck)

Call<OutputUserEmblem> EmblemRequest::EmblemsOf(const String& userId) {
  return MakeCall<OutputUserEmblem>(InputUserEmblem{userId});
}
Ref<AnyCall> EmblemRequest::Wear(const String& id) { return MakeUnreadCall(InputUserSetEmblem{id}); }
Ref<AnyCall> EmblemRequest::MarkAsSeen(const List<String>& idList) {
  return MakeUnreadCall(InputBoxEmblemCheck{idList.ToArray()});
}

}  // namespace velden
