#include <gmock/gmock.h>

#include "battle/skills/passive_skill.h"
#include "battle/testing/battle_stage.h"
#include "battle/unit_detail/unit_detail_popup.h"
#include "battle/units/battle_unit.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/theme.h"
#include "frame/helpers/define.h"
#include "frame/resources/message.h"

namespace velden {
namespace {

class UnitDetail : public BattleStage {
 protected:
  using enum Package059Controller::BLOCK_DETAIL_TYPE;

  void SetUp() override {
    SetQuest(EnumQuestCategory::STORY_QUEST, "第2章_バトルクエスト_3_N");
    QuestPlay& play = Begin({.autoType = AUTO_TYPE::NONE});
    ASSERT_TRUE(play.RunToChoice());
    hero = &play.Actor();
    auto* canvas = stage.world.Create<Canvas>("UnitDetail");
    canvas->sortingOrder = 300;
    canvas->gameObject().Add<Image>()->color = theme::Night;  // covers the battle's controls
    Started sheets = canvas->StartTask(Message::LoadMessageAssets(canvas));
    stage.WaitUntil([&] { return sheets.IsOver(); });
    popup = Templates::Create<Package059Controller>(Package059Controller::PREFAB, &canvas->gameObject());
  }
  std::vector<UiParts030Controller*> Rows() const { return popup->gameObject().GetInChildren<UiParts030Controller>(); }

  BaseBattleUnit* hero = nullptr;
  Ptr<Package059Controller> popup;
};

TEST_F(UnitDetail, ShowsATagWithItsAilmentAndPassiveSkills) {
  hero->AnomalyState.Execution(EnumBattleAnomaly::POISON);
  hero->AttributeResistance.AddSkillAmount(EnumAttribute::ICE, -200);
  popup->Init(*hero, PATIENCE);
  EXPECT_EQ(stage.TextOf("HpText/value"), Format("{0}/{1}", hero->ParamNowHp, hero->ParamMaxHp()));
  EXPECT_EQ(stage.TextOf("_anomaly/_nameText"), "毒");
  EXPECT_EQ(stage.Get<ResistanceTable>("_resistances").OfAttribute(3).color.value, Common::Define::PARAM_DOWN_COLOR);
  Look("unit_resistances");

  stage.Tap("特性");
  ASSERT_EQ(Rows().size(), hero->PassiveSkillList.size());
  Look("unit_passives");
  GameObject& button = *Rows().at(0)->gameObject().FindDeep("buttonObj");
  button.SetActive(true);
  stage.Step();
  stage.Press(button);
  EXPECT_EQ(stage.TextOf("passiveSkillDetailController/nameText"), hero->PassiveSkillList[0]->DisplayName);
  Look("unit_passive_held");
  stage.Release();
  EXPECT_FALSE(stage.IsShown("passiveSkillDetailController"));
}

TEST_F(UnitDetail, AnEnemyKeepsItsNumbersToItselfOnTheTabLastShown) {
  popup->Init(*hero, PASSIVE);
  BaseBattleUnit& enemy = *QuestPlay::Units().EnemyList[0];
  popup->Init(enemy, popup->nowDetailType);
  EXPECT_EQ(stage.TextOf("AtkText/value"), "？？？");
  EXPECT_EQ(stage.TextOf("SpText/value"), "？？？/？？？");
  EXPECT_EQ(stage.TextOf("HpText/value"), Format("{0}%", enemy.HpRate()));
  EXPECT_FALSE(stage.IsShown("AccessoryTotalButton"));
  EXPECT_EQ(Rows().size(), enemy.PassiveSkillList.size());
  Look("unit_enemy");
}

}  // namespace
}  // namespace velden
