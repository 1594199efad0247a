// A seasoned player fights by touches: by hand, automatically, with the memory stone, and not to the end.
#include <gmock/gmock.h>

#include "battle/flow/battle_conductor.h"
#include "battle/hud/head_menu.h"
#include "battle/hud/skill_button.h"
#include "battle/staging/battle_screen.h"
#include "client/testing/quest_ways.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/memory_stone.h"
#include "combat/units/battle_units.h"
#include "combat/units/skill_choice.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "frame/popups/questions.h"
#include "frame/scenes/fade.h"
#include "frame/scenes/scene_history.h"
#include "state/user_local_data.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

using testing::Contains;

class BattleHudRoad : public QuestWays {
 protected:
  static constexpr auto Quest = "第1章_バトルクエスト_2_N";

  void SetUp() override {
    StartAs(SeasonedPlayer);
    ShowBattles();
    ArriveAtHome();
    TouchQuest(EnumQuestCategory::STORY_QUEST, Quest);
    StartOpenedQuest();
    ASSERT_TRUE(WaitForChoice());
  }
  static BattleConductor& Battle() { return *BattleCommon::BattleConductor; }
  static BaseBattleUnit& Actor() { return *Battle().ActingUnit(); }
  static bool IsDecided() { return Battle().Phase() == BATTLE_PHASE::CLEAR || Battle().Ending(); }

  bool WaitForChoice() {  // false: the battle was decided first
    WaitUntil([&] { return IsTouchable("_FightBtn") || (BattleCommon::BattleConductor && IsDecided()); }, 120);
    return !IsDecided();
  }
  // Touches the most expensive attack that can be used, or else the plain one.
  void TouchStrongestAttack() {
    SkillButton* best = nullptr;
    for (auto* button : app->stage.Find("SkillSelect").GetInChildren<SkillButton>()) {
      BattleActiveSkillBase* skill = button->activeSkill();
      if (button->State != SkillButton::STATE::USABLE || skill->SkillTypeMain != EnumBattleSkillType::DAMAGE) continue;
      if (!best || skill->BaseSpCost > best->activeSkill()->BaseSpCost) best = button;
    }
    Touch(best ? best->gameObject().name.str().c_str() : "_FightBtn");
  }
  void TouchLastEnemy() {
    WaitFor("_ReturnBtn");
    const auto& enemies = BattleCommon::Battle->units.EnemyList;
    int index = enemies.Count() - 1;
    while (enemies[index]->IsDeadOrVanished()) --index;
    int expectedNo =
        IsTouchable("_AllUnitBtn") || IsTouchable("_RandomUnitBtn") ? AllTargetsNo : enemies[index]->UnitNo;
    Touch(Format("_enemyCard{0}/_Button", index).str().c_str());
    EXPECT_EQ(Actor().ChosenTargetNo, expectedNo);
  }
  // Names what is drawn over an enemy's middle; empty: nothing.
  std::string WhatCoversTheEnemies() {
    for (const BaseBattleUnit* enemy : BattleCommon::Battle->units.EnemyList)
      for (const Graphic* graphic : World::Current().FindAll<Graphic>()) {
        const Transform& place = graphic->gameObject().transform;
        Vector2 middle = Interface::FromScreen(place, BattleScreen::SpotOf(*enemy).value().center);
        if (graphic->color->a > 0 && place.LocalRect().Contains(middle) && app->stage.IsShown(*graphic))
          return graphic->gameObject().Path().str();
      }
    return "";
  }
  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
};

