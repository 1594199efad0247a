// The players that outlive the scenes.
#include "engine/objects/templates.h"
#include "sound/audio.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

constexpr auto CollaboPlayerName = "SeSystemRequestCollabo";
constexpr auto SeTowerRaidName = "SeTowerRaid", DummySeTowerRaidName = "DummySeTowerRaid";
constexpr auto TowerTablePath = "Sound/se/tower/snd_tower_srqr";
constexpr auto TowerStreamsPath = "Sound/se/splite_str/tower/snd_splite_tower_stqr";

struct SharedPlayers {
  Ptr<AudioManager> audioManager;
  Ptr<SoundPlayer> systemPlayer, collaboSystemPlayer, collaboSoundPlayer, towerPlayer;
  Ptr<StreamPlayer> mainMusicPlayer, menuMusicPlayer;
  String collaboId = "";  // whose sounds the collaboSoundPlayer has
  bool areTowerStreamsLoaded = false;
};
constinit Global<SharedPlayers> sharedPlayers;

template <class T>
Ptr<T> FindShared(Ptr<T>& cache, const char* name) {
  if (!cache)
    if (GameObject* found = World::Current().Find(name)) cache = found->Get<T>();
  return cache;
}

template <class T>
Ptr<T> FindOrMakeShared(Ptr<T>& cache, const char* name) {
  if (FindShared(cache, name)) return cache;
  GameObject* made = Templates::Create(Format("Sound/{0}", name));
  made->name = name;
  made->KeepAcrossScenes();
  return cache = made->Get<T>();
}

Ptr<SoundPlayer> AddLastingPlayer(GameObject& object, const Ref<AudioRequestTableAsset>& table) {
  auto* player = object.Add<SoundPlayer>();
  player->SetTable(table);
  player->RegisterTables();
  object.KeepAcrossScenes();
  return player;
}

// It is switched off too, so that nobody finds it by its name in the rest of the frame.
void DestroyPlayerObject(GameObject* object) {
  if (!object) return;
  object->SetActive(false);
  object->Destroy();
}
template <class T>
void DestroyShared(Ptr<T>& cache) {
  if (Ptr<T> player = std::exchange(cache, nullptr)) DestroyPlayerObject(&player->gameObject());
}

}  // namespace

Ptr<AudioManager> Audio::GetAudioManager() { return FindOrMakeShared(sharedPlayers->audioManager, "AudioManager"); }
Ptr<AudioMixerManager> Audio::GetAudioMixerManager() { return &GetAudioManager()->MixerManager(); }
Ptr<SoundPlayer> Audio::SystemSoundPlayer() {
  if (sharedPlayers->collaboSystemPlayer) return sharedPlayers->collaboSystemPlayer;
  return FindOrMakeShared(sharedPlayers->systemPlayer, "SeSystemRequest");
}
Ptr<StreamPlayer> Audio::MainMusicPlayer() {
  return FindOrMakeShared(sharedPlayers->mainMusicPlayer, "BgmMainRequest");
}

Ptr<StreamPlayer> Audio::MenuMusicPlayer() {
  auto player = FindShared(sharedPlayers->menuMusicPlayer, AudioManager::MenuMusicPlayerName);
  if (!player) SoundLog::Error("BgmCommonRequestがありません");
  return player;
}

bool Audio::HasMenuMusicPlayer() {
  GameObject* found = World::Current().Find(AudioManager::MenuMusicPlayerName);
  return found && found->Get<StreamPlayer>();
}

void Audio::DestroyMenuMusicPlayer() {
  if (MenuMusicPlayer()) DestroyShared(sharedPlayers->menuMusicPlayer);
}

void Audio::DestroyPlayersForTitle() {
  if (HasMenuMusicPlayer()) DestroyMenuMusicPlayer();
  GetAudioManager()->LastMusicNumber = -1;  // or the next scene would think that its music is already playing
  DestroyCollaboSoundPlayer();
  DestroyTowerSoundPlayer();
  RestoreSceneMusic();
}

String Audio::QuestSoundPath(const String& basePath) { return CollaboPath(basePath, QuestManager::CurrentCollaboId()); }

Task Audio::LoadCollaboSystemPlayer() {
  auto file = co_await ResourceLoading::Load<TemplateFile>(QuestSoundPath("Sound/se/system/SeSystemRequestOverride"),
                                                           LifeSpan::IN_BATTLES);
  if (!file) co_return;
  DestroyCollaboSystemPlayer();
  GameObject* made = Templates::Create(*file);
  made->KeepAcrossScenes();
  sharedPlayers->collaboSystemPlayer = made->Get<SoundPlayer>();
}

void Audio::DestroyCollaboSystemPlayer() { DestroyShared(sharedPlayers->collaboSystemPlayer); }

// An earlier quest may have left the player of its own collaboration.
Task Audio::LoadCollaboSoundPlayer(std::uint64_t lifeSpan) {
  String collaboId = QuestManager::CurrentCollaboId();
  if (std::exchange(sharedPlayers->collaboId, collaboId) != collaboId) DestroyCollaboSoundPlayer();
  if (CollaboSoundPlayer() || collaboId.IsNullOrEmpty()) co_return;
  auto table = co_await ResourceLoading::Load<AudioRequestTableAsset>(
      QuestSoundPath("Sound/se/general/snd_general_srqr"), lifeSpan);
  if (table) sharedPlayers->collaboSoundPlayer = AddLastingPlayer(*World::Current().New(CollaboPlayerName), table);
}

Ptr<SoundPlayer> Audio::CollaboSoundPlayer() {
  return FindShared(sharedPlayers->collaboSoundPlayer, CollaboPlayerName);
}

void Audio::DestroyCollaboSoundPlayer() {
  if (CollaboSoundPlayer()) DestroyShared(sharedPlayers->collaboSoundPlayer);
}

Task Audio::LoadTowerSoundPlayer() {
  if (World::Current().Find(SeTowerRaidName)) co_return;
  auto table = co_await ResourceLoading::Load<AudioRequestTableAsset>(TowerTablePath, LifeSpan::FOREVER);
  auto streams = co_await ResourceLoading::Load<AudioStreamRequestTableAsset>(TowerStreamsPath, LifeSpan::FOREVER);
  sharedPlayers->areTowerStreamsLoaded = bool(streams);
  if (!table || World::Current().Find(SeTowerRaidName)) co_return;
  sharedPlayers->towerPlayer = AddLastingPlayer(*World::Current().New(SeTowerRaidName), table);
  DestroyPlayerObject(World::Current().Find(DummySeTowerRaidName));
}

Ptr<SoundPlayer> Audio::TowerSoundPlayer() {
  if (sharedPlayers->towerPlayer) return sharedPlayers->towerPlayer;
  Log::Error(
      "塔用のSEテーブルが作成されていませんのでダミーを作成します\n"
      "正常に使用したい場合はLoadTowerSoundPlayer()を呼び出して下さい。");
  return sharedPlayers->towerPlayer = AddLastingPlayer(*World::Current().New(DummySeTowerRaidName), nullptr);
}

void Audio::DestroyTowerSoundPlayer() {
  if (sharedPlayers->towerPlayer) {
    DestroyShared(sharedPlayers->towerPlayer);
    ResourceLoading::UnloadBundle(ResourceLoading::GetBundleName(TowerTablePath));
  }
  if (std::exchange(sharedPlayers->areTowerStreamsLoaded, false))
    ResourceLoading::UnloadBundle(ResourceLoading::GetBundleName(TowerStreamsPath));
}

}  // namespace velden
