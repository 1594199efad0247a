#include "net/endpoint_handler.h"

#include <gtest/gtest.h>

#include <fstream>

#include "basics/utility.h"
#include "engine/testing/temporary_home.h"

namespace velden {
namespace {

TEST(EndPointHandlerTest, EndpointFilesKeepTheFrontsOfTheirAddresses) {
  World world;
  TemporaryHome home;
  String path = (home.folder() / "endpoint.json").string();
  Utility::EndPointHandler handler;
  EXPECT_FALSE(handler.Save(path) || handler.Load(path) || handler.LoadFromMemory("{\"name\": 5}"));
  ASSERT_TRUE(handler.LoadFromMemory(
      R"({"name": "dev", "api": "http://localhost:80", "dl": "http://localhost/data/one", "web": "w"})"));
  EXPECT_EQ(handler.DlHttp(), "http://localhost/data/");
  EXPECT_EQ(handler.Web(), "w");
  EXPECT_EQ(handler.MaintenanceBucket(), "");
  handler.SetApi("90");
  handler.SetDl("two");
  handler.SetMaintenanceBucket("m");
  ASSERT_TRUE(handler.Save(path));
  std::string line;
  std::getline(std::ifstream(path.str()), line);
  EXPECT_EQ(line, R"({"name":"dev","api":"http://localhost:90","dl":"http://localhost/data/two","web":"w",)"
                  R"("maintenance_bucket":"m"})");
  Utility::EndPointHandler copy = handler.CopyTo();
  handler.Reset();
  EXPECT_FALSE(handler.Save(path));
  copy.SetApi("91");
  ASSERT_TRUE(copy.Save(path) && handler.Load(path));
  EXPECT_EQ(handler.Api(), "91");
}

}  // namespace
}  // namespace velden