TEST_F(BattleHudRoad, SeveralWavesAreWonByHand) {
  std::uint32_t exp = PlayerOnServer().exp;
  Look("battle_skill_choice");
  EXPECT_EQ(WhatCoversTheEnemies(), "");
  app->stage.Press("_ActiveSkillControllerList1");
  app->stage.Wait(0.8);
  EXPECT_EQ(app->stage.TextOf("_SkillNameTxt"), app->stage.TextOf("_ActiveSkillControllerList1/_ActiveSkillNameTxt"));
  EXPECT_EQ(WhatCoversTheEnemies(), "");
  app->stage.Release();
  app->stage.Wait(0.3);
  EXPECT_FALSE(app->stage.IsShown("SkillInfoWindow"));
  EXPECT_EQ(Battle().Phase(), BATTLE_PHASE::SKILL_SELECT);

  TouchStrongestAttack();
  WaitFor("_ReturnBtn");
  app->stage.Wait(1);
  Look("battle_target_choice");
  EXPECT_EQ(WhatCoversTheEnemies(), "");
  SceneHistory::state->history.push_back({SceneHistory::state->previousScene});  // gives the back key somewhere to go
  Tell("お知らせ", "戦闘中です。");
  app->stage.Wait(0.5);
  app->stage.PressBack();  // only answers the popup
  WaitUntil([] { return !Popup::IsAnyOpen(); });
  EXPECT_TRUE(Actor().ChosenSkill);
  app->stage.PressBack();
  EXPECT_EQ(Actor().ChosenSkill, nullptr);
  EXPECT_FALSE(FadeInOut::Instance()->IsFadingOrCovered());

  std::set<const BaseBattleUnit*> firstEnemies;
  while (WaitForChoice()) {
    firstEnemies.insert(BattleCommon::Battle->units.EnemyList[0]);
    TouchStrongestAttack();
    TouchLastEnemy();
  }
  EXPECT_GT(firstEnemies.size(), 1u);  // one for each wave
  EXPECT_EQ(Battle().Phase(), BATTLE_PHASE::CLEAR);
  WaitUntil([&] { return BattleCommon::IsViewBusy(Lane::BANNER) || Battle().Ending(); });
  app->stage.Wait(0.7);
  EXPECT_FALSE(app->stage.IsShown("_menuBtn"));
  float speed = std::exchange(app->stage.world.timeScale, 0);
  Look("battle_victory");
  app->stage.world.timeScale = speed;
  WaitForScene("QuestResult");
  EXPECT_GT(PlayerOnServer().exp, exp);
}

TEST_F(BattleHudRoad, AutomaticPlayIsSwitchedOnAndOffBeforeARetreat) {
  Touch("_autoBtn");
  EXPECT_TRUE(app->stage.IsShown("_attackAutoObj"));
  Touch("_speedBtn");
  EXPECT_EQ(app->stage.world.timeScale, 2);
  EXPECT_EQ(UserLocalData::Load()->AutoType, static_cast<int>(AUTO_TYPE::AUTO_ATTACK));
  const BaseBattleUnit* first = &Actor();
  WaitUntil([&] { return Battle().Phase() == BATTLE_PHASE::ATTACK_START; });
  EXPECT_EQ(&Actor(), first) << "it acts at once";
  EXPECT_EQ(Actor().ChosenSkill, Actor().PlainAttack);
  WaitUntil([this] { return !app->stage.IsShown("_FightBtn"); });
  Touch("_autoBtn");
  EXPECT_TRUE(app->stage.IsShown("_skillAutoObj"));
  float speed = std::exchange(app->stage.world.timeScale, 0);
  Look("battle_automatic");
  app->stage.world.timeScale = speed;
  Touch("_autoBtn");
  EXPECT_FALSE(Battle().IsAutoMode());
  ASSERT_TRUE(WaitForChoice());

  std::uint32_t exp = PlayerOnServer().exp;
  app->stage.PressBack();
  WaitFor("_retireBtn");
  EXPECT_EQ(app->stage.world.timeScale, 0);
  Look("battle_menu");

  Touch("_missionControllerList0/ItemThumbnail");
  WaitFor("ThumbnailDetailModal/_buttonClose");
  app->stage.Pause();  // the pause replaces the menu, and what was opened from it
  app->stage.Resume();
  Look("battle_pause");
  EXPECT_FALSE(Battle().IsMenuOpen());
  EXPECT_EQ(app->stage.world.timeScale, 0);
  Touch("バトルに戻る");
  EXPECT_EQ(app->stage.world.timeScale, 2);
  EXPECT_FALSE(app->stage.IsShown("ThumbnailDetailModal"));

  std::filesystem::path draft = (LocalSaveManager::SavePath() + "/option.dat.new").str();
  std::filesystem::create_directories(draft / "in the way");  // as on a full disk, nothing can be written
  Touch("_menuBtn");
  Touch("設定");
  Look("battle_menu_settings");
  Touch("_soundMuteSettingToggle0");
  app->stage.PressBack();
  WaitFor("OK");
  Look("battle_settings_not_saved");
  Touch("OK");
  std::filesystem::remove_all(draft);

  Touch("_menuBtn");
  Touch("_retireBtn");
  Look("battle_retire");
  app->stage.PressBack();  // closes only the question
  EXPECT_TRUE(Battle().IsMenuOpen());
  Touch("_retireBtn");
  Touch("リタイアする");
  WaitForScene("QuestStorySelect");
  EXPECT_EQ(CountCalls("api/quest/battle/retire"), 1);
  EXPECT_FALSE(PlayerOnServer().run);
  EXPECT_EQ(PlayerOnServer().exp, exp);
  EXPECT_EQ(app->stage.world.timeScale, 1);
}

