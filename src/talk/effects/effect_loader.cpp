#include "talk/effects/effect_loader.h"

#include <map>

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "storage/assets/resource_loading.h"

namespace velden {

namespace {

enum class LOAD_STATE : std::uint8_t { INITIAL, NOW_LOADING, LOADED };

struct EffectTemplates {
  LOAD_STATE _loadState = LOAD_STATE::INITIAL;
  std::int32_t _nowLoadingPrefabCount = 0;
  std::map<std::string, Ref<TemplateFile>, std::less<>> _effectNameObjectDic;
};
constinit Global<EffectTemplates> effectTemplates;

void TakeTemplate(const String& path, const Ref<TemplateFile>& file) {
  if (--effectTemplates->_nowLoadingPrefabCount < 1) effectTemplates->_loadState = LOAD_STATE::LOADED;
  if (!file) return Log::Debug(path + "を読み込めませんでした");
  effectTemplates->_effectNameObjectDic.emplace(path.view(), file);
}

}  // namespace

void TalkEffectLoader::Load(const std::vector<String>& paths) {
  effectTemplates->_effectNameObjectDic.clear();
  LoadMore(paths);
}

void TalkEffectLoader::LoadMore(const std::vector<String>& paths) {
  effectTemplates->_loadState = LOAD_STATE::NOW_LOADING;
  effectTemplates->_nowLoadingPrefabCount += static_cast<std::int32_t>(paths.size());
  for (const String& path : paths)
    ResourceLoading::ResourceLoad<TemplateFile>(path, [path](Ref<TemplateFile> file) { TakeTemplate(path, file); });
  if (effectTemplates->_nowLoadingPrefabCount < 1) effectTemplates->_loadState = LOAD_STATE::LOADED;
}

void TalkEffectLoader::Clear() {
  effectTemplates->_effectNameObjectDic.clear();
  effectTemplates->_loadState = LOAD_STATE::INITIAL;
}

bool TalkEffectLoader::IsResourceInitial() { return effectTemplates->_loadState == LOAD_STATE::INITIAL; }

bool TalkEffectLoader::IsResourceLoading() { return effectTemplates->_loadState == LOAD_STATE::NOW_LOADING; }

Ref<TemplateFile> TalkEffectLoader::FindTemplate(const String& path) {
  auto found = effectTemplates->_effectNameObjectDic.find(path.view());
  return found == effectTemplates->_effectNameObjectDic.end() ? nullptr : found->second;
}

}  // namespace velden
