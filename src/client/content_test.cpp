// Here, because only the whole client knows every component that a template may list.
#include "engine/assets/content.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

namespace fs = std::filesystem;
using testing::IsEmpty;

// Tables, settings and files with a second ending, as in "Common.message.json", are something else.
TEST(ContentTest, EveryTemplateCanBeCreated) {
  World world;
  std::vector<std::string> heard;
  Log::OnMessage().Add([&](LogKind, const String& text) { heard.push_back(text.str()); });
  std::error_code error;
  for (auto& entry : fs::recursive_directory_iterator(Content::Root(), error)) {
    fs::path path = fs::relative(entry.path(), Content::Root());
    if (path.extension() != ".json" || path.stem().has_extension() || *path.begin() == "master" ||
        *path.begin() == "settings")
      continue;
    Templates::Create(path.replace_extension().string());
    world.Frame(0.1);
    EXPECT_THAT(heard, IsEmpty()) << path;
    heard.clear();
  }
}

}  // namespace
}  // namespace velden
