// The battle menu's way into auto laps: the help, the number of laps, and their start.
#include "api/arena/arena_request.h"
#include "basics/id.h"
#include "battle/flow/battle_conductor.h"
#include "battle/flow/lap_doors.h"
#include "battle/hud/battle_hud.h"
#include "battle/hud/battle_menu.h"
#include "frame/popups/loading_holds.h"
#include "master/arena/arena_quests.h"
#include "master/enums/quests.h"
#include "net/web_request_manager.h"
#include "sound/se.h"
#include "state/modes/season_pass_standing.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {

Task BattleMenu::ChooseLaps() {
  if (!co_await AskForLaps({.buttonLabel = "Auto周回"})) co_return _singleRunToggle->SetIsOn(true);
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Hide();
  Ptr<QuestManager> quest = QuestManager::Current();
  if (quest && !BattleCommon::BattleConductor->WantsToRetire())
    BattleHud::Current().StartTask(StartLaps(quest));  // it may outlast this window's animation
  else
    ResumeBattle();
}

Task BattleMenu::StartLaps(Ptr<QuestManager> quest) {
  // The tally begins with the season pass's present state.
  if (quest->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST) {
    auto node = MasterQuestBattleArenaNode::Instance().Get(quest->QuestNodeId);
    String pass = node ? node->SeasonPass : NoId;
    if (IsId(pass) && VeldenManager::state->shops->seasonPassInfo->SeasonPassId != pass) {
      LoadingHold loading;
      List<Ref<AnyCall>> calls{ArenaRequest::PassState(pass)};
      co_await WebRequestManager::RunInOrder(calls).IgnoringResult();
    }
  }
  StartTally(*quest);
  quest->IsAutoLap = true;
  RaiseLapOverlay();
  BattleCommon::BattleConductor->StartLaps();
  ResumeBattle();
}

}  // namespace velden
