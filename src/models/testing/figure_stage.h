// For tests: a stage on which riders and monsters are assembled from content/, before a camera that sees them.
#pragma once
#include <gtest/gtest.h>

#include "engine/motion/camera.h"
#include "engine/platform/worker.h"
#include "engine/testing/stage.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "models/assembly/monster_model_factory.h"
#include "models/assembly/rider_model_factory.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {

class FigureStage : public testing::Test {
 protected:
  using RiderType = RiderModelKind;
  using MonsterType = MonsterModelKind;

  FigureStage() {
    AssetBundleManager::readsContent = true;
    FillFromContent<MasterRider, MasterRiderResource>();
    camera.transform().SetPosition({0, 1, -12});
  }

  void LoadUntil(const Func<bool>& isDone) {
    stage.WaitUntil([&] {
      Worker::WaitForAll();
      return isDone();
    });
  }
  Ptr<GameObject> Built(const Ref<ModelHandle>& handle) {
    EXPECT_FALSE(handle->IsCompleted()) << "never inside the factory's call";
    LoadUntil([&] { return handle->IsCompleted(); });
    return handle->Model();
  }
  GameObject& Rider(const String& id, RiderType type) {
    return *Built(RiderModelFactory::CreateModel({MasterRider::Instance().Get(id), type}));
  }
  GameObject& Monster(const String& id, MONSTER_TYPE role, MonsterType type = MonsterType::BATTLE) {
    return *Built(MonsterModelFactory::CreateModel({id, role, type}));
  }
  template <class Player>
  Player& WithMotions(GameObject& figure) {
    Until loaded = figure.Get<Player>()->LoadMotions(/*isOnPlayersSide=*/true);
    LoadUntil([&] { return loaded.IsOver(); });
    return *figure.Get<Player>();
  }
  static Vector3 BonePosition(GameObject& figure, std::string_view bone) {
    return Ptr(figure.FindDeep(bone))->transform.WorldPosition();
  }

  Stage stage;
  Camera& camera = *stage.world.Create<Camera>("Main Camera");
};

}  // namespace velden
