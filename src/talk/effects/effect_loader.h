// The templates of the effects on figures that a script's header declares.
#pragma once
#include "engine/values/containers.h"

namespace velden {

struct TemplateFile;

struct TalkEffectLoader {
  static void Load(const List<String>& paths);  // in place of those before
  static void LoadEffectResources(const List<String>& paths);
  static void Clear();
  static bool IsResourceInitial();
  static bool IsResourceLoading();
  static Ref<TemplateFile> FindEffectPrefab(const String& path);  // null: it was not declared, or did not come
};

}  // namespace velden
