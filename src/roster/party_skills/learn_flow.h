// The learning of a party skill's level: the question where it costs items, the request, the show, the result, and
// the offer to go on with the next level. It lies on the screen or the modal that starts it, and ends with that.
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/task.h"
#include "state/roster/party_skill.h"

namespace velden {

class BuildupCharacteristicAcquireFlowController : public Component {
 public:
  Action<bool> OnNextProcAction;  // with true, when the last window of a learned level has closed

  // Starts it, unless it is running.
  void Set(const Ref<PartySkillInfo>& info);
  bool IsRunning() const { return !_flow.IsOver(); }

 private:
  Task JudgmentFlow(Ref<PartySkillInfo> info);
  TaskOf<bool> LearnRequest(Ref<PartySkillInfo> info);
  Task LearnAnimAction(Ref<PartySkillInfo> info) const;
  template <class Modal>
  TaskOf<bool> Ask(Ref<PartySkillInfo> info) const;

  Started _flow;
};

}  // namespace velden
