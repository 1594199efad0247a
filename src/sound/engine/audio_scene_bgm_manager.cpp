#include "sound/engine/audio_scene_bgm_manager.h"

#include "sound/audio_access.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

constexpr auto SceneBgmPath = "Sound/SceneBgmAsset/SceneBgmAsset";
constexpr auto NumberWord = "リクエスト番号", SnapshotWord = "スナップショットのID",
               TimeWord = "スナップショットの遷移時間";

// Until the table is loaded, a lookup warns and gives this answer.
std::int32_t WithoutSceneTable(const char* what, std::int32_t answer) {
  SoundLog::Warning("{0}の取得に失敗しました。\nAudioSceneBgmAssetがNullです、{0}「{1}」を返します。", what, answer);
  return answer;
}

}  // namespace

void AudioSceneBgmManager::Load() {
  UseTable(_asset ? _asset : ResourceLoading::LoadNow<AudioSceneBgmAsset>(SceneBgmPath, LifeSpan::FOREVER));
}

Task AudioSceneBgmManager::LoadAndWait() {
  UseTable(co_await ResourceLoading::Load<AudioSceneBgmAsset>(SceneBgmPath, LifeSpan::FOREVER));
}

void AudioSceneBgmManager::UseTable(const Ref<AudioSceneBgmAsset>& asset) {
  if (!asset) return SoundLog::Error("AudioSceneBgmAssetの読み込みに失敗。\nパス : {0}", SceneBgmPath);
  _asset = asset;
  SoundLog::Info("AudioSceneBgmAssetの読み込みに成功。\nパス : {0}", SceneBgmPath);
}

std::int32_t AudioSceneBgmManager::MusicOf(const String& sceneName) const {
  if (!_asset) return WithoutSceneTable(NumberWord, -1);
  auto found = _replacedMusic.find(sceneName.str());
  return found != _replacedMusic.end() ? found->second : _asset->MusicOf(sceneName);
}

std::int32_t AudioSceneBgmManager::SnapshotOf(const String& sceneName) const {
  if (!_asset) return WithoutSceneTable(SnapshotWord, -1);
  auto found = _replacedSnapshots.find(sceneName.str());
  return found != _replacedSnapshots.end() ? found->second : _asset->SnapshotOf(sceneName);
}

float AudioSceneBgmManager::TransitionTimeOf(const String& sceneName) const {
  return _asset ? _asset->TransitionTimeOf(sceneName) : WithoutSceneTable(TimeWord, 0);
}

std::int32_t AudioSceneBgmManager::MusicBetween(const String& before, const String& after) const {
  if (!_asset) return WithoutSceneTable(NumberWord, -1);
  auto* found = FindScenePair(_replacedMusicBetween, before, after);
  return found ? found->MusicNumber : _asset->MusicBetween(before, after);
}

std::int32_t AudioSceneBgmManager::SnapshotBetween(const String& before, const String& after) const {
  if (!_asset) return WithoutSceneTable(SnapshotWord, -1);
  auto* found = FindScenePair(_replacedMusicBetween, before, after);
  return found ? found->SnapshotId : _asset->SnapshotBetween(before, after);
}

float AudioSceneBgmManager::TransitionTimeBetween(const String& before, const String& after) const {
  return _asset ? _asset->TransitionTimeBetween(before, after) : WithoutSceneTable(TimeWord, -1);
}

void AudioSceneBgmManager::SetMusicBetween(const SceneChangeMusic& info) {
  std::erase_if(_replacedMusicBetween,
                [&](auto& each) { return each.IsBetween(info.BeforeSceneName, info.AfterSceneName); });
  _replacedMusicBetween.push_back(info);
}

void AudioSceneBgmManager::RestoreAll() {
  _replacedMusic.clear();
  _replacedSnapshots.clear();
  _replacedMusicBetween.clear();
}

}  // namespace velden
