#include "battle/messages/battle_calls.h"

#include "battle/messages/battle_title.h"
#include "battle/messages/call_ins.h"
#include "engine/objects/templates.h"
#include "master/enums/quests.h"
#include "master/quests/disaster_quests.h"
#include "state/quest/quest_manager.h"

namespace velden {

class UIBattleRoundCallManager : public Component {
 public:
  using Call = Layout<UIBattleCall>;
  Layout<UIBattleCallTurnStartController> turnStart{this, "_TurnStartController"};
  Layout<UIBattleCallRaidBossBattleController> raidBoss{this, "_raidBattleBossBattleController"};
  Layout<UIBattleCallDragonBossBattleController> dragonBoss{this, "_dragonQuestBossBattleController"};
  Layout<UIBattleCallDragonQuestClearController> dragonClear{this, "_dragonQuestClearController"};
  Layout<UIBattleCallBossBattleController> boss{this, "_BossBattleController"};
  Layout<UIBattleWipeAnimationController> wipe{this, "_UIWipeAnimation"};
  Call whiteFade{this, "_UIDragonBattleCallWhiteFade"}, blackFade{this, "_UIDragonBattleCallBlackFade"};
  Call turnOver{this, "_TurnOverController"}, tagFade{this, "_UIBattleTagSkillFade"};
  Layout<UIBattleTitleController> title{this, "_UITitle"};
};
VELDEN_COMPONENT(UIBattleRoundCallManager)

namespace {

using Title = UIBattleTitleController::TITLE_TYPE;

}  // namespace

BattleCalls::BossEnd BattleCalls::EndOfBoss() {
  auto motion = BattleCommon::QuestManager->BattleMonsterDownMotionType;
  if (motion == EnumBattleMonsterDownMotion::SUBJUGATION) return BossEnd::IS_SLAIN;
  if (motion != EnumBattleMonsterDownMotion::ESCAPE) return BossEnd::FALLS;
  return QuestManager::CurrentCollabo() == "clb001" ? BossEnd::ESCAPES_IN_THE_DARK : BossEnd::ESCAPES;
}

void BattleCalls::Init() {
  _ui = Templates::Create<UIBattleRoundCallManager>("UI/Battle/Prefab/BattleCalls");
  _calls = _ui->gameObject().GetInChildren<UIBattleCall>(/*inactiveToo=*/true);
  _ui->title->Init();
}

void BattleCalls::On(const cue::TurnCall& call) { _ui->turnStart->PlayTurnCall(call); }

void BattleCalls::On(const cue::Timeline& timeline) {
  if (timeline.type == PLAY_TIMELINE_TYPE::SKILL) _ui->tagFade->Leave();
}

void BattleCalls::On(const cue::ActionMoment& moment) {
  if (moment.kind == cue::ActionMoment::TAG_FADE_IN) _ui->tagFade->PlayAndKeep();
}

void BattleCalls::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  switch (moment.kind) {
    case QUEST_START:
      _ui->title->Play(Title::START);
      break;
    case QUEST_CLEAR:
      _ui->title->Play(Title::CLEAR);
      break;
    case QUEST_FAILED:
      _ui->title->Play(Title::FAILED);
      break;
    case FAILED_RESULT:
      _ui->title->Close(Title::FAILED);
      break;
    case BOSS_WAVE:
      CallBossWave();
      break;
    case TURN_OVER:
      _ui->turnOver->PlayAndKeep();
      break;
    case WIPE_IN:
      _ui->wipe->CoverScreen();
      break;
    case WIPE_OUT:
      _ui->wipe->UncoverScreen();
      break;
    case PERFORMANCE_STOP:
      _ui->tagFade->Disable();
      break;
    case BOSS_DEFEAT:
      ShowBossDefeat();
      break;
    case PARTY_WINS:
      _ui->whiteFade->Leave();
      _ui->blackFade->Leave();
      break;
    case ENEMIES_DOWN:
    case RETIRING:
    case PARTY_DOWN:
    case TIME_UP:
      StopCalls();
      break;
    default:
      break;
  }
}

void BattleCalls::CallBossWave() const {
  if (BattleCommon::QuestManager->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) {
    _ui->dragonBoss->PlayBossCall();
  } else if (BattleCommon::IsRaidBattle()) {
    _ui->raidBoss->PlayBossCall();
  } else {
    _ui->boss->PlayBossCall();
  }
}

void BattleCalls::ShowBossDefeat() const {
  StopCalls();
  BossEnd end = EndOfBoss();
  if (end == BossEnd::IS_SLAIN) _ui->dragonClear->Setup();
  if (end == BossEnd::ESCAPES) _ui->whiteFade->PlayAndKeep();
  if (end == BossEnd::ESCAPES_IN_THE_DARK) _ui->blackFade->PlayAndKeep();
}

void BattleCalls::StopCalls() const {
  for (UIBattleCall* call : _calls) call->Disable();
}

void BattleCalls::Update() {
  if (_ui->title->HasEnded(Title::START)) _ui->title->Close(Title::START);
}

// A turn's call that is kept holds nothing up once it has come: the next banner comes over it.
bool BattleCalls::IsBusy(Lane lane) const {
  if (lane == Lane::LOADING) return _ui->title->IsLoading();
  if (lane != Lane::BANNER) return false;
  auto isPlaying = [this](const UIBattleCall* call) {
    return call == _ui->turnStart.get() && call->IsKept() ? call->State == UIBattleCall::STATE::IN : !call->IsStill();
  };
  return _ui->title->IsPlaying() || std::ranges::any_of(_calls, isPlaying);
}

}  // namespace velden
