#include "combat/skills/sp_bonuses.h"

#include <gtest/gtest.h>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "frame/resources/message.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "master/riders/rider_trust.h"
#include "master/testing/fill_table.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

class SpBonusesTest : public testing::Test, protected Game {};

TEST_F(SpBonusesTest, PotentialAndAccessoriesInOpenSlotsAddSp) {
  auto tag = New<CommonPartyTag>(1u, New<CommonPartyRider>("", 3u, "aoi", 9u),
                                 New<CommonPartyTavrin>("", "", 3u, "homura", 5u));
  FillTable<MasterRiderPotentialTable>("Level | Effect\n1 | first\n2 | second\n3 | second");
  FillTable<MasterRiderPotentialEffect>("Id | EffectType | Value\nfirst | 2 | 1\nsecond | 1 | 7\nsecond | 2 | 10");
  EXPECT_EQ(SpBonuses::AddedInitialSp(1), 0u);
  EXPECT_EQ(SpBonuses::AddedInitialSp(3), 20u);
  EXPECT_EQ(SpBonuses::FreeSkillSlotCount(3), 2u);
  EXPECT_EQ(SpBonuses::SpTotalsOfPotential(3).At(2), 21u);
  EXPECT_EQ(SpBonuses::SpTotalsOfPotential(Ref<RiderInfo>()).Count(), 5);

  FillTable<MasterAccessorySlotFrame>("SlotNo | Level\n1 | 1\n2 | 9\n3 | 10");
  FillTable<MasterAccessoryPassiveSkill>("Id | PassiveEffect\ncalm | calm");
  FillTable<MasterAccessoryPassiveEffect>("Id\ncalm");
  FillTable<MasterAccessoryPassiveSet>("Id | Number | PackageId\ncalm | 1 | most\ncalm | 2 | start\ncalm | 3 | hit");
  FillTable<MasterAccessoryPassivePackage>(
      "Id | PassiveSkillEffect | Value\nmost | 15 | 100\nstart | 16 | 1000\nhit | 4 | 5");
  state.roster->accessoryList.Add(New<CommonBoxAccessory>("a", "ring", 1u, "calm"));
  state.roster->riderList.Add(New<RiderInfo>(RiderInfo{.Rider = "aoi", .PotentialLevel = 2}));
  tag->AccessoryArray = {New<CommonBoxAccessorySlot>("a", 1u), New<CommonBoxAccessorySlot>("a", 2u),
                         New<CommonBoxAccessorySlot>("a", 3u)};
  auto totals = SpBonuses::SpTotalsOfTag(tag);
  EXPECT_EQ(totals.At(2), 2011u);
  EXPECT_EQ(totals.At(3), 200u);
  auto words = New<MessageAsset>();
  for (auto [key, line] : {std::pair("SP_MAX_UP", "most {0}"), {"SP_INIT_UP", "start {0}"}, {"HIT_UP", "hit"}})
    words->_messageDataList.Add({key, line});
  Message::SetMessageAsset(MessageSheet::INFO_ACCESSORY_EFC, words);
  EXPECT_EQ(SpBonuses::TotalsText(tag).str(), "most 200\nstart 2011\nhit\n");
  tag->Tavrin->TavrinId = "なし";
  EXPECT_EQ(SpBonuses::SpTotalsOfTag(tag).At(2), 0u);
}

}  // namespace
}  // namespace velden
