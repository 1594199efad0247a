#include "modes/arena/detail/mission_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ArenaMissionModal, "BattleArenaMissionModalController")

void ArenaMissionModal::Open(const List<Ref<ArenaMissionLine>>& missionList) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _arenaMissionList->Set(missionList, /*isBeforeBattle=*/true);
  ModalOpen();
}

}  // namespace velden
