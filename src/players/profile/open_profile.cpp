#include "players/profile/open_profile.h"

#include "frame/screens/sub_screen.h"
#include "players/profile/other_profile_screen.h"
#include "players/profile/user_profile_screen.h"
#include "sound/se.h"
#include "state/relations.h"
#include "state/velden_manager.h"

namespace velden {

Task OpenProfile(String userId, ProfileOptions options) {
  if (Relations::Of(userId) == EnumRelation::OWN) {
    SubScreen<UserProfileScreen> profile(UserProfileScreen::PREFAB, {.opener = options.opener, .hidesHeader = true});
    co_await profile.Closed();
    co_return VeldenManager::state->onOwnProfileClosed.Invoke();
  }
  SubScreen<OtherProfileScreen> profile(OtherProfileScreen::PREFAB, {.opener = options.opener, .hidesHeader = true});
  profile->Open(userId);
  co_await profile.Closed();
}

void CloseProfile(Component& profile) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  profile.gameObject().Destroy();
}

}  // namespace velden
