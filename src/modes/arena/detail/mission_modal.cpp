#include "modes/arena/detail/mission_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(BattleArenaMissionModalController)

void BattleArenaMissionModalController::Open(const List<Ref<ArenaMissionDisplayData>>& missionList,
                                             Action<> modalCloseCallback) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalCloseCallback = std::move(modalCloseCallback);
  _arenaMissionList->Set(missionList, /*readOnly=*/true);
  ModalOpen();
}

void BattleArenaMissionModalController::OnModalCloseAction() {
  if (ModalCloseCallback) ModalCloseCallback();
  VeldenModalBaseController::OnModalCloseAction();
}

}  // namespace velden