TEST_F(BattleHudRoad, ABattleThatHasFailedIsLeftAlsoAfterTheAppWasAway) {
  app->stage.Find("_menuBtn").GetInParents<HeadMenu>()->gameObject().Destroy();
  Touch("_FightBtn");
  TouchLastEnemy();
  WaitFor("タイトル");
  app->stage.ExpectLog(LogKind::EXCEPTION, "a missing object was used");
  app->stage.Pause();
  app->stage.Resume();
  Touch("タイトル");
  WaitForScene("Title");
}

TEST_F(BattleHudRoad, AFullMemoryStoneIsArmedAndUsed) {
  BattleMemoryStone& stone = BattleCommon::Battle->memoryStone;
  Touch("_StoneButton");
  EXPECT_FALSE(stone.IsArmed);
  EXPECT_EQ(app->stage.TextOf("_captionText"), "チャージ中");
  Look("battle_stone_charging");
  app->stage.Press("_StoneButton");
  app->stage.Wait(0.8);
  EXPECT_THAT(Texts(), Contains("攻撃時にダメージアップ効果"));
  app->stage.Release();

  stone.ChargePoints = BattleCommon::Battle->units.FullStoneCharge - 1;  // as after a long fight
  Touch("_FightBtn");
  TouchLastEnemy();
  ASSERT_TRUE(WaitForChoice());
  EXPECT_EQ(app->stage.TextOf("_captionText"), "使用可能");
  Touch("_StoneButton");
  Touch("_StoneButton");  // too soon to disarm it
  EXPECT_TRUE(stone.IsArmed);
  app->stage.Wait(0.5);
  Look("battle_stone_armed");

  Touch("_FightBtn");
  TouchLastEnemy();
  WaitUntil([&] { return app->stage.IsShown("MemoryStoneScene"); });
  app->stage.Wait(1.1);
  float speed = std::exchange(app->stage.world.timeScale, 0);
  Look("battle_stone_start");
  app->stage.world.timeScale = speed;
  WaitUntil([&] { return stone.IsBonusOn; });
  EXPECT_FALSE(app->stage.IsShown("MemoryStoneScene"));
  EXPECT_EQ(BattleCommon::Battle->missions.MemoryStoneUses, 1u);
  ASSERT_TRUE(WaitForChoice());
  EXPECT_EQ(app->stage.TextOf("_captionText"), "使用済み");
}

}  // namespace
}  // namespace velden
