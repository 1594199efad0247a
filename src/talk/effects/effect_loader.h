// The templates of the figure effects that a script's header declares.
#pragma once
#include <vector>

#include "engine/values/string.h"

namespace velden {

struct TemplateFile;

struct TalkEffectLoader {
  static void Load(const std::vector<String>& paths);  // replaces the earlier ones
  static void LoadMore(const std::vector<String>& paths);
  static void Clear();
  static bool IsEmpty();
  static bool IsLoading();
  static Ref<TemplateFile> FindTemplate(const String& path);  // null: it wasn't declared, or didn't load
};

}  // namespace velden
