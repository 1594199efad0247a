#include "battle/staging/battle_scenery.h"

#include <charconv>

#include "api/quest/battle_start.h"
#include "basics/id.h"
#include "battle/shots/shot_director.h"
#include "battle/staging/battle_screen.h"
#include "combat/battle.h"
#include "combat/rules/wave_counter.h"
#include "engine/motion/camera.h"
#include "engine/objects/log.h"
#include "engine/space/material.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/particle_system.h"
#include "frame/platform/eco_performance_manager.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "models/assembly/stage_model_factory.h"
#include "models/assembly/stage_settings.h"
#include "sound/audio.h"
#include "sound/data/audio_tables.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

constexpr int WinMusic = 50, LoseMusic = 51, RaidTurnOverMusic = 52, BossMusicOffset = 100, LastCommonMusic = 999;
constexpr auto FallbackStage = "st_001_001_D";

bool HasBoss(const String& enemyPartyId) {
  constexpr std::uint32_t Yes = 2;
  auto party = IsId(enemyPartyId) ? MasterBattleEnemyParty::Instance().Get(enemyPartyId) : nullptr;
  return party && (party->IsBoss1 == Yes || party->IsBoss2 == Yes || party->IsBoss3 == Yes);
}

int CurrentWaveIndex() { return BattleCommon::Battle->waves.WaveNo - 1; }

}  // namespace

void BattleScenery::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  auto playEnding = [this](int number) { MusicPlayerFor(-1)->PlayMusic(number); };
  if (moment.kind == UNITS_BUILT) _load = StartTask(LoadStageAndMusic());
  if (moment.kind == LOADED && MusicNumber >= 0 && !MusicPlayerFor(MusicNumber)->IsSounding(MusicNumber))
    MusicPlayerFor(MusicNumber)->PlayMusic(MusicNumber);
  if (moment.kind == ENEMIES_DOWN || moment.kind == BOSS_DEFEAT) playEnding(WinMusic);
  if (moment.kind == RETIRING || moment.kind == PARTY_DOWN) playEnding(LoseMusic);
  if (moment.kind == TURNS_OVER) playEnding(BattleCommon::IsRaidBattle() ? RaidTurnOverMusic : LoseMusic);
  if (moment.kind == LOADED || moment.kind == WIPE_OUT) MatchBackground();
}

void BattleScenery::On(const cue::TurnAnnouncement&) { AssetBundleManager::UnloadUnusedAssets(); }

// The camera's background takes the color of the haze, because it shows through gaps in the far scenery.
void BattleScenery::MatchBackground() const {
  const auto* fog = _stageModel ? _stageModel->Get<StageFogSetting>() : nullptr;
  const Ptr<GameObject>& camera = Get<ShotDirector>()->MainCamera();
  if (fog && camera)
    camera->Get<Camera>()->backgroundColor = Color{fog->FogColor->r, fog->FogColor->g, fog->FogColor->b, 1};
}

Task BattleScenery::LoadStageAndMusic() {
  co_await LoadMusic(CommonMusicTable);
  String id = BattleCommon::QuestManager->BlockList[CurrentWaveIndex()]->MasterBattleBackgroundId;
  auto background = std::exchange(_backgroundId, id) != id ? MasterBattleBackground::Instance().Get(id) : nullptr;
  if (background) {
    Audio::GetAudioManager()->FootstepsType = static_cast<FOOTSTEPS_TYPE>(std::max(background->FootstepsType, 1u) - 1);
    co_await CreateStage(background->Resource);
  }
  if (!_stageModel) co_await CreateStage(FallbackStage);

  int music = MusicOfWave(CurrentWaveIndex());
  co_await LoadMusic(MusicTableOf(music));
  StartMusic(music);
  PreloadComingMusic();
}

// Reads the music before a wave or the victory needs it, so that no frame has to wait for it.
void BattleScenery::PreloadComingMusic() {
  auto read = [this](int number) {
    const auto& table = MusicPlayerFor(number)->Table();
    if (auto row = table ? table->FindRow(number) : nullptr) row->clip.Get();
  };
  for (int block = CurrentWaveIndex() + 1; block < BattleCommon::QuestManager->BlockList.Count(); ++block)
    read(MusicOfWave(block));
  read(WinMusic);
}

