// The calls of the player: what he owns, his stamina, how others see him.
#pragma once
#include "api/user/resource.h"
#include "net/request_task.h"

namespace velden {

struct CommonAllWordCheckResult;
struct OutputUserOtherProfile;
struct OutputUserProfile;

//   UserRequest user;
//   if (co_await WebRequestManager::OrderExecute(this, {user.UserSetNameRequest(name)}))
//   Show(user.AllWordCheckResult());
class UserRequest {
 public:
  // Brings these parts of the game-wide state up to date. Accessories come with the items.
  Ref<RequestTask> UserResourceRequest(InputUserResource parts) const;

  Ref<RequestTask> UserStaminaBuyRequest(std::uint32_t amount) const;
  Ref<RequestTask> UserStaminaItemUseRequest(const String& itemId, std::uint32_t amount) const;
  Ref<RequestTask> UserFavoriteTagRequest() const;
  // The sender writes VeldenManager's favoriteTag, once the run has succeeded.
  Ref<RequestTask> UserSetFavoriteTagRequest(const String& riderCategoryId, const String& tavrinId) const;
  Ref<RequestTask> UserProfileRequest() const;
  Ref<RequestTask> OtherUserProfileRequest(const String& userId) const;
  Ref<RequestTask> UserSetNameRequest(const String& name) const;
  Ref<RequestTask> UserSetCommentMessageRequest(const String& commentMessage) const;

  const Ref<OutputUserProfile>& UserProfileResult() const { return _results->profile; }
  const Ref<OutputUserOtherProfile>& UserOtherProfileResult() const { return _results->otherProfile; }
  const Ref<CommonAllWordCheckResult>& AllWordCheckResult() const { return _results->wordCheck; }

 private:
  struct Results {  // an answer may come when nobody waits for it any more
    Ref<OutputUserProfile> profile;
    Ref<OutputUserOtherProfile> otherProfile;
    Ref<CommonAllWordCheckResult> wordCheck;
  };
  Ref<Results> _results = New<Results>();
};

}  // namespace velden
