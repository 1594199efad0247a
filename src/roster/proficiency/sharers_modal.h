// The modal that shows the kinds of tavrins which share one proficiency.
#pragma once
#include "frame/screens/modal.h"
#include "roster/thumbnails/thumbnail_grid.h"

namespace velden {

class ProficiencySharersGrid : public ThumbnailGrid {
 public:
  void SetEntries(const List<String>& categoryIds);

 private:
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override;
  List<String> _categoryIds;
};

class ProficiencySharersModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/ProficiencySharingModal";
  void ShowKinds(const List<String>& categoryIds);

 private:
  Part<ProficiencySharersGrid> _list{this, "_verticalViewController"};
};

}  // namespace velden
