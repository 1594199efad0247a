#include "tools/talk_check/talk_check_scene.h"

#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "models/character/motion_managers.h"
#include "models/dev_scene.h"
#include "storage/assets/asset_bundle_manager.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_stage_utility.h"

namespace velden {

void LoadTalkTables() {
  LoadTableFromContent<MasterRider, MasterRiderResource, MasterTavrinCategory, MasterItemEmblem,
                       MasterResourceImageBackground, MasterResourceImageItem, MasterResourceImage2d>();
}

void TalkCheckScene::Created() {
  _readContentBefore = std::exchange(AssetBundleManager::readsContent, true);
  LoadTalkTables();
}

void TalkCheckScene::Destroyed() {
  AssetBundleManager::readsContent = _readContentBefore;
  if (TalkScriptManager::Exists()) TalkScriptManager::Instance()->DestroyScriptPlayer();
}

TalkFigure TalkFigure::Create(const String& name) {
  if (MasterRiderResource::Instance().ContainsKey(name)) {
    auto row = MasterRiderResource::Instance().Get(name);
    return {RiderModelFactory::CreateModel({row, RiderModelKind::TALK}), "pl_" + row->ResourceId,
            TalkScriptUtility::FigureKind::RIDER};
  }
  bool isEnemy = name.Contains("敵");
  String category = name.Replace("敵", "").Replace("タヴリン", "").Replace("()", "");
  if (category == name || !MasterTavrinCategory::Instance().ContainsKey(category)) return {};
  auto row = MasterTavrinCategory::Instance().Get(category);
  auto setup = MonsterModelFactory::MonsterModelSetupParameter::Of(
      *row, isEnemy ? MONSTER_TYPE::ENEMY : MONSTER_TYPE::TAVRIN, MonsterModelKind::TALK);
  return {MonsterModelFactory::CreateModel(setup), Format("mo_{0}{1}", row->ResourceId, isEnemy ? "_E" : "_D"),
          TalkScriptUtility::FigureKind::MONSTER};
}

void TalkFigure::StartIdling(GameObject& model) {
  if (auto* rider = model.Get<RiderTalkMotionManager>())
    rider->PlayMotion(RiderTalkMotionManager::MOTION_INDEX::TALK_WAIT);
  if (auto* monster = model.Get<MonsterTalkMotionManager>())
    monster->PlayMotion(MonsterTalkMotionManager::MOTION_INDEX::TALK_WAIT);
  TalkStageUtility::SettleChains(&model);
}

}  // namespace velden
