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
  LOAD_STATE state = LOAD_STATE::INITIAL;
  std::int32_t loading = 0;
  std::map<std::string, Ref<TemplateFile>, std::less<>> templates;
};
constinit Global<EffectTemplates> effectTemplates;

void KeepTemplate(const String& path, const Ref<TemplateFile>& file) {
  if (--effectTemplates->loading < 1) effectTemplates->state = LOAD_STATE::LOADED;
  if (!file) return Log::Debug(path + "を読み込めませんでした");
  effectTemplates->templates.emplace(path.view(), file);
}

}  // namespace

void TalkEffectLoader::Load(const std::vector<String>& paths) {
  effectTemplates->templates.clear();
  LoadMore(paths);
}

void TalkEffectLoader::LoadMore(const std::vector<String>& paths) {
  effectTemplates->state = LOAD_STATE::NOW_LOADING;
  effectTemplates->loading += static_cast<std::int32_t>(paths.size());
  for (const String& path : paths)
    ResourceLoading::LoadLater<TemplateFile>(path, [path](Ref<TemplateFile> file) { KeepTemplate(path, file); });
  if (effectTemplates->loading < 1) effectTemplates->state = LOAD_STATE::LOADED;
}

void TalkEffectLoader::Clear() {
  effectTemplates->templates.clear();
  effectTemplates->state = LOAD_STATE::INITIAL;
}

bool TalkEffectLoader::IsEmpty() { return effectTemplates->state == LOAD_STATE::INITIAL; }

bool TalkEffectLoader::IsLoading() { return effectTemplates->state == LOAD_STATE::NOW_LOADING; }

Ref<TemplateFile> TalkEffectLoader::FindTemplate(const String& path) {
  auto found = effectTemplates->templates.find(path.view());
  return found == effectTemplates->templates.end() ? nullptr : found->second;
}

}  // namespace velden
