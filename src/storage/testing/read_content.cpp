// Tests read assets straight from content/, unless they download them.
#include "storage/assets/asset_bundle_manager.h"

namespace velden {

[[maybe_unused]] const bool testsReadContent = AssetBundleManager::readsContent = true;

}  // namespace velden
