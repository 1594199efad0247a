// Scales the animated position of its object by the figure's build, and lifts it by its heels.
#pragma once
#include "engine/objects/fields.h"
#include "master/riders/riders.h"

namespace velden {

struct AssetSource;

struct BaseModelGroundingData {
  String TypeName = "";
  std::int32_t TypeId = 0;
  float Scale = 1, HeelHeight = 0;
};

// An asset, NAME.grounding.json: a list of rows.
struct ModelGroundingData {
  std::vector<BaseModelGroundingData> list;
  const BaseModelGroundingData* FindByTypeId(std::int32_t typeId) const;  // the first; null: none
};
void ReadAsset(const AssetSource& from, Ref<ModelGroundingData>& to);

// An animation must write the position in every frame, or the correction piles up.
class ModelGrounding : public Component {
 public:
  Setting<EnumRiderGender> gender{this, "gender", EnumRiderGender::FEMALE};
  Setting<std::int32_t> typeId{this, "typeId", 0};
  Setting<float> scale{this, "scale", 1}, heelHeight{this, "heelHeight", 0};  // until the type's own are loaded
  Setting<bool> IsGrounding{this, "isGrounding", true};

  void FirstFrame() override;
  void LateUpdate() override;
};

}  // namespace velden
