// A seasoned player learns party skills, gives one to a party and fights with it; also with failing servers.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "client/testing/party_ways.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "combat/units/unit_player.h"
#include "engine/ui/input/scroll_rect.h"
#include "frame/menu/footer_menu.h"
#include "state/holdings.h"
#include "state/roster/party_skill.h"
#include "state/roster/party_skill_mark.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

using testing::IsSupersetOf;

class PartySkillsRoad : public PartyWays {
 protected:
  void StartWithNotes(std::uint32_t amount) {
    StartAs(SeasonedPlayer);
    app->server.game.Change(
        [&](SandboxPlayer& player) { player.Take({{EnumItemType::MISC, Note, Notes() - amount}}); });
    ArriveAtHome();
  }
  void OpenLearning() {
    Touch("_buildupButton");
    WaitFor("_breedBuildupButton");
    Touch("_partySkillButton");
  }
  void OpenSetScreen() {
    WaitForPartyEditor();
    Touch(IsTouchable("PartyEdit/_partySkillButton") ? "PartyEdit/_partySkillButton" : "_partySkillNotSetButton");
    WaitFor("_skillLearnButton");
  }

  // Finds the row with this text in a list, and scrolls it into the middle.
  GameObject& Row(const char* list, const char* text) {
    WaitFor(list);
    Stage& stage = app->stage;
    GameObject& view = stage.Find(list);
    GameObject& content = *view.Get<ScrollRect>()->content;
    content.transform.anchoredPosition.y = 0;
    for (int turns = 0; turns < 100; ++turns) {
      stage.Step(2);
      for (auto* label : content.GetInChildren<TextElement>()) {
        if (!label->IsActive() || label->text.value != text) continue;
        GameObject* row = &label->gameObject();
        while (row->parent() != &content) row = row->parent();
        if (std::abs(stage.MiddleOf(*row).y - stage.MiddleOf(view).y) * 2 <=
            view.transform.Size().y - row->transform.Size().y + 2)
          return *row;
      }
      content.transform.anchoredPosition.y += 100;
    }
    throw std::runtime_error(std::string("no row shows ") + text);
  }
  void TouchInRow(const char* list, const char* text, const char* button) {
    app->stage.Tap(*Row(list, text).FindDeep(button));
  }
  void Learn(const char* name) { TouchInRow("_verticalAcquireController", name, "_executeButton"); }
  void PassShowAndResult() {
    Touch("PartySkillLearnShow/_staging");
    Touch("PartySkillResultModal/_buttonClose");
  }

  std::uint32_t Notes() const { return app->server.game.player.AmountOf(EnumItemType::MISC, Note); }
  std::uint32_t StoredLevel(const char* tree) const {
    for (auto& skill : app->server.game.player.partySkills)
      if (skill->id == tree) return skill->level;
    return 0;
  }
  String StoredSkill() const { return app->server.game.player.parties[0]->partySkill; }

  static constexpr auto Note = "party_skill_note";
  static constexpr auto Levels = "PartySkillLevelsModal/_verticalController";
  static constexpr auto Choices = "PartyCharacteristicSet/_verticalController";
};

TEST_F(PartySkillsRoad, ASkillIsLearnedRaisedAndSetAndTheNextBattleHasIt) {
  StartWithNotes(16);
  OpenPartyEditor();
  OpenSetScreen();
  Touch("_skillLearnButton");
  WaitFor("_verticalAcquireController");
  Look("party_skill_learn");
  EXPECT_FALSE(PartySkillMark::Instance()->IsNew());

  // The first level's condition is met; the second level costs notes.
  Learn("雨やどり");
  Touch("PartySkillLearnShow/_staging");
  WaitFor("PartySkillResultModal/_buttonClose");
  Look("party_skill_first_level");
  EXPECT_TRUE(app->stage.IsShown("_setHint"));
  Touch("PartySkillResultModal/_buttonClose");
  EXPECT_EQ(Notes(), 16u);
  WaitFor("Lv.2修得");
  Look("party_skill_next_level");
  Touch("Lv.2修得");
  WaitFor("_confirmButton");
  Look("party_skill_confirm");
  EXPECT_EQ(app->stage.TextOf("_afterText"), "8");
  Touch("_confirmButton");
  WaitUntil([&] { return app->stage.IsShown("特性修得！"); });
  Look("party_skill_show");
  WaitFor("PartySkillResultModal/_buttonClose");
  Look("party_skill_result");
  EXPECT_FALSE(app->stage.IsShown("_setHint"));
  app->stage.PressBack();
  Touch("修得済");
  Look("party_skill_learned");
  EXPECT_EQ(StoredLevel("rain_shelter"), 2u);
  EXPECT_EQ(Notes(), 8u);
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"修得済のパーティ特性一覧です", "雨やどり", "Lv.2/2", "8"}));

  app->stage.PressBack();
  WaitFor("_skillLearnButton");
  app->stage.Tap(Row(Choices, "雨やどり"));
  app->stage.Wait(0.6);
  Look("party_skill_set");
  Touch("_skillSetButton");
  WaitForPartyEditor();
  EXPECT_EQ(StoredSkill(), "rain_shelter");
  EXPECT_EQ(app->stage.TextOf("_partySkillNameText"), "雨やどり");
  OpenSetScreen();
  Look("party_skill_in_use");
  EXPECT_TRUE(app->stage.IsShown("設定中"));
  app->stage.PressBack();
  WaitForPartyEditor();

  Touch("_dispChangeButton");
  app->stage.Wait(0.3);
  TouchOnTagCard(1, "_passiveSkillButton");
  WaitFor("PartyCharacteristicListModal/_buttonClose");
  Look("party_passive_list");
  EXPECT_EQ(app->stage.TextOf(*app->stage.Find("PartyCharacteristicListModal").FindDeep("_nameText")), "雨やどり");
  Touch("PartyCharacteristicListModal/_buttonClose");

  WaitForPartyEditor();
  TouchQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  StartOpenedQuest();
  WaitUntil([] { return BattleCommon::Battle && BattleCommon::Battle->units.PlayerList.Count() > 0; });
  for (const UnitPlayer* unit : BattleCommon::Battle->units.PlayerList) {
    EXPECT_EQ(unit->PassiveSkillList.at(0)->DisplayName, "雨やどり");
    EXPECT_EQ(unit->PassiveSkillList.at(0)->PartySkillLevel, 2u);
  }
}