Task BattleScenery::CreateStage(String name) {
  if (_stageModel) std::exchange(_stageModel, nullptr)->Destroy();
  auto build = StageModelFactory::CreateModel({StageModelKind::BATTLE, name, LifeSpan::IN_BATTLES});
  while (!build->IsCompleted()) co_await NextFrame();
  _stageModel = build->Model();
  if (_stageModel) StageDarkness::SetParticlesShown(*_stageModel, true);
}

int BattleScenery::MusicOfWave(int waveIndex) {
  const auto& waves = BattleCommon::QuestManager->BlockList;
  if (waveIndex < 0 || waveIndex >= waves.Count() || !waves[waveIndex]) {
    Log::Debug(Format("The battle has no wave {0}", waveIndex + 1));
    return -1;
  }
  const CommonQuestBattleBlock& block = *waves[waveIndex];
  auto background = MasterBattleBackground::Instance().Get(block.MasterBattleBackgroundId);
  if (!background) {
    Log::Debug(Format("Wave {0} has no background", waveIndex + 1));
    return -1;
  }
  if (!IsId(block.OverwriteBgm))
    return static_cast<int>(background->DefaultBgm) + (HasBoss(block.MasterBattleEnemyPartyId) ? BossMusicOffset : 0);
  int number = -1;
  std::string_view digits = block.OverwriteBgm.view();
  std::from_chars(digits.data(), digits.data() + digits.size(), number);
  return number;
}

String BattleScenery::MusicTableOf(int musicNumber) {
  if (musicNumber > LastCommonMusic) return "Sound/bgm/monster/snd_bgm_bat_monster_stqr/snd_bgm_bat_monster_stqr";
  return Audio::QuestSoundPath(CommonMusicTable);
}

Task BattleScenery::LoadMusic(String tablePath) {
  if (_players.contains(tablePath)) co_return;
  String name = Format("BgmRequestObj({0})", ResourceLoading::GetAssetName(tablePath));
  Ptr<StreamPlayer> player = gameObject().NewChild(name)->Add<StreamPlayer>();
  _players[tablePath] = player;
  co_await player->LoadAndWait(tablePath, LifeSpan::IN_BATTLES);
}

// For a negative number, or if its table couldn't be loaded, this is the common table's player.
Ptr<StreamPlayer> BattleScenery::MusicPlayerFor(int musicNumber) {
  auto own = musicNumber < 0 ? _players.end() : _players.find(MusicTableOf(musicNumber));
  bool isThere = own != _players.end() && own->second->Table();
  return isThere ? own->second : _players.at(CommonMusicTable);
}

void BattleScenery::StartMusic(int musicNumber) {
  if (musicNumber < 0)
    Log::Warning("The wave has no music");
  else if (std::exchange(MusicNumber, musicNumber) != musicNumber)
    MusicPlayerFor(musicNumber)->PlayMusic(musicNumber);
}

BattleScenery* BattleScenery::Current() {
  BattleScreen* screen = BattleScreen::Current();
  return screen ? screen->Get<BattleScenery>() : nullptr;
}

void StageDarkness::SetDarkened(const Ptr<GameObject>& stage, bool isDark) {
  if (!stage) {
    Log::Warning("ステージのオブジェクトがNULLです。");
    return;
  }
  Vector3 factor = isDark ? Vector3{0.25f, 0.32f, 0.4f} : Vector3{4, 3.125f, 2.5f};
  auto scaled = [factor](Color color) {
    return Color{color.r * factor.x, color.g * factor.y, color.b * factor.z, color.a};
  };
  for (MeshRenderer* mesh : stage->GetInChildren<MeshRenderer>())
    for (const Ref<Material>& material : mesh->OwnMaterials())
      if (material) material->SetColor("_Color", scaled(material->GetColor("_Color")));
  if (auto* fog = stage->Get<StageFogSetting>()) {
    fog->FogColor = scaled(fog->FogColor);
    fog->Apply();
  }
  SetParticlesShown(*stage, !isDark);
}

void StageDarkness::SetParticlesShown(const GameObject& stage, bool isActive) {
  isActive &= !EcoPerformanceManager::IsEcoMode(EcoPerformanceManager::Instance()->Resolution);
  for (ParticleSystem* effect : stage.GetInChildren<ParticleSystem>(/*inactiveToo=*/true))
    effect->gameObject().SetActive(isActive);
}

}  // namespace velden
