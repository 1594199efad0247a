#include "frame/sprites/atlas_field.h"

#include "engine/assets/shipped.h"

namespace velden {

bool AtlasField::Read(const Json& from, GameObject&) {
  String folder;
  if (!ReadSetting(from, folder)) return false;
  *this = folder.IsNullOrEmpty() ? nullptr : Shipped::Load<SpriteAtlas>(folder + "/SpriteAtlas");
  return folder.IsNullOrEmpty() || *this;
}

}  // namespace velden
