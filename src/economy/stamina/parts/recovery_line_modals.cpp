// What the buttons of a recovery line open.
#include "basics/scene_names.h"
#include "economy/recovery/pay_for_plays_modals.h"
#include "economy/shop/shop_common.h"
#include "economy/stamina/parts/recovery_line.h"
#include "economy/stamina/parts/stamina_pool.h"
#include "economy/stamina/stamina_by_likes_modal.h"
#include "economy/stamina/stamina_use_modals.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_utility.h"
#include "net/home_transitions.h"
#include "sound/se.h"

namespace velden {

template <class Modal, class... Arguments>
Task RecoveryLine::OpenWindow(String path, Arguments... arguments) {
  SubScreen<Modal> window(path);
  window->Open(arguments...);
  co_await window.Closed();
}

Task RecoveryLine::OnOrbButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (_held < _orbPrice) return OpenOrbShop();
  if (_kind == Kind::STAMINA) return OpenWindow<StaminaOrbUseModal>(_pool->OrbUseModal);
  return OpenWindow<AddPlaysWithOrbsModal>("UI/Common/Prefab/RecoveryOrbUseModal", _held, _orbPrice, _questNodeInfo);
}

Task RecoveryLine::OnItemButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  switch (_kind) {
    case Kind::STAMINA:
      return OpenWindow<StaminaItemUseModal>(_pool->ItemUseModal, _itemId);
    case Kind::PLAYS:
      return OpenWindow<AddPlaysWithTicketsModal>("UI/Common/Prefab/RecoveryItemUseModal", _itemId, _held,
                                                  _questNodeInfo);
    case Kind::LIKES:
      return OpenWindow<StaminaByLikesModal>("UI/Stamina/Prefab/StaminaLikeModal");
  }
  return {};
}

Task RecoveryLine::OpenOrbShop() {
  if (!co_await TellUnlessOfferStands(Offer{.window = Term()})) co_return;
  if (World::Current().activeScene().name == SceneName::Home) UiUtility::LogWayFromHome(WayFromHome::STAMINA_ORB_SHOP);
  co_await ShopCommon::OpenShop(ShopMode::ORB);
}

}  // namespace velden
