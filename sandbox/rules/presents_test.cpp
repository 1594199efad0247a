#include "api/box/present_box_request.h"
#include "sandbox/rules/unclaimed.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/home/present_box_info.h"
#include "state/missions_state.h"

namespace velden {
namespace {

using PresentRules = SandboxTest;

TEST_F(PresentRules, APresentIsReceivedOnceAndOnlyInTime) {
  LogIn(SeasonedPlayer());
  const PresentBoxListInfo& box = *state.missions->presentBoxListInfo;
  auto open = [](List<String> ids) { return PresentBoxRequest::Open(ids); };
  String first = player.presents[0]->BoxPresentId, second = player.presents[1]->BoxPresentId;

  EXPECT_EQ(RefusalOf(open({first, first})), 400);
  EXPECT_EQ(RefusalOf(open({first})), 0);
  EXPECT_EQ(RefusalOf(open({first})), 400);

  Pass(31 * sandbox::Day);
  EXPECT_EQ(RefusalOf(open({second})), 400);
  auto rest = PresentBoxRequest::OpenAll();
  ASSERT_TRUE(Send({rest}));
  auto& received = rest.Answer()->ResultItemsArray;
  EXPECT_TRUE(received.All([](auto& item) { return item->Message == sandbox::UnclaimedMessage; })) << "new ones";
  EXPECT_EQ(box.ReceivablesArray.Count(), 0);
  EXPECT_EQ(box.HistoriesArray.Count(), 1 + received.Count());
}

}  // namespace
}  // namespace velden
