#include "players/profile/open_profile.h"

#include "api/shared/relation.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/menu_manager.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/screens/sub_screen.h"
#include "players/profile/other_profile.h"
#include "players/profile/user_profile.h"
#include "sound/se.h"

namespace velden {

TaskOf<std::uint32_t> OpenProfile(String userId, std::uint32_t relation, ProfileOptions options) {
  if (static_cast<EnumRelation>(relation) == EnumRelation::OWN) {
    SubScreen<UserProfileController> profile(UserProfileController::PREFAB,
                                             {.opener = options.opener, .hidesHeader = true});
    co_await profile.Closed();
    co_return relation;
  }
  SubScreen<ProfileOtherController> profile(ProfileOtherController::PREFAB,
                                            {.opener = options.opener, .hidesHeader = true});
  profile->OnUpdateRelation = [&relation](std::uint32_t now) { relation = now; };
  profile->Set(userId);
  co_await profile.Closed();
  co_return relation;
}

Task CloseProfile(Ptr<Component> profile) {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  if (MenuManager::IsForEmblemPage()) ExSceneManager::LoadBackScene(GlobalMenuController::Instance());
  if (profile) profile->gameObject().Destroy();
  co_return;
}

}  // namespace velden
