#include "api/event/event_requests.h"

#include "api/quest/campaigns.h"
#include "api/quest/events.h"
#include "api/shared/item.h"
#include "api/shared/refill.h"
#include "net/answer_check.h"
#include "net/api_registry.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_API(EventList)
VELDEN_API(EventDisasterRewardInfo)
VELDEN_API(EventDisasterPointRewardReceive)
VELDEN_API(CampaignList)

namespace {

void CheckEvent(const Ref<CommonEventInfo>& event) {
  CheckWhole(event, {"LoopPointRewardInfo"});
  const CommonEventDisasterInfo& disaster = *event->DisasterInfo;
  if (disaster.TargetNodeIdsArray.Count() > 0) CheckWhole(disaster.LoopPointRewardInfo);  // no other event has one
}

// A nil list counts as empty, and a nil event is left out.
void ApplyEvents(const Ref<OutputEventList>& answer) {
  auto events = List<Ref<CommonEventInfo>>::Empty();
  if (!answer->EventInfoListArray.IsNull()) events.AddRange(answer->EventInfoListArray);
  events.RemoveAll([](auto& event) { return !event; });
  for (auto& event : events) CheckEvent(event);
  events.Sort([](auto& a, auto& b) { return a->StartDate > b->StartDate; });
  Refill(VeldenManager::state->quests->eventInfoList, events.ToArray());
}

void ApplyCampaigns(const Ref<OutputCampaignList>& answer) {
  CheckWhole(answer);
  VeldenState& state = *VeldenManager::state;
  Refill(state.quests->extraPlaysCampaigns, answer->ExtraPlaysArray);
  Refill(state.quests->staminaCampaigns, answer->StaminaCampaignsArray);
  Refill(state.quests->proficiencyCampaigns, answer->ProficiencyCampaignsArray);
}

}  // namespace

Ref<AnyCall> EventRequest::Events() { return MakeAnyCall<OutputEventList>(InputEventList{}, ApplyEvents); }

Ref<AnyCall> CampaignRequest::Campaigns() {
  return MakeAnyCall<OutputCampaignList>(InputCampaignList{}, ApplyCampaigns);
}

}  // namespace velden
