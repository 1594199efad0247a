// Reads a record from a file "NAME.KIND.json", for a ReadAsset.
#pragma once
#include "engine/assets/asset.h"
#include "engine/objects/setting_reader.h"

namespace velden {

template <class T>
void ReadSettingAsset(const AssetSource& from, std::string_view kind, Ref<T>& to) {
  if (from.kind == kind && !ReadSetting(*ParseJson(from.bytes), to)) throw std::runtime_error("it is of another form");
}

}  // namespace velden
