#include "tools/talk_check/talk_check_scene.h"

#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_model_create.h"
#include "models/assembly/rider_model_create.h"
#include "models/character/motion_managers.h"
#include "models/dev_scene.h"
#include "storage/assets/asset_bundle_manager.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_stage_utility.h"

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
  if (TalkScriptManager::Exists()) TalkScriptManager::Instance()->DestroyTalkScriptObject();
}

TalkFigure TalkFigure::Create(const String& name) {
  if (MasterRiderResource::Instance().ContainsKey(name)) {
    auto row = MasterRiderResource::Instance().Get(name);
    return {RiderModelCreate::CreateModel({row, RiderModelCreate::RIDER_MODEL_TYPE::TALK}), "pl_" + row->ResourceId,
            TalkScriptUtility::UNIT_TYPE::RIDER};
  }
  bool isEnemy = name.Contains("敵");
  String category = name.Replace("敵", "").Replace("タヴリン", "").Replace("()", "");
  if (category == name || !MasterTavrinCategory::Instance().ContainsKey(category)) return {};
  auto row = MasterTavrinCategory::Instance().Get(category);
  auto setup = MonsterModelCreate::MonsterModelSetupParameter::Of(
      *row, isEnemy ? MONSTER_TYPE::ENEMY : MONSTER_TYPE::TAVRIN, MonsterModelCreate::MONSTER_MODEL_TYPE::TALK);
  return {MonsterModelCreate::CreateModel(setup), Format("mo_{0}{1}", row->ResourceId, isEnemy ? "_E" : "_D"),
          TalkScriptUtility::UNIT_TYPE::MONSTER};
}

void TalkFigure::Settle(GameObject& model) {
  if (auto* rider = model.Get<RiderTalkMotionManager>())
    rider->SetMotion(RiderTalkMotionManager::MOTION_INDEX::TALK_WAIT);
  if (auto* monster = model.Get<MonsterTalkMotionManager>())
    monster->SetMotion(MonsterTalkMotionManager::MOTION_INDEX::TALK_WAIT);
  TalkStageUtility::SettleChains(&model);
}

}  // namespace velden
