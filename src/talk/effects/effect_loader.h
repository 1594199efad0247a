// The templates of the effects on figures that a script's header declares.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct TemplateFile;

struct TalkEffectLoader {
  static void Load(const std::vector<String>& paths);  // in place of those before
  static void LoadMore(const std::vector<String>& paths);
  static void Clear();
  static bool IsEmpty();
  static bool IsLoading();
  static Ref<TemplateFile> FindTemplate(const String& path);  // null: it was not declared, or did not come
};

}  // namespace velden
