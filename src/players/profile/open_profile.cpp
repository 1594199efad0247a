#include "players/profile/open_profile.h"

#include "frame/menu/global_menu.h"
#include "frame/menu/menu_manager.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/sub_screen.h"
#include "players/profile/other_profile.h"
#include "players/profile/user_profile.h"
#include "sound/se.h"
#include "state/relations.h"

namespace velden {

Task OpenProfile(String userId, ProfileOptions options) {
  if (Relations::Of(userId) == EnumRelation::OWN) {
    SubScreen<UserProfileController> profile(UserProfileController::PREFAB,
                                             {.opener = options.opener, .hidesHeader = true});
    co_return co_await profile.Closed();
  }
  SubScreen<ProfileOtherController> profile(ProfileOtherController::PREFAB,
                                            {.opener = options.opener, .hidesHeader = true});
  profile->Set(userId);
  co_await profile.Closed();
}

Task CloseProfile(Ptr<Component> profile) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  if (MenuManager::IsForEmblemPage()) ExSceneManager::LoadBackScene(GlobalMenuController::Instance());
  if (profile) profile->gameObject().Destroy();
  co_return;
}

}  // namespace velden
