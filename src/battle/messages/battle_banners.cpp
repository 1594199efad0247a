#include "battle/messages/battle_banners.h"

#include "battle/messages/field_banners.h"
#include "battle/messages/quest_titles.h"
#include "engine/objects/templates.h"
#include "master/enums/quests.h"
#include "master/quests/disaster_quests.h"
#include "state/quest/quest_manager.h"

namespace velden {

class BannerCanvas : public Component {
 public:
  using Banner = Part<FieldBanner>;
  Part<TurnBanner> turnStart{this, "_TurnStartController"};
  Part<RaidBossBanner> raidBoss{this, "_raidBattleBossBattleController"};
  Part<DisasterBossBanner> disasterBoss{this, "_dragonQuestBossBattleController"};
  Part<DisasterClearBanner> disasterClear{this, "_dragonQuestClearController"};
  Part<BossBanner> boss{this, "_BossBattleController"};
  Part<WaveWipe> wipe{this, "_UIWipeAnimation"};
  Banner whiteFade{this, "_UIDragonBattleCallWhiteFade"}, blackFade{this, "_UIDragonBattleCallBlackFade"};
  Banner turnsOver{this, "_TurnOverController"}, tagFade{this, "_UIBattleTagSkillFade"};
  Part<QuestTitles> title{this, "_UITitle"};
};
VELDEN_COMPONENT(BannerCanvas, "UIBattleRoundCallManager")

namespace {

using Title = QuestTitles::TITLE_TYPE;

}  // namespace

BattleBanners::BossEnd BattleBanners::EndOfBoss() {
  auto motion = BattleCommon::QuestManager->BattleMonsterDownMotionType;
  if (motion == EnumBattleMonsterDownMotion::SUBJUGATION) return BossEnd::IS_SLAIN;
  if (motion != EnumBattleMonsterDownMotion::ESCAPE) return BossEnd::FALLS;
  return QuestManager::CurrentCollaboId() == "clb001" ? BossEnd::ESCAPES_IN_THE_DARK : BossEnd::ESCAPES;
}

void BattleBanners::Init() {
  _ui = Templates::Create<BannerCanvas>("UI/Battle/Prefab/BattleCalls");
  _banners = _ui->gameObject().GetInChildren<FieldBanner>(/*inactiveToo=*/true);
  _ui->title->Init();
}

void BattleBanners::On(const cue::TurnAnnouncement& turn) { _ui->turnStart->AnnounceTurn(turn); }

void BattleBanners::On(const cue::Timeline& timeline) {
  if (timeline.type == PLAY_TIMELINE_TYPE::SKILL) _ui->tagFade->Leave();
}

void BattleBanners::On(const cue::ActionMoment& moment) {
  if (moment.kind == cue::ActionMoment::TAG_FADE_IN) _ui->tagFade->PlayAndKeep();
}

void BattleBanners::On(const cue::Moment& moment) {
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
      AnnounceBossWave();
      break;
    case TURNS_OVER:
      _ui->turnsOver->PlayAndKeep();
      break;
    case WIPE_IN:
      _ui->wipe->CoverScreen();
      break;
    case WIPE_OUT:
      _ui->wipe->UncoverScreen();
      break;
    case PERFORMANCE_STOP:
      _ui->tagFade->Hide();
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
      HideBanners();
      break;
    default:
      break;
  }
}

void BattleBanners::AnnounceBossWave() const {
  if (BattleCommon::QuestManager->QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) {
    _ui->disasterBoss->AnnounceBoss();
  } else if (BattleCommon::IsRaidBattle()) {
    _ui->raidBoss->AnnounceBoss();
  } else {
    _ui->boss->AnnounceBoss();
  }
}

void BattleBanners::ShowBossDefeat() const {
  HideBanners();
  BossEnd end = EndOfBoss();
  if (end == BossEnd::IS_SLAIN) _ui->disasterClear->AnnounceClear();
  if (end == BossEnd::ESCAPES) _ui->whiteFade->PlayAndKeep();
  if (end == BossEnd::ESCAPES_IN_THE_DARK) _ui->blackFade->PlayAndKeep();
}

void BattleBanners::HideBanners() const {
  for (FieldBanner* banner : _banners) banner->Hide();
}

void BattleBanners::Update() {
  if (_ui->title->HasEnded(Title::START)) _ui->title->Close(Title::START);
}

// Nothing waits for a kept turn banner once it has appeared: the next banner covers it.
bool BattleBanners::IsBusy(Lane lane) const {
  if (lane == Lane::LOADING) return _ui->title->IsLoading();
  if (lane != Lane::BANNER) return false;
  auto isPlaying = [this](const FieldBanner* banner) {
    return banner == _ui->turnStart.get() && banner->StaysUntilTold() ? banner->State == FieldBanner::STATE::IN
                                                                      : !banner->IsStill();
  };
  return _ui->title->IsPlaying() || std::ranges::any_of(_banners, isPlaying);
}

}  // namespace velden
