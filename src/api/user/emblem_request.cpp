#include "api/user/emblem_request.h"

#include "api/box/items.h"
#include "api/user/profile.h"
#include "frame/state/velden_manager.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(UserEmblem)
VELDEN_API(UserSetEmblem)
VELDEN_API(BoxEmblemCheck)

Ref<RequestTask> EmblemRequest::EmblemCollectionRequest(const String& userId) const {
  return MakeRequest<OutputUserEmblem>(InputUserEmblem{userId}, [](auto answer) {
    VeldenManager::state->OhtersEmblemList = List<Ref<CommonBoxEmblem>>(answer->BoxEmblemArray);
  });
}
Ref<RequestTask> EmblemRequest::EmblemChangeRequest(const String& id) const {
  return MakeRequest(InputUserSetEmblem{id});
}
Ref<RequestTask> EmblemRequest::EmblemCheckRequest(const List<String>& idList) const {
  return MakeRequest(InputBoxEmblemCheck{idList.ToArray()});
}

}  // namespace velden
