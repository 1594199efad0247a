// The scenes "RaidBattleResult" and "RaidResult": each fetches what its screen tells of, and shows it before the tower.
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "basics/dont_destroy_object_manager.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/popups/loading_disp.h"
#include "frame/scenes/fade.h"
#include "modes/raid/result/battle_result.h"
#include "modes/raid/result/defeat_result.h"
#include "modes/tower/tower_flow.h"
#include "sound/players/audio_stream_request.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_rankings.h"

namespace velden {
namespace {

class RaidResultScene : public VeldenBaseController {
 public:
  void Setup() override {
    GlobalMenuController::Instance()->Wait();
    HeaderController::Instance()->Off();
    bool showsLastPicture = DontDestroyObjectManager::Instance()->gameObject().Find("ScreenShotCamera");
    if (!showsLastPicture) FadeInOut::Instance()->ForceOut(0, 0, 0);
    StartTask(Load());
  }

 protected:
  virtual Task Fetch() { co_return; }
  virtual void Open() = 0;
  template <class Screen>
  static Screen* Create() {
    return Templates::Create<Screen>(Screen::PREFAB);
  }

 private:
  Task Load() {
    LoadingHold loading;
    co_await Fetch();
    auto* jingles = World::Current().Create<AudioStreamRequest>("TowerStreamObject");  // found by its name
    jingles->Load("Sound/se/jingle_str/snd_jingle_str_stqr");
    Templates::Create("UI/Tower/Prefab/RaidResultSky");
    Open();
    loading.Release();
    if (FadeInOut::Instance()->IsFading())
      FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  }
};

}  // namespace

class RaidBattleResultSceneController : public RaidResultScene {
  // After the last blow, for the group's result that follows. If others were quicker, theirs is the defeat. Without an
  // answer that result has less to show.
  Task Fetch() override {
    const TowerState& tower = *TowerCommon::state;
    const OutputRaidBattleEnd& battle = *tower.CurrentRaidBattleEndInfo;
    if (tower.RaidBattleType != EnumRaidBattleType::RAID_BATTLE || battle.CurrentHp) co_return;
    co_await (battle.Damage ? TowerFlow::ApiExecuteDefeatMySelf(this) : TowerFlow::ApiExecuteDefeatOther(this))
        .IgnoringResult();
  }
  void Open() override { Create<UICanvasRaidBattleResultController>(); }
};
VELDEN_COMPONENT(RaidBattleResultSceneController)

class RaidResultSceneController : public RaidResultScene {
  void Open() override {
    using enum UICanvasRaidResultAttackController::RESULT_TYPE;
    const TowerState& tower = *TowerCommon::state;
    auto own = TowerRankings::GetMyRankingSummary(/*isBattleEnd=*/false);
    bool hasFought = (tower.IsFromBattle && tower.CurrentRaidBattleEndInfo->Damage) || !own || own->Damage;
    Create<UICanvasRaidResultAttackController>()->Set(hasFought ? TYPE_B601_01 : TYPE_NOT_ENTRY);
  }
};
VELDEN_COMPONENT(RaidResultSceneController)

}  // namespace velden