TEST_F(PartySkillsRoad, NothingIsLearnedWithoutNotesOrAfterAFailureAndNothingIsPaidTwice) {
  StartWithNotes(15);
  SaveLocal(PartySkillNewsLocalData{});
  OpenLearning();
  WaitFor("PartyCharacteristicNewListModal/_buttonClose");
  Look("party_skill_notice");
  EXPECT_EQ(app->stage.TextOf(*app->stage.Find("PartyCharacteristicNewListModal").FindDeep("_nameText")),
            "はじめの一歩")
      << "it can be learned at once";
  Touch("PartyCharacteristicNewListModal/_buttonClose");

  Learn("星の道標");
  WaitFor("_confirmButton");
  Look("party_skill_five_conditions");
  BreakCall("party_skill/learn");
  Touch("_confirmButton");
  Touch("OK");
  WaitFor("_verticalAcquireController");
  EXPECT_EQ(PartySkill::GetPartySkillLevel("star_chart"), 0u);
  EXPECT_FALSE(app->stage.IsShown("PartySkillLearnShow"));
  MendCall("party_skill/learn");

  // Only the refresh fails: the level counts, and is not offered again.
  BreakCall("user/resource");
  Learn("星の道標");
  Touch("_confirmButton");
  Touch("OK");
  MendCall("user/resource");
  PassShowAndResult();
  Touch("PartySkillNextLevelModal/_buttonClose");
  EXPECT_EQ(Notes(), 0u);
  EXPECT_EQ(StoredLevel("star_chart"), 1u);

  int calls = CountCalls("party_skill/learn");
  Learn("星の道標");
  WaitFor("キャンセル");
  Look("party_skill_shortage");
  EXPECT_THAT(app->stage.Texts(), IsSupersetOf({"Lv.2/2", "特性修得の巻紙が足りません"}));
  EXPECT_FALSE(app->stage.Get<Button>("_confirmButton").interactable);
  Touch("キャンセル");
  WaitFor("_verticalAcquireController");
  app->stage.PressBack();
  WaitFor("_partySkillButton");
  EXPECT_EQ(CountCalls("party_skill/learn"), calls);
}

TEST_F(PartySkillsRoad, ASkillWhoseAnswerWasLostIsShownAsLearned) {
  StartWithNotes(15);
  OpenLearning();
  Learn("星の道標");
  LoseAnswerAndCancel("party_skill/learn", [this] { Touch("_confirmButton"); });
  PassShowAndResult();
  Touch("PartySkillNextLevelModal/_buttonClose");
  EXPECT_EQ(Notes(), 0u);
  EXPECT_EQ(Holdings::GetItemAmount(EnumItemType::MISC, Note), 0u);
  EXPECT_EQ(PartySkill::GetPartySkillLevel("star_chart"), 1u);
}

