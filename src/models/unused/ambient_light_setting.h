// A scene's ambient light in three colors. An asset, NAME.ambient.json.
#pragma once
#include "engine/assets/asset.h"
#include "engine/values/vectors.h"

namespace velden {

struct AmbientLightSetting {
  Color _skyColor, _horizonColor, _groundColor;

  void ApplyToCurrentScene() const;
  void RevertToDefault() const;

  static Ref<AmbientLightSetting> Load(const String& path, std::uint64_t lifeSpan);  // null: it is missing
  static void LoadAsync(const String& path, Action<Ref<AmbientLightSetting>> completed, std::uint64_t lifeSpan);
};
void ReadAsset(const AssetSource& from, Ref<AmbientLightSetting>& to);

}  // namespace velden
