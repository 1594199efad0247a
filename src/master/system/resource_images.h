// The pictures that talk scripts and schedules name by id.
#pragma once
#include "master/table.h"

namespace velden {

struct MasterResourceImageBackgroundRecord {
  String Id;
  String Path;
};
struct MasterResourceImageBackground : Table<MasterResourceImageBackground, &MasterResourceImageBackgroundRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0:TalkBG}", "Path"}};
};

struct MasterResourceImageItemRecord {
  String Id;
  String Path;
};
struct MasterResourceImageItem : Table<MasterResourceImageItem, &MasterResourceImageItemRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "Path"}};
};

struct MasterResourceImage2dRecord {
  String Id;
  String Path;
};
struct MasterResourceImage2d : Table<MasterResourceImage2d, &MasterResourceImage2dRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "Path"}};
};

struct MasterResourceHomeBackgroundRecord {
  String Id;
  String Path;  // the name of a stage's model
};
struct MasterResourceHomeBackground : Table<MasterResourceHomeBackground, &MasterResourceHomeBackgroundRecord::Id> {
  static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/Stage/{0:StageID}", "Path"},
                                           {"Assets/BundlizeTarget/Stage/hm_001_001"}};
};

}  // namespace velden
