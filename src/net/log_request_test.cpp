#include "net/log_request.h"

#include <gtest/gtest.h>

#include "engine/testing/stage.h"
#include "net/any_call.h"
#include "net/api_registry.h"

namespace velden {
namespace {

TEST(LogRequestTest, EachLogFillsItsRecord) {
  Stage stage;
  stage.world.scenePath = [](String name) { return name; };
  stage.world.LoadScene("Home");
  stage.Step();
  auto free = LogRequest::KpiClientFreeLog(FreeLogKind::EXCEPTION_LOG, "x");
  EXPECT_EQ(free->endpoint, "kpi/client_free_log");
  EXPECT_EQ(free->body, "\x92\x07\xaex   Scene:Home");
  EXPECT_EQ(LogRequest::KpiFirstRules(3)->body, "\x93\xc0\xc0\x03");
  auto howTo =
      Decode<InputKpiQuestWebHowTo>(LogRequest::KpiHowToPage(HowToKind::TOWER, HowToView::FIRST, "id", 5,
                                                             HowToOpener::GACHA, HowToStep::CLOSE, (1ll << 32) + 7)
                                        ->body);
  EXPECT_EQ(howTo->HowToCategory, HowToKind::TOWER);
  EXPECT_EQ(howTo->QuestCategory, 5u);
  EXPECT_EQ(howTo->ViewTimeSeconds, 7u);
}

TEST(ApiRegistryTest, EachEndpointIsThereOnce) {
  EXPECT_EQ(FindApiCall("kpi/option")->input->fieldCount, 7u);
  EXPECT_FALSE(FindApiCall("kpi"));
  for (auto* call : AllApiCalls()) EXPECT_EQ(FindApiCall(call->endpoint), call) << call->endpoint;
}

}  // namespace
}  // namespace velden
