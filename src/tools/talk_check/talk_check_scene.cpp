#include "tools/talk_check/talk_check_scene.h"

#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "models/devscenes/dev_scene.h"
#include "storage/assets/asset_bundle_manager.h"
#include "talk/player/talk_script_manager.h"

namespace velden {

void TalkCheckScene::Created() {
  _readContent = std::exchange(AssetBundleManager::readsContent, true);
  for (TableBase* table : std::initializer_list<TableBase*>{
           &MasterRider::Instance(), &MasterRiderResource::Instance(), &MasterTavrinCategory::Instance(),
           &MasterItemEmblem::Instance(), &MasterResourceImageBackground::Instance(),
           &MasterResourceImageItem::Instance(), &MasterResourceImage2d::Instance()})
    LoadTableFromContent(*table);
}

void TalkCheckScene::Destroyed() {
  AssetBundleManager::readsContent = _readContent;
  if (TalkScriptManager::CheckInstance()) TalkScriptManager::Instance()->DestroyTalkScriptObject();
}

}  // namespace velden
