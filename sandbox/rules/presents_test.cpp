#include "api/box/present_box_request.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/home/present_box_info.h"

namespace velden {
namespace {

using PresentRules = SandboxTest;

TEST_F(PresentRules, APresentIsReceivedOnceAndOnlyInTime) {
  LogIn(SeasonedPlayer());
  const PresentBoxListInfo& box = *state.presentBoxListInfo;
  auto open = [](List<String> ids) { return PresentBoxRequest::Open(ids); };
  String first = player.presents[0]->BoxPresentId, second = player.presents[1]->BoxPresentId;

  EXPECT_EQ(RefusalOf(open({first, first})), 400);
  EXPECT_EQ(RefusalOf(open({first})), 0);
  EXPECT_EQ(RefusalOf(open({first})), 400);

  player.counters.Clear();  // so that no mission's reward comes
  Pass(31 * sandbox::Day);
  EXPECT_EQ(RefusalOf(open({second})), 400);
  auto rest = PresentBoxRequest::OpenAll();
  ASSERT_TRUE(Send({rest}));
  EXPECT_EQ(rest.Answer()->ResultItemsArray.Count() + box.ReceivablesArray.Count(), 0);
  EXPECT_EQ(box.HistoriesArray.Count(), 1);
}

}  // namespace
}  // namespace velden
