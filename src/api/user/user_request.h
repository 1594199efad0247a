// The calls of the player: what he owns, his stamina, how others see him.
#pragma once
#include "api/user/resource.h"
#include "net/call.h"

namespace velden {

struct OutputUserOtherProfile;
struct OutputUserProfile;
struct OutputUserSetCommentMessage;
struct OutputUserSetName;

struct UserRequest {
  // Brings these parts of the game-wide state up to date. Accessories come with the items.
  Ref<RequestTask> UserResourceRequest(InputUserResource parts) const;

  Ref<RequestTask> UserStaminaBuyRequest(std::uint32_t amount) const;
  Ref<RequestTask> UserStaminaItemUseRequest(const String& itemId, std::uint32_t amount) const;
  Ref<RequestTask> UserFavoriteTagRequest() const;
  // The sender writes VeldenManager's favoriteTag, once the run has succeeded.
  Ref<RequestTask> UserSetFavoriteTagRequest(const String& riderCategoryId, const String& tavrinId) const;

  static Call<OutputUserProfile> Profile();
  static Call<OutputUserOtherProfile> ProfileOf(const String& userId);
  // Their answers say what the servers have made of the text.
  static Call<OutputUserSetName> Rename(const String& name);
  static Call<OutputUserSetCommentMessage> ChangeComment(const String& comment);
};

}  // namespace velden
