// What follows a battle: a first clear, a loss, a skip, an event's drops, and servers that fail meanwhile.
#include <gmock/gmock.h>

#include "api/quest/quest_request.h"
#include "client/testing/road.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/state/velden_manager.h"
#include "master/system/user.h"
#include "net/web_request_manager.h"
#include "quest/quest_manager.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"

namespace velden {
namespace {

using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

class ResultRoad : public Road {
 protected:
  using enum EnumQuestCategory;
  static constexpr auto Hard1 = "第1章_バトルクエスト_1_H", Hard2 = "第1章_バトルクエスト_2_H";
  static constexpr auto Normal1 = "第1章_バトルクエスト_1_N";

  void StartWith(const std::function<void(SandboxPlayer&)>& change) {
    StartAs(SeasonedPlayer);
    app->server.game.Change(change);
    ArriveAtHome();
  }
  void Fight(EnumQuestCategory category, const char* questId) {
    Ptr<QuestManager> quest = QuestManager::KeepFor({"Battle", "QuestResult", "QuestStorySelect"});
    quest->QuestCategory = category;
    quest->QuestId = questId;
    auto* owner = app->stage.world.Create<Component>("Sender");
    Started run = owner->StartTask(
        WebRequestManager::OrderExecute(owner, {QuestRequest::StartBattle(category, questId, false, false)})
            .IgnoringResult());
    WaitUntil([&] { return run.IsOver(); });
    app->stage.world.LoadScene("Battle");
    FightBattle();
  }
  // Skips and confirms everything, up to the last page.
  void PageToTheEnd() {
    WaitUntil([&] {
      for (const char* target : {"閉じる", "_btnSkip", "_okButton", "BattleResult(Clone)/_skipButton"})
        if (IsTouchable(target)) app->stage.Tap(target);
      return IsTouchable("クエスト一覧");
    });
  }
  void Break(const std::string& call) {
    constexpr auto Error = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})";
    app->server.On("api/" + call, {.status = 400, .body = Error});
  }
  void Mend(const std::string& call) {
    app->server.On("api/" + call, [this](const FakeCall& sent) { return app->server.Answer(sent); });
  }

  std::vector<std::string> Texts() const { return app->stage.Texts(); }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }
  String Scene() const { return app->stage.world.activeScene().name; }
  SandboxPlayer& OnServer() { return app->server.game.player; }
  static std::uint32_t Kurel() { return VeldenManager::GetItemAmount(EnumItemType::CURRENCY, "クレル"); }
};

TEST_F(ResultRoad, AFirstClearLevelsUpAndOpensTheNextQuest) {
  StartWith([](SandboxPlayer& player) {
    std::uint32_t next = 0;
    for (std::uint32_t level = 1; level <= player.Level(); ++level)
      next += MasterUserLevelExp::Instance().Get(level)->Exp;
    player.exp = next - 25;
  });
  std::uint32_t exp = OnServer().exp;
  Fight(STORY_QUEST, Hard1);

  WaitFor("BattleResult(Clone)/_skipButton");
  EXPECT_EQ(TextOf("_lvText"), "30");
  EXPECT_EQ(TextOf("_nextLvupExpText"), "25");
  WaitUntil([&] { return app->stage.IsShown("_lvupPopup"); });
  Look("result_level_up");
  EXPECT_EQ(TextOf("_newLvText"), "31");
  EXPECT_EQ(TextOf("_afterStaminaText"), ToText(OnServer().stamina));
  Touch("BattleResult(Clone)/_skipButton");
  WaitFor("_okButton");
  Look("result_experience");
  EXPECT_EQ(TextOf("_expGauge/_getExpText"), Format("+{0}", OnServer().exp - exp));
  EXPECT_THAT(Texts(), IsSupersetOf({"草原のぷるり", "Hard", "ミッションリスト"}));

  app->stage.PressBack();  // pages on, as OK does
  WaitUntil([&] { return app->stage.IsShown("タヴリン熟練度") && IsTouchable("_okButton"); });
  Look("result_proficiency");
  EXPECT_THAT(Texts(), IsSupersetOf({"ホムラ", "+60"}));

  Touch("_okButton");
  WaitUntil([&] { return app->stage.IsShown("初回クリア報酬") && IsTouchable("_okButton"); });
  Look("result_first_rewards");
  EXPECT_THAT(Texts(), Contains("ミッション１クリア報酬"));

  Touch("_okButton");
  WaitFor("クエスト一覧");
  Look("result_drops");
  EXPECT_THAT(Texts(), IsSupersetOf({"クレル報酬", "ランダムドロップ報酬"}));
  EXPECT_THAT(Texts(), Not(Contains("初回クリア報酬")));
  EXPECT_EQ(TextOf("_afterStamina"), ToText(OnServer().stamina - 10));
}

TEST_F(ResultRoad, ALostBattleIsTriedAgainOnceTheServersAnswer) {
  StartWith([](SandboxPlayer& player) {
    for (auto& rider : player.riders) rider->level = 1;
    for (auto& tavrin : player.tavrins) tavrin->level = 1;
    for (int i : {1, 2}) *player.parties[0]->tags[i] = {};
  });
  Fight(STORY_QUEST, Hard1);
  WaitFor("もう一度挑戦");
  Look("result_lost");
  EXPECT_FALSE(OnServer().run);
  std::uint32_t stamina = OnServer().stamina;

  Break("quest/battle/start");
  Touch("もう一度挑戦");
  Touch("OK");
  WaitFor("もう一度挑戦");
  app->stage.Wait(1);
  EXPECT_THAT(Texts(), Contains("QUEST FAILED"));
  EXPECT_EQ(CallsOf("api/kpi/hint"), 0);

  Mend("quest/battle/start");
  Touch("もう一度挑戦");
  WaitUntil([&] { return CallsOf("api/kpi/hint") == 1; });
  ASSERT_TRUE(OnServer().run);
  EXPECT_EQ(OnServer().stamina, stamina - 10);
}

TEST_F(ResultRoad, ASkipShowsItsResultAlsoWhenOnlyTheRefreshFails) {
  StartWith([](SandboxPlayer&) {});
  Fight(STORY_QUEST, Normal1);
  PageToTheEnd();
  std::uint32_t stamina = OnServer().stamina, exp = OnServer().exp;

  Break("quest/battle/skip");
  Touch("スキップ");
  Touch("バトル開始");
  Touch("OK");
  EXPECT_EQ(OnServer().stamina, stamina);

  Mend("quest/battle/skip");
  Break("quest/skip_info");
  Touch("スキップ");
  Touch("_plusButton");
  Touch("_plusButton");
  Look("skip_count");
  EXPECT_EQ(TextOf("_staminaAfterText"), ToText(stamina - 15));
  Touch("バトル開始");
  Touch("OK");
  WaitFor("_okButton");
  Look("skip_result");
  EXPECT_EQ(TextOf("_expGauge/_getExpText"), "+60");
  EXPECT_THAT(Texts(), Not(Contains("ミッションリスト")));
  EXPECT_EQ(OnServer().exp, exp + 60);
  EXPECT_EQ(OnServer().stamina, stamina - 15);
  EXPECT_EQ(CallsOf("api/quest/battle/result_end"), 1);
}

}  // namespace
}  // namespace velden
