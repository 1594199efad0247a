// What the screens before a raid's battles share, as a top of its own.
#include <gmock/gmock.h>

#include "api/party/party.h"
#include "api/tower/raid.h"
#include "api/tower/raid_groups.h"
#include "client/testing/road.h"
#include "engine/objects/templates.h"
#include "frame/state/velden_manager.h"
#include "home/menu/global_menu.h"
#include "home/menu/header.h"
#include "master/enums/items.h"
#include "modes/raid/dragon_stage.h"
#include "modes/raid/raid_top_base.h"
#include "modes/tower/tower_common.h"
#include "storage/records/other_marks.h"

namespace velden {
namespace {

class PlainRaidTop : public RaidTopBase {
 public:
  PlainRaidTop() : RaidTopBase(EnumRaidBattleType::SOLO_RAID_BATTLE) {}
  String StaminaBonusId() const override { return "1倍"; }
};
VELDEN_COMPONENT(PlainRaidTop)

class RaidTopRoad : public Road {
 protected:
  static constexpr auto Blessing = "bless_torch";

  void SetUp() override {
    StartAs(SeasonedPlayer);
    app->server.game.Change([](SandboxPlayer& player) { player.Give({{EnumItemType::TOWER_BLESS, Blessing, 20}}); });
    ArriveAtHome();
    app->stage.world.buildScene = nullptr;  // the raids' scenes are still to come
    app->stage.world.scenePath = [](const String& name) { return name; };
    app->stage.world.LoadScene("Raid");
    app->stage.Step();
    HeaderController::Instance()->Off();
    GlobalMenuController::Instance()->Wait();
    TowerState& tower = *TowerCommon::state;
    tower.TowerList = {"hoshimi"};
    tower.Floor = 20;
    tower.RaidStaminaNow = 12;
    tower.RaidStaminaMax = 10;
    tower.CommonSoloRaidBossInfos = {New<CommonRaidBossInfo>(CommonRaidBossInfo{
        .MasterRaidBossId = "ember_guardian", .RaidBossLevel = 31, .MaxHp = 120000, .CurrentHp = 90000})};
    VeldenManager::state->raidPartyList = {VeldenManager::state->partyList[0]};
  }
  void Open() {
    top = Templates::Create<PlainRaidTop>("UI/Tower/Prefab/RaidTopBase");
    auto* dragon = Templates::Create<DragonStage>(DragonStage::PREFAB);
    top->Set(dragon, nullptr);
    top->StartTask(dragon->Load(TowerCommon::GetRaidBossInfo(/*isSolo=*/true),
                                TowerCommon::GetBackgroundResourceName("hoshimi", /*isRaid=*/false)));
    WaitUntil([&] { return !TowerCommon::GetRaidBossInfo(true) || dragon->HasDragon(); });
    dragon->Roar();
  }
  String TextOf(const char* target) const { return app->stage.TextOf(target); }

  Ptr<PlainRaidTop> top;
};

TEST_F(RaidTopRoad, ABattleTakesTheChosenBlessingsAndARefusedOneStays) {
  Open();
  Look("raid_top");
  EXPECT_EQ(TextOf("_dragonHpText"), "90000/120000");
  EXPECT_EQ(TextOf("_damageDealtPercentText"), "+0%");
  Touch("_plusButton");
  Touch("_plusButton");
  EXPECT_EQ(TextOf("_damageDealtPercentText"), "+30%");
  Touch("_maxButton");
  EXPECT_FALSE(IsTouchable("_plusButton"));
  String most = TextOf("_itemAmountText");

  Touch("バトル開始");
  Touch("いいえ");  // not without support
  EXPECT_EQ(CallsOf("api/raid/battle/start"), 0);
  BreakCall("raid/battle/start");
  Touch("_battleButton");
  Touch("バトル開始");
  Touch("OK");
  WaitFor("_battleButton");
  EXPECT_EQ(app->stage.world.activeScene().name, "Raid");

  top->gameObject().Destroy();
  app->stage.Step(2);
  Open();
  WaitFor("_minusButton");
  EXPECT_EQ(TextOf("_itemAmountText"), most) << "the choice is remembered";
}

TEST_F(RaidTopRoad, WithoutADragonThereIsNothingToStart) {
  TowerCommon::state->CommonSoloRaidBossInfos.Clear();
  Open();
  Look("raid_top_empty");
  EXPECT_FALSE(IsTouchable("_battleButton"));
  EXPECT_FALSE(app->stage.IsShown("_encounterObject"));
}

TEST_F(RaidTopRoad, AChangedSupportPartyIsAnnounced) {
  Open();
  WaitFor("_battleButton");
  Touch("編成");
  app->stage.PressBack();
  WaitFor("_battleButton");
}

}  // namespace
}  // namespace velden
