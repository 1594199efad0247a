// Lookups in lists of ids that a screen may or may not have given to a list of thumbnails.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

inline bool IsListed(const List<String>& ids, const String& id) { return !ids.IsNull() && ids.Contains(id); }

inline bool IsAnyListed(const List<String>& ids, const List<String>& wanted) {
  return wanted.Any([&](const String& id) { return IsListed(ids, id); });
}

}  // namespace velden
