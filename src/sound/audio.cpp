#include "sound/audio.h"

#include <cmath>
#include <limits>

#include "engine/objects/templates.h"
#include "engine/objects/world.h"

namespace velden {

VELDEN_COMPONENT(AudioManager)
VELDEN_COMPONENT(AudioMixerManager)
VELDEN_COMPONENT(AudioRequest)
VELDEN_COMPONENT(AudioStreamRequest)

namespace {
constinit Global<List<String>> askedSounds;

// The launch makes them; a screen that is tried out by itself has them too.
template <class T>
Ptr<T> SoundObject(const char* name) {
  World& world = World::Current();
  if (GameObject* found = world.Find(name)) return found->Get<T>();
  T* made = world.Create<T>(name);
  made->gameObject().KeepAcrossScenes();
  return made;
}
}  // namespace

Ptr<AudioManager> AudioCommonSystem::GetAudioManager() { return SoundObject<AudioManager>("AudioManager"); }
Ptr<AudioMixerManager> AudioCommonSystem::GetAudioMixerManager() {
  return SoundObject<AudioMixerManager>("AudioMixerManager");
}
Ptr<AudioRequest> AudioCommonSystem::GetSeSystemRequest() { return SoundObject<AudioRequest>("SeSystemRequest"); }
Ptr<AudioRequest> AudioCommonSystem::GetCollaboSoftCallRequest() {
  GameObject* guest = World::Current().Find("CollaboSoftCallRequest");
  return guest ? guest->Get<AudioRequest>() : nullptr;
}
Ptr<AudioStreamRequest> AudioCommonSystem::GetBgmMainRequest() {
  return SoundObject<AudioStreamRequest>("BgmMainRequest");
}
Ptr<AudioStreamRequest> AudioCommonSystem::GetBgmCommonRequest() {
  return SoundObject<AudioStreamRequest>("BgmCommonRequest");
}
void AudioCommonSystem::DestroyBgmCommonRequest() {
  if (GameObject* found = World::Current().Find("BgmCommonRequest")) found->Destroy();
}

const List<String>& AudioCommonSystem::Asked() {
  if (askedSounds->IsNull()) *askedSounds = List<String>::Empty();
  return *askedSounds;
}
void AudioCommonSystem::Note(const String& what) { Asked().Add(what); }

float AudioCommonSystem::CalcFloat2Decibel(float v) {
  return v == 0 ? -DECIBEL_MAX_VAL : static_cast<float>(20 * std::log10(static_cast<double>(v)));
}
float AudioCommonSystem::CalcDecibel2Float(float v) {
  return v <= -DECIBEL_MAX_VAL ? 0 : static_cast<float>(std::pow(10.0, static_cast<double>(v) / 20));
}

void AudioRequest::Request(std::int32_t reqNo, std::int32_t) {
  AudioCommonSystem::Note(Format("{0} {1}", gameObject().name, reqNo));
}
bool AudioRequest::CheckRequest(std::int32_t, std::int32_t) const { return false; }
void AudioMixerManager::ChangeSnapShot(SNAPSHOT_TYPE type, float) {
  AudioCommonSystem::Note(Format("snapshot {0}", NameOf(type)));
}

void AudioStreamRequest::Note(const char* what, std::int32_t reqNo) const {
  AudioCommonSystem::Note(Format("{0} {1}{2}", gameObject().name, what, reqNo));
}
void AudioStreamRequest::Request(std::int32_t reqNo, std::int32_t, bool) {
  Note("", reqNo);
  _silentFrom = std::numeric_limits<double>::infinity();
}
void AudioStreamRequest::BgmRequest(std::int32_t reqNo, std::int32_t thisId, bool isSceneChangedFadeOut) {
  Request(reqNo, thisId, isSceneChangedFadeOut);
  AudioCommonSystem::GetAudioManager()->OldBgmReqNo = reqNo;
}
void AudioStreamRequest::StopRequest(std::int32_t reqNo, std::int32_t) {
  Note("stop ", reqNo);
  _silentFrom = 0;
}
void AudioStreamRequest::FadeOutRequest(std::int32_t reqNo, std::int32_t, std::int32_t time) {
  Note("fade ", reqNo);
  _silentFrom = std::min(_silentFrom, World::Current().unscaledTime + time / 1000.0);
}
void AudioStreamRequest::AllAudioStop() {
  AudioCommonSystem::Note(gameObject().name + " stop all");
  _silentFrom = 0;
}
bool AudioStreamRequest::CheckRequest(std::int32_t, std::int32_t) const {
  return World::Current().unscaledTime < _silentFrom;
}

bool AudioManager::IsBgmChange(const String&, const String&) const { return changesMusic; }
void AudioManager::BgmCommonRequest(const String& beforeSceneName, const String& afterSceneName) {
  AudioCommonSystem::Note(Format("scene {0} {1}", beforeSceneName, afterSceneName));
}
void AudioManager::ChangeSnapshot(const String&, const String&) {}
bool AudioManager::CheckSeasonalBgmChanged() const { return isSeasonOver; }
void AudioManager::ChangeMenuBgmSeasonalTable(Action<> tableChangedCallback) { tableChangedCallback(); }
void AudioManager::StopOldBgm() {
  AudioCommonSystem::GetBgmCommonRequest()->StopRequest(OldBgmReqNo);
  OldBgmReqNo = -1;
}
void AudioManager::SetVolume(std::int32_t type, float volume) {
  constexpr float Silent = -80;
  _volumes[type] = _muteSetting[type] ? Silent : volume;
}
void AudioManager::SetMuteSetting(std::int32_t type, bool isMute) {
  _muteSetting[type] = isMute;
  if (isMute) SetVolume(type, _volumes[type]);
}
void AudioManager::AudioSceneBgmManagerInit() { AudioCommonSystem::Note("scene music"); }

}  // namespace velden
