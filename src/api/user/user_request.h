// The calls for the player: what he owns, his stamina, how others see him.
#pragma once
#include "api/user/resource.h"
#include "net/call.h"

namespace velden {

struct OutputUserOtherProfile;
struct OutputUserProfile;
struct OutputUserSetCommentMessage;
struct OutputUserSetName;

struct UserRequest {
  // Updates these parts of the game-wide state. Accessories come with the items.
  static Ref<AnyCall> Resources(InputUserResource parts);

  static Ref<AnyCall> BuyStaminaWithOrbs(std::uint32_t amount);
  static Ref<AnyCall> UseStaminaItem(const String& itemId, std::uint32_t amount);
  static Ref<AnyCall> FavoriteTag();
  // The caller sets VeldenManager's favoriteTag when the run has succeeded.
  static Ref<AnyCall> SetFavoriteTag(const String& personId, const String& tavrinId);

  static Call<OutputUserProfile> Profile();
  static Call<OutputUserOtherProfile> ProfileOf(const String& userId);
  // The answers say whether the servers have accepted the text.
  static Call<OutputUserSetName> Rename(const String& name);
  static Call<OutputUserSetCommentMessage> ChangeComment(const String& comment);
};

}  // namespace velden
