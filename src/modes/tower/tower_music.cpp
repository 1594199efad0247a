#include "modes/tower/tower_music.h"

#include "basics/find_object.h"
#include "basics/scene_names.h"
#include "engine/objects/world.h"
#include "sound/audio_access.h"
#include "sound/data/audio_scene_bgm_asset.h"
#include "sound/engine/audio_mixer_manager.h"
#include "sound/players/stream_player.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"

namespace velden {

static constexpr auto JinglePlayerName = "TowerStreamObject";

std::int32_t TowerMusic::OfFloor(std::uint32_t floor) {
  constexpr std::int32_t Usual = 101;
  std::int32_t music = TowerFloors::MusicAt(TowerCommon::CurrentTowerId(), floor);
  return music < 0 ? Usual : music;
}

void TowerMusic::Play(std::int32_t music, std::int32_t snapshot) {
  if (auto player = Audio::MenuMusicPlayer()) player->PlayMusic(music);
  Audio::GetAudioMixerManager()->SetSceneSnapshot(static_cast<AudioMixerManager::SNAPSHOT_TYPE>(snapshot),
                                                  /*time=*/0.5f);
  SetForScenes(music, snapshot);
}

void TowerMusic::SetForScenes(std::int32_t music, std::int32_t snapshot) {
  Audio::ReplaceSceneMusic(music, snapshot, Audio::TowerMusicNumber);
}

void TowerMusic::SetForRaid() {
  constexpr std::int32_t Preparation = 105;
  Audio::ReplaceSceneMusic(Preparation, /*snapshotId=*/0, Audio::TowerMusicNumber,
                           [](const SceneMusic& scene) { return scene.SceneName != SceneName::Tower; });
}

void TowerMusic::LoadJingles() {
  World::Current().Create<StreamPlayer>(JinglePlayerName)->Load("Sound/se/jingle_str/snd_jingle_str_stqr");
}

void TowerMusic::PlayJingle(std::int32_t jingle) {
  GameObject* object = FindActiveObject(JinglePlayerName);
  if (auto* player = object ? object->Get<StreamPlayer>() : nullptr) player->Request(jingle);
}

}  // namespace velden
