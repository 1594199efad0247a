// What the buttons of a recovery line open.
#include "basics/scene_names.h"
#include "economy/recovery/recovery_use_modals.h"
#include "economy/shop/shop_common.h"
#include "economy/stamina/parts/recovery_line.h"
#include "economy/stamina/parts/stamina_pool.h"
#include "economy/stamina/stamina_like_modal.h"
#include "economy/stamina/stamina_use_modals.h"
#include "frame/screens/ui_camera.h"
#include "frame/screens/ui_utility.h"
#include "master/enums/shops.h"
#include "net/home_transitions.h"
#include "net/log_records.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// A modal that can't be loaded opens nothing.
template <class Modal, class... Arguments>
void RecoveryLine::OpenModal(const char* path, Arguments... arguments) {
  auto file = ResourceLoading::ResourceLoad<TemplateFile>(path);
  if (!file) return;
  auto* modal = Templates::Create<Modal>(*file);
  DrawWithUICamera(modal->gameObject());
  _isUseModalOpen = DispMode == DISP_MODE::QUEST_COUNT;
  modal->Open(arguments...);
}

template <class Modal, class... Arguments>
void RecoveryLine::OpenPlayCountModal(const char* path, Arguments... arguments) {
  if (_isUseModalOpen) return;
  Action<> closed = Guard(this, [this] { _isUseModalOpen = false; });
  OpenModal<Modal>(path, arguments..., _questNodeInfo, closed, RecoverySuccessCallback);
}

void RecoveryLine::OnOrbButton() {
  if (_amount < OrbConsumeValue) return OpenOrbShop();
  PlaySe(Se::SND_SYSTEM_KETTEI);
  switch (DispMode) {
    case DISP_MODE::STAMINA:
      return OpenModal<StaminaOrbUseModalController>(_pool->OrbUseModal);
    case DISP_MODE::QUEST_COUNT:
      return OpenPlayCountModal<RecoveryOrbUseModalController>("UI/Common/Prefab/RecoveryOrbUseModal", _amount,
                                                               OrbConsumeValue);
    case DISP_MODE::LIKES:
      return;  // its line has no such button
  }
}

void RecoveryLine::OnItemButton() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  switch (DispMode) {
    case DISP_MODE::STAMINA:
      return OpenModal<StaminaItemUseModalController>(_pool->ItemUseModal, _itemId);
    case DISP_MODE::QUEST_COUNT:
      return OpenPlayCountModal<RecoveryItemUseModalController>("UI/Common/Prefab/RecoveryItemUseModal", _itemId,
                                                                _amount);
    case DISP_MODE::LIKES:
      return OpenModal<StaminaLikeModalController>("UI/Stamina/Prefab/StaminaLikeModal", Action<>());
  }
}

void RecoveryLine::OpenOrbShop() {
  if (World::Current().activeScene().name == SceneName::Home)
    UiUtility::HomeKpiLogTransition(LogRequest_HOME_TRANSITION::STAMINA_ORB_SHOP);
  PlaySe(Se::SND_SYSTEM_KETTEI);
  StartTask(ShopCommon::CreateDialog(ShopCommon::SHOP_MODE::ORB,
                                     {.shopCategoryId = EnumShopCategory::ORB, .shopId = ShopCommon::ALL_SHOP_ID}));
}

}  // namespace velden
