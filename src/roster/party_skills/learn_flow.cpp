#include "roster/party_skills/learn_flow.h"

#include "api/party/party_skill_request.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "roster/party_skills/learn_modals.h"
#include "roster/party_skills/learn_show.h"
#include "sound/se.h"

namespace velden {
namespace {

// True if it was closed by its main button.
template <class Modal>
TaskOf<bool> Ask(Ref<PartySkillInfo> info) {
  SubScreen<Modal> modal(Modal::PREFAB);
  modal->Open(*info);
  co_return co_await modal.Result();
}

TaskOf<bool> SendLearning(Ref<PartySkillInfo> info) {
  InputUserResource resources{.BoxItem = true};
  resources.GameMissionInfo = resources.NewPresent = resources.BoxEmblem = true;
  auto learn =
      PartySkillRequest::Learn(info->MasterPartySkillTreeId, info->Level, /*paysWithItems=*/!info->AreConditionsMet);
  Refresh skills = Refresh().Then(PartySkillRequest::Skills());
  if (co_await SendChange({learn}, Refresh().Resources(resources).IfFailed(skills)))
    PartySkill::SetPartySkillLevel(info->MasterPartySkillTreeId, info->Level);
  co_return PartySkill::GetPartySkillLevel(info->MasterPartySkillTreeId) >= info->Level;
}

}  // namespace

Task LearnPartySkill(Ref<PartySkillInfo> info, Action<> onLearned) {
  while (info) {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    if (!info->AreConditionsMet && !co_await Ask<PartySkillConfirmModal>(info)) co_return;
    if (!co_await SendLearning(info)) co_return;
    co_await PartySkillLearnShow::Perform(info);
    co_await Ask<PartySkillResultModal>(info).IgnoringResult();

    auto next = PartySkill::NextLevelOf(info->MasterPartySkillTreeId, info->Level);
    bool goesOn = next && co_await Ask<PartySkillNextLevelModal>(next);
    onLearned();
    info = goesOn ? next : nullptr;
  }
}

}  // namespace velden
