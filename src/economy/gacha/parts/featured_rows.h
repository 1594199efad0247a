// Rows of up to four things that a gacha features, each with its name. Their templates lie in UI/Parts/Prefab.
#pragma once
#include "economy/gacha/gacha_data.h"
#include "engine/objects/fields.h"

namespace velden {

inline constexpr int FeaturedRowLength = 4;

class GachaBonusRow : public Component {
 public:
  void Set(const GachaBonusItems& row) const;
  void HideAll() const;
  void ResetLoading() const;

 private:
  PartList<GameObject> _slots{this, "_blockObject", FeaturedRowLength};
};

class GachaRiderRow : public Component {
 public:
  void Set(const FeaturedRiders& row) const;
  void HideAll() const;
  void ResetLoading() const;

 private:
  PartList<GameObject> _slots{this, "_blockObject", FeaturedRowLength};
};

}  // namespace velden
