#include "sound/engine/audio_scene_bgm_manager.h"

#include "sound/audio_common_system.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

constexpr auto SceneBgmPath = "Sound/SceneBgmAsset/SceneBgmAsset";
constexpr auto NumberWord = "リクエスト番号", SnapshotWord = "スナップショットのID",
               TimeWord = "スナップショットの遷移時間";

// Before the table is there, a lookup warns and gives this answer.
std::int32_t WithoutSceneTable(const char* what, std::int32_t answer) {
  SoundLog::Warning("{0}の取得に失敗しました。\nAudioSceneBgmAssetがNullです、{0}「{1}」を返します。", what, answer);
  return answer;
}

}  // namespace

void AudioSceneBgmManager::Load() {
  Take(_asset ? _asset : ResourceLoading::ResourceLoad<AudioSceneBgmAsset>(SceneBgmPath, ResLifeSpanSetting::RESIDENT));
}

Task AudioSceneBgmManager::LoadCoroutine() {
  Take(co_await ResourceLoading::Load<AudioSceneBgmAsset>(SceneBgmPath, ResLifeSpanSetting::RESIDENT));
}

void AudioSceneBgmManager::Take(const Ref<AudioSceneBgmAsset>& asset) {
  if (!asset) return SoundLog::Error("AudioSceneBgmAssetの読み込みに失敗。\nパス : {0}", SceneBgmPath);
  _asset = asset;
  SoundLog::Info("AudioSceneBgmAssetの読み込みに成功。\nパス : {0}", SceneBgmPath);
}

std::int32_t AudioSceneBgmManager::GetBgmReqNo(const String& sceneName) const {
  if (!_asset) return WithoutSceneTable(NumberWord, -1);
  auto found = _overrideSceneBgmId.find(sceneName.str());
  return found != _overrideSceneBgmId.end() ? found->second : _asset->GetBgmReqNo(sceneName);
}

std::int32_t AudioSceneBgmManager::GetSnapshotId(const String& sceneName) const {
  if (!_asset) return WithoutSceneTable(SnapshotWord, -1);
  auto found = _overrideSnapshotId.find(sceneName.str());
  return found != _overrideSnapshotId.end() ? found->second : _asset->GetSnapshotId(sceneName);
}

float AudioSceneBgmManager::GetSnapshotTransitTime(const String& sceneName) const {
  return _asset ? _asset->GetSnapshotTransitionTime(sceneName) : WithoutSceneTable(TimeWord, 0);
}

std::int32_t AudioSceneBgmManager::GetConditionalBgmReqNo(const String& before, const String& after) const {
  if (!_asset) return WithoutSceneTable(NumberWord, -1);
  auto* found = FindScenePair(_overrideConditionalBgmInfo, before, after);
  return found ? found->ReqNo : _asset->GetConditionalBgmReqNo(before, after);
}

std::int32_t AudioSceneBgmManager::GetConditionalSnapshotId(const String& before, const String& after) const {
  if (!_asset) return WithoutSceneTable(SnapshotWord, -1);
  auto* found = FindScenePair(_overrideConditionalBgmInfo, before, after);
  return found ? found->SnapshotId : _asset->GetConditionalSnapshotId(before, after);
}

float AudioSceneBgmManager::GetConditionalSnapshotTransitTime(const String& before, const String& after) const {
  return _asset ? _asset->GetConditionalSnapshotTransitTime(before, after) : WithoutSceneTable(TimeWord, -1);
}

void AudioSceneBgmManager::SetSceneConditionalBgmInfo(const ConditionalSceneBgmReqNo& info) {
  std::erase_if(_overrideConditionalBgmInfo,
                [&](auto& each) { return each.SameScenes(info.BeforeSceneName, info.AfterSceneName); });
  _overrideConditionalBgmInfo.push_back(info);
}

void AudioSceneBgmManager::ClearOverrideSceneBgms() {
  _overrideSceneBgmId.clear();
  _overrideSnapshotId.clear();
  _overrideConditionalBgmInfo.clear();
}

}  // namespace velden
