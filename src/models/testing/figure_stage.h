// For tests: a stage on which riders and monsters are assembled from content/, before a camera that sees them.
#pragma once
#include <gtest/gtest.h>

#include "engine/motion/camera.h"
#include "engine/platform/worker.h"
#include "engine/testing/stage.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "models/assembly/monster_model_create.h"
#include "models/assembly/rider_model_create.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {

class FigureStage : public testing::Test {
 protected:
  using RiderType = RiderModelCreate::RIDER_MODEL_TYPE;
  using MonsterType = MonsterModelCreate::MONSTER_MODEL_TYPE;

  FigureStage() {
    AssetBundleManager::readsContent = true;
    FillFromContent<MasterRider, MasterRiderResource>();
    camera.transform().SetPosition({0, 1, -12});
  }

  void Load(const Func<bool>& isDone) {
    stage.WaitUntil([&] {
      Worker::Finish();
      return isDone();
    });
  }
  Ptr<GameObject> Built(const Ref<ModelHandle>& handle) {
    EXPECT_FALSE(handle->IsCompleted()) << "never inside the factory's call";
    Load([&] { return handle->IsCompleted(); });
    return handle->ModelObj();
  }
  GameObject& Rider(const String& id, RiderType type) {
    return *Built(RiderModelCreate::CreateModel({MasterRider::Instance().Get(id), type}));
  }
  GameObject& Monster(const String& id, MONSTER_TYPE role, MonsterType type = MonsterType::BATTLE) {
    return *Built(MonsterModelCreate::CreateModel({id, role, type}));
  }
  template <class Player>
  Player& WithMotions(GameObject& figure) {
    Until loaded = figure.Get<Player>()->LoadMotions(true);
    Load([&] { return loaded.IsOver(); });
    return *figure.Get<Player>();
  }
  static Vector3 Where(GameObject& figure, std::string_view bone) {
    return Ptr(figure.FindDeep(bone))->transform.WorldPosition();
  }

  Stage stage;
  Camera& camera = *stage.world.Create<Camera>("Main Camera");
};

}  // namespace velden
