#include "launch/launcher.h"

#include <gtest/gtest.h>

#include "engine/assets/content.h"
#include "engine/objects/world.h"
#include "engine/testing/temporary_folder.h"

namespace velden {
namespace {

// Without the app's own files nothing can be sent, and that is an exception too.
TEST(ExceptionReportTest, AReportThatFailsIsNotReportedForEver) {
  std::filesystem::path content = Content::Root();
  TemporaryFolder empty;
  Content::SetRoot(empty.path);
  int exceptions = 0;
  World world;
  Log::OnMessage().Add([&](LogKind kind, const String&) { exceptions += kind == LogKind::EXCEPTION; });
  Log::OnMessage().Add(Launcher::ReportException);
  Log::Exception("broken");
  EXPECT_GT(exceptions, 1);
  Content::SetRoot(content);
}

}  // namespace
}  // namespace velden
