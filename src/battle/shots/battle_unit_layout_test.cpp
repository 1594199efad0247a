// The generated layout and the generated rig have the same places.
#include "battle/shots/battle_unit_layout.h"

#include "battle/testing/preview_stage.h"
#include "engine/testing/near.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

class BattleUnitLayoutTest : public PreviewStage {
 protected:
  static void ExpectPlace(const GameObject& object, const UnitPlacement& place) {
    EXPECT_THAT(object.transform.Position(), IsNear(place.pos)) << object.Path().str();
    EXPECT_NEAR(std::remainder(object.transform.rotation.ToEuler().y - place.rotation.y, 360.f), 0, 0.01)
        << object.Path().str();
  }
};

TEST_F(BattleUnitLayoutTest, HasThePlacesOfTheRig) {
  Open("BattlePreview");
  auto layout = ResourceLoading::LoadNow<BattleUnitLayoutAsset>("ModelSetting/Battle/BattleUnitLayoutAsset");
  ASSERT_TRUE(layout);

  using enum UNIT_POSITION_TYPE;
  constexpr UNIT_POSITION_TYPE Firsts[] = {PLAYER_1, ENEMY_1, FRIEND_1, WIN_PLAYER_1, LOSE_PLAYER_1};
  for (std::size_t party = 0; party < std::size(Firsts); ++party)
    for (int place = 0; place < SlotsPerParty; ++place) {
      const GameObject& unit = *director->UnitHolders()[NthFrom(Firsts[party], place)];
      ExpectPlace(unit, layout->partyLayouts[party].unitPosList[place]);
      ExpectPlace(*unit.parent()->parent(), layout->partyLayouts[party].parentPos);
    }
  for (auto [first, units] : {std::pair{PLAYER_1, 0}, {FRIEND_1, 2}}) {
    const GameObject& unit = *director->UnitHolders()[first];
    ExpectPlace(*unit.Find("RiderPos"), layout->unitLayouts[units].riderPos);
    ExpectPlace(*unit.Find("TavrinPos"), layout->unitLayouts[units].monsterPos);
  }
}

}  // namespace
}  // namespace velden
