#include "modes/tower/matching/encountered_group_modal.h"

#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "modes/raid/dragon_rows.h"
#include "sound/se.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_rankings.h"
#include "state/modes/tower_schedule.h"

namespace velden {

VELDEN_COMPONENT(EncounteredGroupModal, "TowerRefreshMatchingModalController")

void EncounteredGroupModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_raidBattleButton, [this] {
    *result = true;
    OpenList::Leave(gameObject());
  });
}

void EncounteredGroupModal::Open(const Ref<CommonRaidGroupInfo>& group) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ShowBoss();
  _rankingList->SetMembers(group->MembersArray, static_cast<std::uint32_t>(TowerRankings::MemberSortType::KILL),
                           {.opener = &gameObject()});
  ModalOpen();
}

void EncounteredGroupModal::ShowBoss() const {
  auto boss = TowerFloors::GetRaidBossInfo(/*isSolo=*/false);
  _raidBossPanel->gameObject().SetActive(static_cast<bool>(boss));
  if (boss) _raidBossPanel->Set(*boss, SpeciesOfDragon(*boss));
}

void EncounteredGroupModal::UpdateFrame() {
  ModalWindow::UpdateFrame();
  _groupTimeLeft->Set(TowerSchedule::GroupTimeLeftText());
}

void EncounteredGroupModal::CloseByButton() {
  PlaySe(*result ? Se::SND_SYSTEM_DECIDE : Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

}  // namespace velden
