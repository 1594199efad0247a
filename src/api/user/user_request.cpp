#include "api/user/user_request.h"

namespace velden {

Ref<RequestTask> UserRequest::UserResourceRequest(InputUserResource parts) { return MakeRequest(parts); }

}  // namespace velden
