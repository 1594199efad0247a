// Checks what art/models makes against the tables that name it.
#include <gtest/gtest.h>

#include "engine/assets/content.h"
#include "engine/motion/motion_clip.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "master/battle/blocks.h"
#include "master/riders/riders.h"
#include "master/system/resource_images.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"
#include "storage/assets/model_names.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

class MadeFiguresTest : public testing::Test {
 protected:
  template <class Table>
  static auto RowsOf() {
    FillFromContent(Table::Instance());
    EXPECT_GT(Table::Instance().Count(), 0);
    return Table::Instance().AllWhere([](const auto&) { return true; });
  }

  static void ExpectModel(const String& path, std::initializer_list<const char*> objects) {
    ASSERT_FALSE(Content::Locate(path.str() + ".json").empty()) << path.str();
    auto model = Templates::Create(path);
    for (const char* object : objects) EXPECT_TRUE(model->Find(object)) << path.str() << " lacks " << object;
  }
  static void ExpectPictures(std::initializer_list<String> paths) {
    for (const String& path : paths) EXPECT_FALSE(Content::Locate(path.str() + ".png").empty()) << path.str();
  }
  // A loop that doesn't end where it begins jerks once in every pass.
  static void ExpectSeamless(const String& path) {
    auto clip = MotionClip::Load(path);
    ASSERT_TRUE(clip) << path.str();
    for (const MotionChannel& channel : clip->channels)
      for (int i = 0; i < 4; ++i)
        EXPECT_NEAR(channel.values.front()[i], channel.values.back()[i], 1e-3) << path.str() << channel.bone.str();
  }

  World world;
};

TEST_F(MadeFiguresTest, EveryRiderHasHisModelPicturesAndWeapon) {
  using R = ResourceCommon;
  for (auto rider : RowsOf<MasterRiderCategory>()) {
    ExpectModel(Format("Rider/pl_{0}/Model/pl_{0}", rider->ResourceId), {"skin", "null/_j000/_j001/_j002/_j004/_j200"});
    ExpectPictures({R::GetRiderIconPath(rider), R::GetRiderFaceIconPath(rider), R::GetRiderGemIconPath(rider),
                    R::GetRiderTrueGemIconPath(rider), R::GetRiderScaleIconPath(rider),
                    R::GetRiderTrustGiftIconPath(rider), R::GetRiderSecretGemIconPath(rider),
                    R::GetRiderPhantomGemIconPath(rider),
                    R::GetRiderFull2DPath(rider->ResourceId, rider->MasterRiderColorId)});
  }
  for (auto rider : RowsOf<MasterRider>()) {
    String kind = rider->WeaponId.Substring(0, 3), number = rider->WeaponId.Substring(3, 3);
    for (const String& piece : {ModelNames::GetMainWeaponId(kind), ModelNames::GetSubWeaponId(kind)})
      if (!piece.IsNullOrEmpty()) ExpectModel(Format("Weapon/{0}/{0}{1}/Model/{2}{1}", kind, number, piece), {});
    ExpectSeamless("Rider/Rider_Common/Motion/pl_motions#wait_" + kind);
  }
}

TEST_F(MadeFiguresTest, EveryBeastHasBothVariantsItsPicturesAndItsMotions) {
  using R = ResourceCommon;
  for (auto beast : RowsOf<MasterTavrinCategory>()) {
    ExpectModel(Format("Monster/mo_{0}/Model/mo_{0}_D", beast->ResourceId), {"lidon", "lidoff", "null/_j000/_j250"});
    ExpectModel(Format("Monster/mo_{0}/Model/mo_{0}_E", beast->ResourceId), {"lidon", "lidoff", "null/_j000"});
    ExpectPictures({R::GetTavrinIconPath(beast), R::GetTavrinGemIconPath(beast), R::GetTavrinTrueGemIconPath(beast),
                    R::GetTavrinEggIconPath(beast), R::GetRideOnTavrinIconPath(beast), R::GetTavrinFacePath(beast),
                    R::GetEnemyFacePath(beast), R::GetTavrinFull2DPath(beast->ResourceId, beast->MasterTavrinColorId)});
    for (const char* loop : {"wait", "run", "ail_wait", "sleep_loop", "home_wait"})
      ExpectSeamless(Format("Monster/mo_{0}/Motion/mo_{0}_motions#{1}", beast->ResourceId, loop));
  }
}

TEST_F(MadeFiguresTest, EveryBackgroundHasItsStage) {
  auto expectStage = [](const String& name) {
    ExpectModel(Format("Stage/{0}/Res/{1}", name.Substring(0, 10), name), {"ground", "sky"});
  };
  for (auto background : RowsOf<MasterBattleBackground>()) expectStage(background->Resource);
  for (auto background : RowsOf<MasterResourceHomeBackground>()) expectStage(background->Path);
}

}  // namespace
}  // namespace velden
