#include "players/profile/favorite_tag.h"

#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_camera.h"
#include "roster/party/pickers/rider_picker_screen.h"

namespace velden {

Task PickFavoriteTag(Ptr<GameObject> opener) {
  SubScreen<CanvasCameraSetup> background("UI/Party/Prefab/PartyBg");
  co_await RiderPickerScreen::Open(opener, {.use = TagPick::Use::HOME}).IgnoringResult();
}

}  // namespace velden
