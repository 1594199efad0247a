// Guides tell the truth: their numbers are the game's, and what they announce can be played.
#include <regex>

#include "basics/id.h"
#include "master/arena/arena_quests.h"
#include "master/battle/enemies.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/missions/campaign_missions.h"
#include "master/missions/mission_kinds.h"
#include "master/missions/missions.h"
#include "master/quests/event_quests.h"
#include "master/quests/quest_families.h"
#include "master/shop/money_shops.h"
#include "master/system/content_release.h"
#include "master/tower/towers.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/player/progress.h"
#include "sandbox/rule.h"
#include "sandbox/rules/missions.h"
#include "sandbox/testing/sandbox_test.h"
#include "storage/assets/resource_common.h"

namespace velden::sandbox {
namespace {

class GuideTest : public testing::Test {
 protected:
  GuideTest() { FillAllFromContent(); }
  World world;
};

// "オーブ1,350個" has 1350, "30、60階層" has 30 and 60.
std::vector<std::uint64_t> NumbersIn(std::string text) {
  std::erase(text, ',');
  std::vector<std::uint64_t> numbers;
  static const std::regex digits("[0-9]+");
  for (std::sregex_iterator each(text.begin(), text.end(), digits), end; each != end; ++each)
    numbers.push_back(std::stoull(each->str()));
  return numbers;
}

TEST_F(GuideTest, ANumberIsThatOfTheRule) {
  using Numbers = std::vector<std::uint64_t>;
  auto arena = [](const char* id) { return MasterQuestBattleArenaNode::Instance().Get(id)->PlayCountMax; };
  std::uint64_t feathers = MasterQuestEventQuest::Instance().Get("kazami_hunt_maniac")->ReleaseConditionPointValue;
  Numbers guardedFloors;
  for (auto& guardian : MasterTowerFloorGuardianDragon::Instance().GetList("hoshimi"))
    guardedFloors.push_back(guardian.Floor);
  const struct {
    const char *file, *words;  // around a "#"
    Numbers numbers;
  } guides[] = {
      {"master/master_home_tips.txt", "スタミナは#分に1つ", {ConstantOf(EnumConfig::STAMINA_RECOVER_TIME_UNIT) / 60}},
      {"master/master_home_tips.txt",
       "満タンのあとも、#分に1つ",
       {ConstantOf(EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT) / 60}},
      {"UI/Stamina/Prefab/StaminaItemListModal.json",
       "満タンのあとも、#分に1つ",
       {ConstantOf(EnumConfig::STAMINA_RECOVER_OVER_TIME_UNIT) / 60}},
      {"master/master_tutorial_content_explanation.txt",
       "近い戦力の#人",
       {ConstantOf(EnumConfig::COMBAT_POWER_GROUP_RANKING_GROUP_NUM)}},
      {"master/master_tutorial_explanation.txt", "パーティには#組まで", {ConstantOf(EnumDefine::PARTY_MEMBER_QUEST)}},
      {"master/master_item_misc.txt",
       "1枚で#時間縮める",
       {ConstantOf(EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_TIME)}},
      {"master/master_gacha_detail.txt", "#周まで引けます", {MasterGacha::Instance().Get("gacha_steps")->MaxRounds}},
      {"master/master_quest_common_release_condition.txt", "風見の羽を#枚", {feathers}},
      {"master/master_game_mission_limited.txt", "風見の羽を#枚", {feathers}},
      {"web/howto/event/2/index.html", "羽を#枚", {feathers}},
      {"web/howto/tower/1/index.html", "#階層では、守護竜が道を", guardedFloors},
      {"web/howto/battlearena/1/index.html", "1日#回", {arena("first_wind")}},
      {"web/howto/battlearena/2/index.html", "1日#回", {arena("ember_ring")}},
      {"web/documents/settlement_policy_android/index.html", "から#日です", {PaidOrbsLifetime / Day}},
      {"UI/Menu/Prefab/FirstPlayerNameModal.json",
       "プレイヤー名は#文字以内",
       {ConstantOf(EnumConfig::USER_NAME_LENGTH_MAX)}},
      {"UI/Menu/Prefab/UserProfileMessageEditModal.json",
       "コメントは#文字以内",
       {ConstantOf(EnumConfig::USER_COMMENT_LENGTH_MAX)}},
  };
  for (auto& [file, words, numbers] : guides) {
    SCOPED_TRACE(words);
    std::string pattern = words, text = Content::Read(file).value_or("");
    pattern.replace(pattern.find('#'), 1, "([0-9,]+(?:、[0-9,]+)*)");
    std::smatch found;
    ASSERT_TRUE(std::regex_search(text, found, std::regex(pattern))) << file << " says something else";
    EXPECT_EQ(NumbersIn(found[1]), numbers);
  }
}

// Disasters count their points as certificates.
TEST_F(GuideTest, CertificatesAreSheets) {
  for (const Disaster& disaster : Disasters())
    EXPECT_EQ(ResourceCommon::AmountText(EnumItemType::EVENT_POINT, disaster.certificateId, 3), "3枚")
        << disaster.certificateId.view();
}

// "森の敵には、火がよく効きます", "竜は水を苦手としています"
TEST_F(GuideTest, AWeaknessIsOne) {
  auto enemy = [](const char* id) { return MasterBattleEnemyTavrin::Instance().Get(id); };
  for (const String& resistance :
       {enemy("enemy_slime")->ResistFire, enemy("enemy_wolf")->ResistFire, enemy("enemy_dragon")->ResistWater})
    EXPECT_TRUE(resistance.Contains("weak")) << resistance.view();
}

template <class... Missions>
void CheckGoals() {
  Player player;
  auto check = [&](const auto& mission) {
    auto kind = static_cast<EnumGameMissionConditionType>(mission.ConditionType);
    if (!IsId(mission.Id) || kind == EnumGameMissionConditionType::QUEST_CLEAR_QUEST_GROUP) return;  // "all"
    std::uint32_t goal = ProgressOf(player, mission.ConditionType, mission.ConditionId).goal;
    EXPECT_TRUE(goal == 1 || std::ranges::count(NumbersIn((mission.DisplayName + mission.Description).str()), goal))
        << mission.Id.view() << " asks for " << goal << ": " << mission.DisplayName.view();
  };
  (std::ranges::for_each(Missions::Instance().Records(), check), ...);
}

TEST_F(GuideTest, AMissionTellsItsGoal) {
  CheckGoals<MasterGameMissionBeginner, MasterGameMissionDaily, MasterGameMissionWeekly, MasterGameMissionRegular,
             MasterGameMissionLimited>();
}

TEST_F(GuideTest, OrbsForMoneyAreAsManyAsTold) {
  for (auto& item : MasterShopMoneyItem::Instance().Records()) {
    if (item.ShopId != "orb") continue;
    std::uint64_t amount = 0;
    for (auto& orbs : MasterShopMoneyDistribute::Instance().GetList(item.Product)) amount += orbs.ItemAmount;
    EXPECT_EQ(NumbersIn(item.DisplayName.str())[0], amount) << item.CatalogId.view();
  }
}

// "挑戦する" opens the screen where it is done.
TEST_F(GuideTest, AMissionsButtonLeadsToItsScreen) {
  using Kind = EnumGameMissionConditionType;
  using Way = EnumGameMissionJumpSceneType;
  const std::pair<Kind, Way> places[] = {{Kind::FAVORITE_TAG_SET, Way::NONE},  // of the menu
                                         {Kind::GACHA_EXECUTE, Way::GACHA},
                                         {Kind::LEVELUP_TAVRIN_RIDER, Way::LEVELUP},
                                         {Kind::TAVRIN_EGG_HATCH, Way::BUILDUP_LEVELS},
                                         {Kind::TAVRIN_TRANSPLANT, Way::LEVELUP},
                                         {Kind::OBSERVATION_START, Way::LEVELUP},
                                         {Kind::OBSERVATION_RETURN, Way::LEVELUP},
                                         {Kind::ACCESSORY_SKILL_CHANGE_COUNT, Way::LEVELUP},
                                         {Kind::FRIEND_LIKE_COUNT, Way::FRIEND},
                                         {Kind::BATTLE_ARENA_PLAY, Way::QUEST_BATTLE_ARENA},
                                         {Kind::TOWER_FLOOR_CLEAR, Way::TOWER}};
  auto check = [&](const auto& mission) {
    for (auto& [kind, way] : places)
      if (mission.ConditionType == Number(kind)) EXPECT_EQ(mission.JumpSceneType, Number(way)) << mission.Id.view();
  };
  std::ranges::for_each(MasterGameMissionBeginner::Instance().Records(), check);
  std::ranges::for_each(MasterGameMissionDaily::Instance().Records(), check);
  std::ranges::for_each(MasterGameMissionWeekly::Instance().Records(), check);
  std::ranges::for_each(MasterGameMissionLimited::Instance().Records(), check);
}

// For a player who has just met the release's condition.
TEST_F(GuideTest, WhatIsAnnouncedCanBePlayed) {
  using enum EnumQuestCategory;
  const QuestFamily& story = QuestFamily::Of(STORY_QUEST);
  for (auto [content, category] : {std::pair("イベントクエスト", EVENT_QUEST),
                                   {"デイリークエスト", DAILY_QUEST},
                                   {"チャレンジクエスト", CHALLENGE_QUEST},
                                   {"龍天災", DRAGON_HEAVEN_DISASTER_QUEST}}) {
    auto last = story.GetQuest(MasterContentRelease::Instance().Get(content)->ConditionQuest);
    Player player;
    for (auto& chapter : story.GetNodes())
      for (auto& quest : story.GetQuestsOfNode(chapter->Id))
        if (quest->RecordSerialNo <= last->RecordSerialNo && quest->QuestDifficulty == last->QuestDifficulty)
          player.quests.Add(New<ClearedQuest>(ClearedQuest{STORY_QUEST, quest->Id, 1}));
    ASSERT_TRUE(IsContentOpen(player, content));
    EXPECT_TRUE(IsUnlocked(player, category, *QuestFamily::Of(category).GetNodes()[0])) << content;
  }
}

}  // namespace
}  // namespace velden::sandbox