TEST_F(PartySkillsRoad, TheSetScreenRaisesInTheListOfLevelsAndGivesTheEditorBackAfterAFailure) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.partySkills.Add(New<sandbox::LearnedPartySkill>("first_step", 1u));  // it has no conditions
  });
  ArriveAtHome();
  OpenPartyEditor();
  String before = StoredSkill();
  OpenSetScreen();
  EXPECT_FALSE(app->stage.Get<Button>("_skillSetButton").interactable);

  TouchInRow(Choices, "朝の風", "_detailPartySkillButton");
  EXPECT_TRUE(Row(Levels, "Lv.1/3").FindDeep("_doneObject")->activeSelf());
  Look("party_skill_levels");
  EXPECT_EQ(app->stage.TextOf(*Row(Levels, "Lv.3/3").FindDeep("_lockText")), "Lv.2修得で解放");
  TouchInRow(Levels, "Lv.2/3", "_executeButton");
  PassShowAndResult();
  Touch("PartySkillNextLevelModal/_buttonClose");
  EXPECT_FALSE(Row(Levels, "Lv.3/3").FindDeep("_lockObject")->activeSelf());
  Touch("PartySkillLevelsModal/_buttonClose");
  Row(Choices, "Lv.2/3");

  auto choose = [&] {
    app->stage.Tap(Row(Choices, "はじめの一歩"));
    app->stage.Wait(0.6);
  };
  choose();
  EXPECT_EQ(app->stage.TextOf("_headerPanel/_nameText"), "はじめの一歩");
  choose();
  EXPECT_TRUE(app->stage.IsShown("パーティ特性なし"));
  choose();
  BreakCall("party/set/party");
  Touch("_skillSetButton");
  Touch("OK");
  WaitForPartyEditor();
  EXPECT_EQ(StoredSkill(), before);
  EXPECT_EQ(VeldenManager::state->roster->partyList[0]->PartySkill, before);
}

TEST_F(PartySkillsRoad, ElevenLevelsToLearnMakeTwoPagesAndNothingLearnedAnEmptyOne) {
  StartWithNotes(0);
  auto& trees = VeldenManager::state->roster->partySkillTrees;
  trees.Clear();
  for (int i = 0; i < 10; ++i) trees.Add(New<PartySkillTreeState>("first_step", 0u, 1u));
  trees.Add(New<PartySkillTreeState>("star_chart", 0u, 1u));
  OpenLearning();
  auto canTurn = [&](const char* button) { return app->stage.Get<Button>(button).interactable.value; };

  Touch("_lastButton");
  EXPECT_FALSE(Row("_verticalAcquireController", "星の道標").FindDeep("_useItemInfoObject")->activeSelf());
  EXPECT_EQ(app->stage.TextOf("_currentPageText"), "2");
  EXPECT_TRUE(canTurn("_previousButton") && !canTurn("_nextButton"));
  EXPECT_FALSE(app->stage.IsShown("はじめの一歩"));

  Touch("修得済");
  Look("party_skill_none_learned");
  EXPECT_TRUE(app->stage.IsShown("修得済のパーティ特性はありません"));
  EXPECT_EQ(app->stage.TextOf("_lastPageText"), "1");
  EXPECT_FALSE(canTurn("_previousButton") || canTurn("_nextButton"));
}

TEST_F(PartySkillsRoad, AChoiceOnTheSetScreensSecondPageOutlastsTurningBack) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenPartyEditor();
  auto& trees = VeldenManager::state->roster->partySkillTrees;
  trees.Clear();
  for (int i = 0; i < 30; ++i) trees.Add(New<PartySkillTreeState>("first_step", 1u, 1u));
  trees.Add(New<PartySkillTreeState>("morning_wind", 1u, 1u));
  OpenSetScreen();
  EXPECT_EQ(app->stage.TextOf("_lastPageText"), "2");
  auto isFramed = [&](const char* text) { return Row(Choices, text).FindDeep("_frame")->activeSelf(); };

  Touch("_nextButton");
  EXPECT_TRUE(isFramed("特性なし"));
  Look("party_skill_set_none");
  app->stage.Tap(Row(Choices, "朝の風"));
  app->stage.Wait(0.6);
  EXPECT_TRUE(isFramed("朝の風") && !isFramed("特性なし"));

  Touch("_firstButton");
  EXPECT_FALSE(isFramed("はじめの一歩"));
  EXPECT_EQ(app->stage.TextOf("_headerPanel/_nameText"), "朝の風");
  Touch("_skillSetButton");
  WaitForPartyEditor();
  EXPECT_EQ(StoredSkill(), "morning_wind");
}

TEST_F(PartySkillsRoad, LearningLeadsBackToThePartyThatWasOpen) {
  StartAs(SeasonedPlayer);
  app->server.game.Change([](SandboxPlayer& player) {
    player.partySkills.Add(New<sandbox::LearnedPartySkill>("first_step", 1u));  // it has no conditions
  });
  ArriveAtHome();
  String before = StoredSkill();
  OpenPartyEditor();
  constexpr int Empty = 4;  // so that it doesn't go on quests
  ShowParty(Empty);
  OpenSetScreen();
  Touch("_skillLearnButton");
  WaitFor("_verticalAcquireController");
  app->stage.Wait(1);
  Touch("_closeButton");
  WaitFor("_skillLearnButton");
  app->stage.Tap(Row(Choices, "はじめの一歩"));
  app->stage.Wait(0.6);
  Touch("_skillSetButton");
  WaitForPartyEditor();
  EXPECT_EQ(app->server.game.player.parties[Empty - 1]->partySkill, "first_step");
  EXPECT_EQ(StoredSkill(), before);
}

}  // namespace
}  // namespace velden
