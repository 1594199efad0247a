// The round icon of an attribute.
#pragma once
#include "frame/sprites/atlas_image.h"
#include "master/enums/characters.h"

namespace velden {

// The image's atlas is UI/Party/Atlas.
inline void ShowAttributeIcon(AtlasImage& icon, EnumAttribute attribute) {
  icon.SetSpriteName(Format("icon_type_attribute_0{0}", static_cast<int>(attribute)));
  icon.gameObject().SetActive(true);
}

}  // namespace velden
