// What the readers of the sound assets share.
#pragma once
#include <algorithm>

#include "engine/assets/asset.h"
#include "engine/objects/setting_reader.h"

namespace velden {

template <class T>
void ReadSoundAsset(const AssetSource& from, std::string_view kind, Ref<T>& to) {
  if (from.kind == kind && !ReadSetting(*ParseJson(from.bytes), to))
    throw std::invalid_argument("this is no asset of the kind " + from.kind);
}

template <class T, class Value>
const T* FirstWith(const std::vector<T>& list, Value T::* member, const Value& value) {
  auto found = std::ranges::find(list, value, member);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace velden
