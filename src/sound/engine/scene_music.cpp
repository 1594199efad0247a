// The music and the mix of each scene, and the menu music of each season.
#include "basics/utility.h"
#include "sound/audio.h"
#include "sound/engine/audio_scene_bgm_manager.h"
#include "sound/engine/bgm_fades.h"
#include "state/home_stage.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void AudioManager::LoadSceneMusic() { _audioSceneBgmManager->Load(); }
Task AudioManager::LoadSceneMusicAndWait() { return _audioSceneBgmManager->LoadAndWait(); }

// -1: the music goes on.
std::int32_t AudioManager::SceneMusicOf(const String& before, const String& after) const {
  std::int32_t soundNumber = _audioSceneBgmManager->MusicBetween(before, after);
  return soundNumber != -1 ? soundNumber : _audioSceneBgmManager->MusicOf(after);
}

bool AudioManager::ChangesMusic(const String& before, const String& after) const {
  std::int32_t soundNumber = SceneMusicOf(before, after);
  if (soundNumber == -1) return false;
  if (!Audio::HasMenuMusicPlayer()) return true;
  const Ref<AudioResource>& table = Audio::MenuMusicPlayer()->GetAudioResource();
  Ref<StreamRow> row = table ? table->audioStreamRequestTableAsset->FindRow(soundNumber) : nullptr;
  return row && !FindMusic(row->IdIn(*table, -1), *row);
}

// A piece that is playing goes on.
void AudioManager::PlaySceneMusic(const String& before, const String& after) {
  if (!Audio::HasMenuMusicPlayer()) return;
  if (std::int32_t soundNumber = SceneMusicOf(before, after); soundNumber != -1)
    Audio::MenuMusicPlayer()->PlayMusic(soundNumber);
}

void AudioManager::ChangeSnapshot(const String& before, const String& after) {
  using SNAPSHOT_TYPE = AudioMixerManager::SNAPSHOT_TYPE;
  auto exists = [](std::int32_t id) { return id != -1 && Utility::IsMemberOf<SNAPSHOT_TYPE>(id); };
  std::int32_t id = _audioSceneBgmManager->SnapshotBetween(before, after);
  if (!exists(id)) {
    id = _audioSceneBgmManager->SnapshotOf(after);
    if (!exists(id)) return;
  }
  _audioMixerManager->SetSceneSnapshot(static_cast<SNAPSHOT_TYPE>(id), MixTransitionTime(before, after));
}

float AudioManager::MixTransitionTime(const String& before, const String& after) const {
  float time = _audioSceneBgmManager->TransitionTimeBetween(before, after);
  return time >= 0 ? time : std::max(_audioSceneBgmManager->TransitionTimeOf(after), 0.f);
}

String AudioManager::MenuMusicNow() {
  String seasonal = HomeStage::MenuMusicNow();
  return seasonal.IsNullOrEmpty() ? UsualMenuMusicTable : seasonal;
}

bool AudioManager::IsMenuMusicOutdated() const {
  return !_menuMusicTable.IsNullOrEmpty() && Audio::HasMenuMusicPlayer() && _menuMusicTable != MenuMusicNow();
}

Task AudioManager::PrepareMenuMusic() {
  if (Audio::HasMenuMusicPlayer()) co_return;
  HomeStage::ChooseBackground();
  String name = MenuMusicNow();
  if (name != UsualMenuMusicTable) {  // the title may have begun the usual menu music
    Ptr fade = World::Current().Create<Utility::BgmFadeOutBehaviour>("BgmFadeOut");
    fade->FadeOut(0.1f);
    while (fade) co_await NextFrame();
    LastMusicNumber = -1;
  }
  co_await ChangeMenuMusic(name);
}

StartedTask AudioManager::RenewMenuMusic() { return ChangeMenuMusic(MenuMusicNow()); }

StartedTask AudioManager::ChangeMenuMusic(const String& newBgmName) {
  if (Audio::HasMenuMusicPlayer()) {
    StopSceneMusic();
    Audio::DestroyMenuMusicPlayer();
    ResourceLoading::UnloadBundle(ResourceLoading::GetBundleName(_menuMusicTable));
  }
  return StartTask(LoadMenuMusic(newBgmName));
}

Task AudioManager::LoadMenuMusic(String name) {
  Ptr<StreamPlayer> player = World::Current().Create<StreamPlayer>(MenuMusicPlayerName);
  player->gameObject().KeepAcrossScenes();
  co_await player->StartTask(player->LoadAndWait(name, LifeSpan::FOREVER));
  _menuMusicTable = name;
}

void AudioManager::StopSceneMusic() {
  if (auto player = Audio::MenuMusicPlayer()) player->Stop(LastMusicNumber);
  LastMusicNumber = -1;
}

}  // namespace velden
