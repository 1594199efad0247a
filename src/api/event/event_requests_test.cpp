#include "api/event/event_requests.h"

#include "api/quest/campaigns.h"
#include "api/quest/events.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "state/quests_state.h"
#include "state/testing/game.h"

namespace velden {

namespace {

TEST(EventRequestTest, KeepsTheEventsLatestFirst) {
  Game game;
  auto& events = game.state.quests->eventInfoList;
  auto request = EventRequest::Events();
  EXPECT_EQ(request->body, "\x90");
  auto early = Filled(CommonEventInfo{.MasterEventBaseId = "early"});
  auto late = Filled(CommonEventInfo{.MasterEventBaseId = "late", .StartDate = 4'000'000'000});
  early->DisasterInfo->LoopPointRewardInfo = nullptr;
  auto answer = New<OutputEventList>(OutputEventList{{early, nullptr, late}});
  Answer(request, answer);
  ASSERT_EQ(events.Count(), 2);
  EXPECT_EQ(events[0]->MasterEventBaseId, "late");

  early->DisasterInfo->TargetNodeIdsArray = {"node"};
  EXPECT_THROW(Answer(request, answer), BrokenData) << "a disaster without its repeating reward";
  early->DisasterInfo = nullptr;
  EXPECT_THROW(Answer(request, answer), BrokenData);
  EXPECT_EQ(events.Count(), 2);
  Answer(request, New<OutputEventList>());
  EXPECT_EQ(events.Count(), 0);
}

TEST(CampaignRequestTest, ReplacesItsThreeListsTogether) {
  Game game;
  auto request = CampaignRequest::Campaigns();
  EXPECT_EQ(request->body, "");
  auto answer = Filled(OutputCampaignList{
      {New<CommonCampaignExtraPlays>()}, {New<CommonCampaignStamina>()}, {New<CommonCampaignProficiency>()}});
  auto count = [&] {
    return game.state.quests->extraPlaysCampaigns.Count() + game.state.quests->staminaCampaigns.Count() +
           game.state.quests->proficiencyCampaigns.Count();
  };
  ExpectWholeOrNothing(request, answer, count);
  Answer(request, answer);
  Answer(request, answer);
  EXPECT_EQ(count(), 3);
}

}  // namespace

}  // namespace velden
