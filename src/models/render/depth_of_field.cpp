#include "models/render/depth_of_field.h"

#include "frame/platform/eco_performance_manager.h"
#include "models/render/setting_asset.h"

namespace velden {

VELDEN_COMPONENT(DepthOfFieldResolver)

void DepthOfFieldResolver::ApplySettings() {
  auto* behaviour = Get<PostProcessingBehaviour>();
  if (!behaviour || !behaviour->profile) return;
  auto level = static_cast<std::size_t>(EcoPerformanceManager::Instance()->Resolution);
  if (level < _editParamList->size()) behaviour->profile->depthOfField.settings = _editParamList.value[level];
}

const DepthOfFieldOffRow* DepthOfFieldOffTable::Find(const String& modelName) const {
  auto found = std::ranges::find_if(rows, [&](auto& row) { return modelName.Contains(row.Name.view()); });
  return found == rows.end() ? nullptr : &*found;
}

static bool ReadSetting(const Json& from, DepthOfFieldOffRow& to) {
  return SettingReader(from)
      .Read("_name", to.Name)
      .Read("_isOffdof", to.IsSharp)
      .Read("_isRandomMot", to.MaySleepAtHome)
      .Done();
}

static bool ReadSetting(const Json& from, DepthOfFieldOffTable& to) { return ReadSetting(from, to.rows); }

void ReadAsset(const AssetSource& from, Ref<DepthOfFieldOffTable>& to) { ReadSettingAsset(from, "dof", to); }

}  // namespace velden
