// The blur behind the figures: its settings for each resolution, and the models that go without it.
#pragma once
#include "engine/objects/setting_reader.h"
#include "engine/space/post_processing.h"

namespace velden {

// Beside a camera's PostProcessingBehaviour. Later changes of the resolution have no effect on it.
class DepthOfFieldResolver : public Component {
 public:
  static constexpr std::size_t ResolutionCount = 6;
  void ApplySettings();
  void FirstFrame() override { ApplySettings(); }

 private:
  Setting<std::vector<DepthOfFieldSettings>> _editParamList{this, "_editParamList",
                                                            std::vector<DepthOfFieldSettings>(ResolutionCount)};
};

struct DepthOfFieldOffRow {
  String Name = "";
  bool IsSharp = true;
  bool MaySleepAtHome = true;
};

// An asset, NAME.dof.json: a list of rows.
struct DepthOfFieldOffTable {
  std::vector<DepthOfFieldOffRow> rows;
  // The first row whose name is part of `modelName`, or null.
  const DepthOfFieldOffRow* Find(const String& modelName) const;
};
void ReadAsset(const AssetSource& from, Ref<DepthOfFieldOffTable>& to);

}  // namespace velden
