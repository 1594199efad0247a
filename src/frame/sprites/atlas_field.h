#pragma once
#include "engine/assets/sprite_atlas.h"
#include "engine/objects/fields.h"

namespace velden {

// An atlas that a template names by its folder, "atlas": "UI/Common/Atlas", or that code sets.
class AtlasField : public FieldBase, public Ref<SpriteAtlas> {
 public:
  AtlasField(Component* owner, const char* name) : FieldBase(owner, name) {}
  AtlasField& operator=(Ref<SpriteAtlas> atlas) {
    Ref<SpriteAtlas>::operator=(std::move(atlas));
    return *this;
  }
  bool Read(const Json& from, GameObject&) override;
  void CopyFrom(const FieldBase& original, const CopiedParts&) override {
    *this = Ref<SpriteAtlas>(static_cast<const AtlasField&>(original));
  }
};

}  // namespace velden
