#include "api/user/emblem_request.h"

#include "api/box/items.h"
#include "api/user/profile.h"
#include "frame/state/velden_manager.h"
#include "net/answer_check.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(UserEmblem)
VELDEN_API(UserSetEmblem)
VELDEN_API(BoxEmblemCheck)

Ref<RequestTask> EmblemRequest::EmblemCollectionRequest(const String& userId) const {
  Ref<RequestTask> request = MakeUnreadRequest(InputUserEmblem{userId});
  request->Callback = [](const std::string& outputBytes) {
    auto& emblems = VeldenManager::state->OhtersEmblemList;
    emblems = List<Ref<CommonBoxEmblem>>::Empty();  // first: those of the player before are never taken for this one's
    auto answer = Decode<OutputUserEmblem>(outputBytes);
    CheckWhole(answer);
    emblems.AddRange(answer->BoxEmblemArray);
  };
  return request;
}
Ref<RequestTask> EmblemRequest::EmblemChangeRequest(const String& id) const {
  return MakeUnreadRequest(InputUserSetEmblem{id});
}
Ref<RequestTask> EmblemRequest::EmblemCheckRequest(const List<String>& idList) const {
  return MakeUnreadRequest(InputBoxEmblemCheck{idList.ToArray()});
}

}  // namespace velden
