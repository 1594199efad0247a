// Here, because only the whole client knows every component that a template may list.
#include "engine/assets/content.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "frame/testing/game.h"

namespace velden {
namespace {

namespace fs = std::filesystem;
using testing::IsEmpty;

std::vector<std::string> Complaints(World& world, const std::string& path) {
  std::vector<std::string> heard;
  Action<LogKind, const String&> listen = [&](LogKind kind, const String& text) {
    if (kind != LogKind::DEBUG) heard.push_back(text.str());
  };
  Log::OnMessage().Add(listen);
  for (const std::string& standIn : Templates::StandIns(*Templates::Create(path)))
    heard.push_back("no template lays out " + standIn);
  world.Frame(0.1);
  Log::OnMessage().Remove(listen);
  return heard;
}

// Tables, settings and files with a second ending, as in "Common.message.json", are something else.
TEST(ContentTest, EveryTemplateCanBeCreated) {
  std::vector<std::string> parts, scenes;
  std::error_code error;
  for (auto& entry : fs::recursive_directory_iterator(Content::Root(), error)) {
    fs::path path = fs::relative(entry.path(), Content::Root());
    if (path.extension() != ".json" || path.stem().has_extension() || *path.begin() == "master" ||
        *path.begin() == "settings")
      continue;
    (*path.begin() == "scenes" ? scenes : parts).push_back(path.replace_extension().string());
  }
  {
    World world;
    for (auto& path : parts) EXPECT_THAT(Complaints(world, path), IsEmpty()) << path;
  }
  for (auto& path : scenes) {  // each begins to play
    Game game;
    EXPECT_THAT(Complaints(game.world, path), IsEmpty()) << path;
  }
}

}  // namespace
}  // namespace velden
