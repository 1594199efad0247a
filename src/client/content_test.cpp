// In this room, because only the whole client knows every component that a template may list.
#include "engine/assets/content.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/testing/layout_faults.h"
#include "engine/ui/canvas.h"
#include "frame/resources/message.h"
#include "frame/scenes/scene_history.h"
#include "state/testing/game.h"

namespace velden {
namespace {

namespace fs = std::filesystem;
using testing::IsEmpty;

void LoadMessages() {
  for (int i = 0; i < static_cast<int>(MessageSheet::MAX); ++i) {
    auto sheet = static_cast<MessageSheet>(i);
    Message::SetMessageAsset(sheet, Shipped::Load<MessageAsset>(MessageAsset::PathOfSheet(sheet)));
  }
}

// The faults of a template's layout, and all that is logged about it: a mistake in its file, a missing sprite or
// message.
std::vector<std::string> Complaints(World& world, const std::string& path) {
  std::vector<std::string> heard;
  Action<LogKind, const String&> listen = [&](LogKind kind, const String& text) {
    if (kind != LogKind::DEBUG) heard.push_back(text.str());
  };
  Log::OnMessage().Add(listen);
  Ptr<GameObject> canvas = world.New("Canvas");
  canvas->transform.isRect = true;
  canvas->Add<Canvas>();
  bool isForPlayers = path.find("Developer/") == path.npos && path.find("DesignCheck/") == path.npos;
  std::ranges::copy(TemplateFaults(*Templates::Create(path, canvas.get()), isForPlayers ? SmallestText : 0),
                    std::back_inserter(heard));
  world.Frame(0.1);
  Log::OnMessage().Remove(listen);
  if (canvas) canvas->Destroy();
  world.Frame(0.1);
  return heard;
}

void ExpectOneName(const std::string& file, std::string text) {
  constexpr std::pair<const char*, const char*> Names[] = {{"スキル", "技, or 特性"},
                                                           {"アクセサリ", "装飾品"},
                                                           {"装飾品袋", "装飾品ポーチ"},
                                                           {"AUTO周回", "Auto周回"},
                                                           {"オート周回", "Auto周回"},
                                                           {"パーティー", "パーティ"},
                                                           {"たまご", "タマゴ"},
                                                           {"もどる", "戻る"},
                                                           {"もどり", "戻り"},
                                                           {"踏破報酬", "突破報酬"},
                                                           {"階層級", "階級"},
                                                           {"階層段", "階段"},
                                                           {"段階層", "段階"},
                                                           {"塔の頂上", "塔の頂"},
                                                           {"砂の市", "砂の国"},
                                                           {"目ざめ", "目覚め"},
                                                           {"見はり", "見張り"},
                                                           {"遠ぼえ", "遠吠え"},
                                                           {"誰", "だれ"},
                                                           {"一緒", "いっしょ"},
                                                           {"引継", "引き継"},
                                                           {"所持上限", "所持数の上限"},
                                                           {"開放", "解放"},
                                                           {"習得", "修得"},
                                                           {"％", "%"},
                                                           {"に基づく表示", "に基づく表記"},
                                                           {"守護竜戦メンバー", "共闘メンバー"},
                                                           {"ほかのプレイヤー", "ほかのユーザー"}};
  for (auto [other, own] : Names)
    EXPECT_THAT(text, testing::Not(testing::HasSubstr(other))) << file << " should say " << own;
  for (std::string_view word : {"階層", "階級", "階段", "段階"})
    for (std::size_t at; (at = text.find(word)) != text.npos;) text.erase(at, word.size());
  EXPECT_EQ(text.find("階"), text.npos) << file << " should call a floor 階層";
}

// The player always reads the same name for a thing. Riders may speak as they like.
TEST(ContentTest, EveryThingHasOneName) {
  std::error_code error;
  for (auto& entry : fs::recursive_directory_iterator(Content::Root(), error)) {
    fs::path path = fs::relative(entry.path(), Content::Root());
    std::string folder = path.begin()->string(), name = path.string();
    bool isRead = folder == "UI" || folder == "message" || folder == "master" || folder == "web";
    if (!isRead || !entry.is_regular_file() || name.starts_with("UI/Developer/") || path.extension() == ".png" ||
        name.starts_with("master/master_quest_scenario") || name.starts_with("master/master_rider_talk"))
      continue;
    std::stringstream text;
    text << std::ifstream(entry.path()).rdbuf();
    ExpectOneName(name, text.str());
  }
}

// The same for texts in code. Logs, tests and developers' tools may use other words.
TEST(ContentTest, EveryThingHasItsNameInCodeToo) {
  static const std::regex ofOthers("Log::|BATTLE_|未開放|^ *//");
  int read = 0;
  for (const char* room :
       {"boot", "economy", "frame", "home", "modes", "players", "quest", "roster", "state", "storage"})
    for (auto& entry : fs::recursive_directory_iterator(fs::path(Content::Root()) / "../src" / room)) {
      std::string name = entry.path().filename().string(), texts;
      if (!entry.is_regular_file() || name.ends_with("_test.cpp")) continue;
      std::ifstream file(entry.path());
      for (std::string line; std::getline(file, line);)
        if (line.find('"') != line.npos && !std::regex_search(line, ofOthers)) texts += line + "\n";
      ExpectOneName(name, texts);
      ++read;
    }
  EXPECT_GT(read, 500);
}

// A name in 「」 must be on a screen or in a table, as the name of a button, a page, a quest or a thing.
TEST(ContentTest, WhatAGuideNamesCanBeFound) {
  // These are written by code, or on a shop's banner.
  std::set<std::string> names{"ヴァルンホルト", "使用可能", "期間限定ショップ", "受注+1", "星見の塔 交換所"};
  std::vector<std::pair<std::string, std::string>> quotes;  // with their files
  std::error_code error;
  for (auto& entry : fs::recursive_directory_iterator(Content::Root(), error)) {
    std::string file = fs::relative(entry.path(), Content::Root()).string(), kind = entry.path().extension().string();
    bool isRead = file.starts_with("UI/") || file.starts_with("master/") || file.starts_with("web/");
    if (!isRead || file.starts_with("UI/Developer/") || (kind != ".json" && kind != ".txt" && kind != ".html"))
      continue;
    std::stringstream stream;
    stream << std::ifstream(entry.path()).rdbuf();
    std::string text = stream.str();
    for (std::size_t at; (at = text.find("\\n")) != text.npos;) text.erase(at, 2);

    constexpr std::string_view Ends = "|\"<>\n", Open = "「", Close = "」";
    for (std::size_t at = 0; at < text.size();) {
      std::size_t first = text.find_first_not_of(' ', at), end = std::min(text.find_first_of(Ends, at), text.size());
      if (first < end) names.insert(text.substr(first, text.find_last_not_of(' ', end - 1) + 1 - first));
      at = end + 1;
    }
    bool isStory = file.starts_with("master/master_quest_scenario") || file.starts_with("master/master_rider_") ||
                   file.starts_with("master/master_item_memory_stone");
    for (std::size_t at = 0; !isStory && (at = text.find(Open, at)) != text.npos;) {
      at += Open.size();
      quotes.emplace_back(text.substr(at, text.find(Close, at) - at), file);
    }
  }
  EXPECT_GT(quotes.size(), 50u);
  for (auto& [quote, file] : quotes) EXPECT_TRUE(names.contains(quote)) << file << ": 「" << quote << "」";
}

TEST(ContentTest, EverySceneThatTheGameNamesExists) {
  World world;
  Templates::ProvideScenes(world);
#define EXPECT_SCENE(name) EXPECT_TRUE(SceneHistory::SceneExists(#name)) << #name
  VELDEN_SCENES(EXPECT_SCENE)
#undef EXPECT_SCENE
  EXPECT_FALSE(SceneHistory::SceneExists("Nowhere"));
}

// Tables, settings and files with a second ending, such as "Common.message.json", aren't templates.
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
  // The editor's parts need its script, and the debug menu's parts need the game's managers. They have tests of their
  // own.
  std::erase_if(parts, [](const std::string& path) {
    return path.starts_with("UI/Developer/Editor/") || path.starts_with("UI/Developer/Debug/");
  });
  // These start at once with the tables, the servers or what their opener tells them, so the roads test them.
  for (const char* path :
       {"UI/DodevoDidivaDisaster/Prefab/AdvantageousCityModal", "UI/Gacha/Prefab/Gacha", "UI/Menu/Prefab/Menu",
        "UI/Menu/Prefab/OptionSetting", "UI/Menu/Prefab/UserProfileMain", "UI/Tower/Prefab/RaidTop",
        "UI/Tower/Prefab/ClimbHome", "UI/Tower/Prefab/FloorBossTop", "UI/Tower/Prefab/RaidBattleDetail"})
    EXPECT_EQ(std::erase(parts, path), 1u) << path;
  for (const char* path :
       {"Arena/BattleArena", "Battle/ScenarioQuest", "DesignCheck/TalkScriptEditor", "Disaster/DodevoDidivaDisaster",
        "Gacha/Gacha", "Home/Home", "Home/LoginBonus", "Loading/Loading", "Menu/Menu", "Menu/OptionSetting",
        "Quest/QuestStorySelect", "Title/NameInput", "Tower/Raid", "Tower/Tower"})
    EXPECT_EQ(std::erase(scenes, std::string("scenes/") + path), 1u) << path;
  {
    World world;
    LoadMessages();
    for (auto& path : parts) EXPECT_THAT(Complaints(world, path), IsEmpty()) << path;
  }
  for (auto& path : scenes) {  // each scene starts to play
    Game game;
    LoadMessages();
    EXPECT_THAT(Complaints(game.world, path), IsEmpty()) << path;
  }
}

}  // namespace
}  // namespace velden
