#include "models/assembly/model_handle.h"

#include <gtest/gtest.h>

#include "engine/testing/stage.h"
#include "models/unused/model_handle_group.h"

namespace velden {
namespace {

TEST(ModelHandleTest, AGroupReportsOnceWhenAllHaveEndedWellOrNot) {
  Stage stage;
  auto done = New<ModelHandle>("done"), late = New<ModelHandle>("late"), failed = New<ModelHandle>("failed");
  done->Complete(stage.world.New("Model"));
  std::string heard;
  {
    ModelHandleGroupObserver observer;
    observer.WhenCompleted([&](auto& handles) { heard += std::to_string(handles.Count()); });
    observer.WhenCompleted([&](auto& handles) { heard += handles[2]->name.str(); });
    observer.BeginAdd();
    for (auto& handle : {done, Ref<ModelHandle>(), late, failed}) observer.AddModelHandle(handle);
    observer.EndAdd();
    observer.EndAdd();
    stage.ExpectLog(LogKind::DEBUG, "すでにEndAddが呼ばれています");
  }
  failed->Complete(nullptr);
  stage.ExpectLog(LogKind::DEBUG, "モデルが正常に読み込めていません");
  EXPECT_EQ(heard, "");
  late->Complete(stage.world.New("Model"));
  EXPECT_EQ(heard, "3failed");
}

TEST(ModelHandleTest, AGroupGoesWithALoadThatIsCutOff) {
  auto held = std::make_shared<int>();
  {
    ModelHandleGroupObserver observer;
    observer.WhenCompleted([held](auto&) {});
    observer.BeginAdd();
    observer.AddModelHandle(New<ModelHandle>("never"));
    observer.EndAdd();
  }
  EXPECT_EQ(held.use_count(), 1);
}

TEST(ModelHandleTest, WeaponsAreKnownByTheirCodes) {
  Stage stage;
  using enum WeaponKind;
  EXPECT_EQ(ModelNames::WeaponTypeOf("lbg"), LIGHT_BOWGUN);
  for (const char* unknown : {"One", ""}) {
    EXPECT_EQ(ModelNames::WeaponTypeOf(unknown), MAX);
    stage.ExpectLog(LogKind::ERROR, " is not supported");
  }
  for (const char* sub : {"saya001(Clone)", "sou_r001", "sld001"}) EXPECT_FALSE(ModelNames::IsMainWeapon(sub));
  EXPECT_TRUE(ModelNames::IsMainWeapon("sou_l001"));
}

}  // namespace
}  // namespace velden
