// The scenes "RaidBattleResult" and "RaidResult": each fetches what its screen tells of, and shows it before the tower.
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/scene_opening.h"
#include "modes/raid/result/battle_result_screen.h"
#include "modes/raid/result/defeat_screen.h"
#include "modes/raid/result/result_calls.h"
#include "modes/tower/tower_music.h"
#include "quest/result/result_scene.h"
#include "sound/audio_access.h"
#include "sound/players/stream_player.h"
#include "sound/sound_numbers.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_rankings.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

class RaidResultScene : public ResultScene {
 protected:
  virtual TaskOf<RaidDefeat> FetchDefeat() = 0;
  virtual void Open(const RaidDefeat& defeat) = 0;
  template <class Screen>
  static Screen* Create() {
    return Templates::Create<Screen>(Screen::PREFAB);
  }

 private:
  Task Load() override {
    LoadingHold loading;
    RaidDefeat defeat = co_await FetchDefeat();
    TowerMusic::LoadJingles();
    Templates::Create("UI/Tower/Prefab/RaidResultSky");
    Open(defeat);
  }
  void Uncover() override { FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT); }
};

}  // namespace

class RaidBattleResultScene : public RaidResultScene {
  // Only fetches something after the last blow, for the group's result that follows. If others were quicker, the defeat
  // is theirs. If the call fails, the result has less to show.
  TaskOf<RaidDefeat> FetchDefeat() override {
    const auto& end = TowerCommon::state->LastRaidBattleEnd;
    bool isGroupBattle = end->RaidBattleType == static_cast<std::uint32_t>(EnumRaidBattleType::RAID_BATTLE);
    RaidDefeat defeat;
    if (isGroupBattle && !end->CurrentHp) defeat = co_await FetchRaidDefeat(end);
    Ptr<QuestManager> battle = QuestManager::Current();
    defeat.overflows |= battle && battle->HasOverflowed;
    co_return defeat;
  }
  // A win's music goes on. The jingle of any other end is over soon.
  void Open(const RaidDefeat& defeat) override {
    using Music = SoundNumbers::SndBgmCom;
    bool isWin = TowerCommon::state->LastRaidBattleEnd->CurrentHp == 0;
    if (auto player = Audio::MenuMusicPlayer())
      player->PlayMusic(isWin ? Music::SND_BGM_COM_TOWER_ACHIEVEMENT : Music::SND_BGM_COM_TOWER_MAIN);
    Create<RaidBattleResultScreen>()->Set(defeat);
  }
};
VELDEN_COMPONENT(RaidBattleResultScene, "RaidBattleResultSceneController")

class RaidDefeatScene : public RaidResultScene {
  TaskOf<RaidDefeat> FetchDefeat() override { co_return TakeOpening().raidDefeat; }
  void Open(const RaidDefeat& defeat) override {
    using enum RaidDefeatScreen::RESULT_TYPE;
    auto own = TowerRankings::OwnEntry(/*ofLastBattle=*/false);
    bool hasFought = (defeat.battle && defeat.battle->Damage) || !own || own->Damage;
    Create<RaidDefeatScreen>()->Set(hasFought ? SCORE : HAS_NOT_FOUGHT, defeat);
  }
};
VELDEN_COMPONENT(RaidDefeatScene, "RaidResultSceneController")

}  // namespace velden
