#include "api/party/party_skill_request.h"

#include "api/party/party_skills.h"
#include "api/shared/known_ids.h"
#include "api/shared/refill.h"
#include "master/party_skills/party_skills.h"
#include "net/answer_check.h"
#include "net/api_registry.h"
#include "state/roster/party_skill.h"
#include "state/roster/party_skill_mark.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_API(PartySkillList)
VELDEN_API(PartySkillLearn)
VELDEN_API(PartySkillDebugLevel)

namespace {

void ApplySkillTrees(const Ref<OutputPartySkillList>& answer) {
  CheckWhole(answer, {"PartySkillInfoListArray"});
  auto trees = List<Ref<PartySkillTreeState>>::Empty();
  if (!answer->PartySkillInfoListArray.IsNull()) {
    for (auto& tree : answer->PartySkillInfoListArray) {
      if (IsGone<MasterPartySkillTree>(tree->MasterPartySkillTreeId)) continue;
      trees.Add(New<PartySkillTreeState>(tree->MasterPartySkillTreeId, tree->Level, tree->StartDate));
    }
  }
  Refill(VeldenManager::state->roster->partySkillTrees, trees.ToArray());
  auto marks = PartySkillMark::Instance();
  marks->NoteFutureTrees();
  marks->RefreshMark(false);
}

}  // namespace

Ref<AnyCall> PartySkillRequest::Skills() {
  return MakeAnyCall<OutputPartySkillList>(InputPartySkillList{}, ApplySkillTrees);
}

Ref<AnyCall> PartySkillRequest::Learn(const String& masterPartySkillTreeId, std::uint32_t level, bool paysWithItems) {
  return MakeAnyCall<OutputPartySkillLearn>(InputPartySkillLearn{masterPartySkillTreeId, level, paysWithItems});
}

Ref<AnyCall> PartySkillRequest::SetLevelForDebug(const String& masterPartySkillTreeId, std::uint32_t level,
                                                 bool isAll) {
  return MakeUnreadCall(InputPartySkillDebugLevel{masterPartySkillTreeId, level, isAll});
}

}  // namespace velden
