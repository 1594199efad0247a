#include "roster/party_skills/learn_flow.h"

#include "api/party/party_skill_request.h"
#include "frame/menu/global_menu.h"
#include "frame/screens/spend.h"
#include "frame/screens/sub_screen.h"
#include "roster/party_skills/learn_modals.h"
#include "roster/party_skills/learn_show.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(BuildupCharacteristicAcquireFlowController)

void BuildupCharacteristicAcquireFlowController::Set(const Ref<PartySkillInfo>& info) {
  if (IsRunning()) return;
  _flow = StartTask(JudgmentFlow(info));
}

// True: it was closed by its main button.
template <class Modal>
TaskOf<bool> BuildupCharacteristicAcquireFlowController::Ask(Ref<PartySkillInfo> info) const {
  SubScreen<Modal> modal(Modal::PREFAB);
  modal->Open(*info);
  co_return co_await modal.Result();
}

Task BuildupCharacteristicAcquireFlowController::JudgmentFlow(Ref<PartySkillInfo> info) {
  while (info) {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    if (!info->Judgment) {
      if (!co_await Ask<BuildupCharacteristicAcquiredYesNoModalController>(info)) co_return;
    }
    if (!co_await LearnRequest(info)) co_return;
    co_await LearnAnimAction(info);
    co_await Ask<BuildupCharacteristicAcquiredFixModalController>(info).IgnoringResult();

    info = PartySkill::CreateNextAppearSkill(info->MasterPartySkillTreeId, info->Level);
    if (info) {
      if (!co_await Ask<BuildupCharacteristicAcquiredNewModalController>(info)) info = nullptr;
    }
    if (OnNextProcAction) OnNextProcAction(true);
  }
}

TaskOf<bool> BuildupCharacteristicAcquireFlowController::LearnRequest(Ref<PartySkillInfo> info) {
  InputUserResource parts{.BoxItem = true};
  parts.GameMissionInfo = parts.NewPresent = parts.BoxEmblem = true;
  auto learn = PartySkillRequest().LearnRequest(info->MasterPartySkillTreeId, info->Level, /*itemUse=*/!info->Judgment);
  Refresh skills = Refresh().Then(PartySkillRequest().ListRequest());
  if (co_await Spend(this, {learn}, Refresh().Resources(parts).InDoubt(skills)))
    PartySkill::SetPartySkillLevel(info->MasterPartySkillTreeId, info->Level);
  co_return PartySkill::GetPartySkillLevel(info->MasterPartySkillTreeId) >= info->Level;
}

Task BuildupCharacteristicAcquireFlowController::LearnAnimAction(Ref<PartySkillInfo> info) const {
  using Show = BuildupCharacteristicAcquiredAnimController;
  SubScreen<Show> show(Show::PREFAB);
  co_await show->Play(info);
}

}  // namespace velden
