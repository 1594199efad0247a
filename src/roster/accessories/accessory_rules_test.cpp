// The automatic choice, the worth of materials, and the ranks of skills.
#include <gmock/gmock.h>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/testing/fill_table.h"
#include "roster/accessories/auto_set.h"
#include "roster/accessories/materials.h"
#include "roster/accessories/skill_ranks.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/testing/game.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class AccessoryAutoSetTest : public testing::Test, protected Game {
 protected:
  AccessoryAutoSetTest() {
    FillTable<MasterAccessory>(R"(
      Id      | Category | ParameterTable
      attack  | 1        | stats
      defence | 2        | stats
      smart   | 3        | stats
      speed   | 4        | stats)");
    FillTable<MasterAccessoryParameterTable>("Id | Lv | Attack\nstats | 1 | 10\nstats | 2 | 20\nstats | 3 | 30");
    FillTable<MasterAccessoryFrame>("Frame | Category\nany | 0\nattack | 1\ndefence | 2");
    FillTable<MasterAccessorySlotFrame>(
        "SlotNo | Frame | Level\n1 | any | 1\n2 | attack | 1\n3 | any | 1\n4 | defence | 40");
    party.TagListArray = {TagOfLevel30(1), TagOfLevel30(2)};
  }
  static Ref<CommonPartyTag> TagOfLevel30(std::uint32_t order) {
    auto tag = New<CommonPartyTag>(order, New<CommonPartyRider>(), New<CommonPartyTavrin>());
    tag->Rider->RiderId = tag->Tavrin->TavrinId = "somebody";
    tag->Rider->Level = 30;
    tag->AccessoryArray = Array<Ref<CommonBoxAccessorySlot>>::OfLength(4);
    for (std::uint32_t no = 1; no <= 4; ++no) tag->AccessoryArray[no - 1] = New<CommonBoxAccessorySlot>("なし", no);
    return tag;
  }
  CommonBoxAccessory& Own(const char* id, const char* kind, std::uint32_t level) {
    auto accessory = New<CommonBoxAccessory>(id, kind, level);
    state.roster->accessoryList.Add(accessory);
    return *accessory;
  }
  void Wear(CommonBoxAccessory& accessory, std::uint32_t order, std::uint32_t slotNo) {
    accessory.EquippedPartyArray = {New<CommonPartyEquippedPartyAccessory>(party.SetNo, party.Type, order)};
    party.TagListArray[order - 1]->AccessoryArray[slotNo - 1]->AccessoryId = accessory.AccessoryId;
  }
  static std::vector<std::string> Told(const AccessoryAutoSet::Changes& changes) {
    std::vector<std::string> told;
    for (auto& change : changes) told.push_back(Format("{0}:{1}", change->SlotNo, change->AccessoryId).str());
    return told;
  }
  std::vector<std::string> ChangesOfFirstTag() const { return Told(AccessoryAutoSet::ChangesOfTag(party, 1)); }

  CommonPartyInfo party{.SetNo = 1, .Type = 1};
};

TEST_F(AccessoryAutoSetTest, CategorySlotsChooseFirstAndFreeSlotsTakeTurnsAmongEquals) {
  for (const char* kind : {"speed", "smart", "defence"}) Own(kind, kind, 2);
  Own("b", "attack", 2);
  Own("a", "attack", 2);
  EXPECT_THAT(ChangesOfFirstTag(), ElementsAre("2:a", "1:b", "3:defence"));
  Own("strong", "speed", 3);
  EXPECT_THAT(ChangesOfFirstTag(), ElementsAre("2:a", "1:strong", "3:defence"));
  std::vector<Ref<CommonBoxAccessory>> ranked(state.roster->accessoryList.begin(), state.roster->accessoryList.end());
  std::ranges::sort(ranked, AccessoryAutoSet::GoesFirst);
  EXPECT_EQ(ranked[0]->AccessoryId, "strong");
  EXPECT_EQ(ranked[1]->AccessoryId, "a");
}

TEST_F(AccessoryAutoSetTest, OtherTagsKeepTheirsAndWhatSitsRightStays) {
  Wear(Own("theirs", "attack", 3), 2, 2);
  EXPECT_FALSE(AccessoryAutoSet::HasCandidate(party, 1));
  Wear(Own("mine", "attack", 2), 1, 2);
  EXPECT_THAT(ChangesOfFirstTag(), IsEmpty());
  const auto& worn = state.roster->accessoryList[1]->EquippedPartyArray;
  EXPECT_TRUE(UnitStats::IsWornInParty(EnumPartyType{1}, 1, worn));
  EXPECT_FALSE(UnitStats::IsWornInParty(EnumPartyType{2}, 1, worn) ||
               UnitStats::IsWornInParty(EnumPartyType{1}, 2, worn) ||
               UnitStats::IsWornInParty(EnumPartyType{1}, 1, nullptr));
  Own("elsewhere", "smart", 1).EquippedPartyArray = {New<CommonPartyEquippedPartyAccessory>(2u, party.Type, 2u)};
  EXPECT_THAT(ChangesOfFirstTag(), ElementsAre("1:elsewhere"));

  auto whole = AccessoryAutoSet::ChangesOfParty(party);
  EXPECT_THAT(Told(whole[0]), ElementsAre("2:theirs", "1:elsewhere"));
  EXPECT_THAT(Told(whole[1]), ElementsAre("2:mine"));
}

TEST_F(AccessoryAutoSetTest, ALockedSlotIsEmptiedUnlessTheTagIsIncomplete) {
  Wear(Own("guard", "defence", 1), 1, 4);
  EXPECT_THAT(ChangesOfFirstTag(), ElementsAre("4:なし", "1:guard"));
  party.TagListArray[0]->Tavrin->TavrinId = "なし";
  EXPECT_THAT(ChangesOfFirstTag(), IsEmpty());
}

AccessoryMaterials PiecesOf(std::uint32_t exp, std::uint32_t chosen) {
  return {.items = {{.ItemId = "polish", .Amount = 99, .ConsumeAmount = chosen, .Exp = exp}}};
}

TEST(AccessoryLevelupStep, TheRateIsRoundedDownInSinglePrecision) {
  for (auto [exp, rate] : {std::pair(0, 0), {50, 50}, {53, 52}, {59, 58}, {100, 100}, {250, 100}})
    EXPECT_EQ(AccessoryLevelupStep(100, 0).SuccessPercent(PiecesOf(1, exp)), rate) << exp;
}

TEST(AccessoryLevelupStep, NoMoreMayBeAddedThanIsNeededHeldAndAllowed) {
  AccessoryLevelupStep step(1000, 500);
  AccessoryMaterials chosen = PiecesOf(50, 5);
  auto roomFor = [&](std::uint32_t exp, std::uint32_t held, std::int32_t limit) {
    return step.AddableAmount(chosen, {.ItemId = "other", .Amount = held, .Exp = exp}, limit);
  };
  EXPECT_EQ(roomFor(300, 9, 35), 3);
  EXPECT_EQ(roomFor(300, 2, 35), 2);
  EXPECT_EQ(roomFor(300, 9, 6), 1);
  EXPECT_EQ(roomFor(0, 9, 35), 0);
  EXPECT_EQ(step.KurelCost(chosen), 2500u);
}

TEST(AccessoryLevelupStep, TheFewestPiecesThatMakeItCertainAreProposed) {
  struct Case {
    std::uint32_t small, middle, large, kurel;  // held
    std::vector<std::uint32_t> proposed;
  };
  for (auto& [small, middle, large, kurel, proposed] :
       std::vector<Case>{{99, 99, 99, 9999, {1, 0, 4}},  // 4 x 300 + 50
                         {99, 99, 2, 9999, {1, 6, 2}},   // 2 x 300 + 6 x 100 + 50
                         {0, 99, 99, 9999, {0, 1, 4}},   // the middle one wastes less than a fifth large one
                         {99, 0, 0, 9999, {25, 0, 0}},
                         {9, 7, 0, 9999, {1, 0, 0}},    // they aren't enough
                         {99, 99, 99, 400, {1, 0, 0}},  // the Kurel isn't
                         {99, 99, 99, 0, {1, 0, 0}},    // what one piece costs is seen
                         {99, 99, 99, 500, {1, 0, 4}}}) {
    std::vector<AccessoryMaterial> items{{.ItemId = "small", .Amount = small, .Exp = 50},
                                         {.ItemId = "middle", .Amount = middle, .Exp = 100},
                                         {.ItemId = "large", .Amount = large, .Exp = 300}};
    std::vector<std::uint32_t> chosen;
    for (auto& item : AccessoryLevelupStep(1250, 100).Propose(items, 35, kurel)) chosen.push_back(item.ConsumeAmount);
    EXPECT_EQ(chosen, proposed) << testing::PrintToString(proposed);
  }
}

TEST(AccessorySkillRanks, RanksGoByPlaceAndCandidatesByWeight) {
  Game game;
  FillTable<MasterAccessory>("Id | PassiveRandomTable\nring | skills");
  FillTable<MasterAccessoryPassiveRandomTable>(
      "Id | PassiveSkill | Weight\nskills | rare | 10\nskills | own | 50\nskills | same | 50\nskills | top | 5");
  struct Case {
    const char* skill;
    int rank;
    std::vector<String> candidates;
  };
  for (auto& [skill, rank, candidates] : std::vector<Case>{{"own", 2, {"rare", "top"}},
                                                           {"top", 0, {}},
                                                           {"なし", 4, {"rare", "own", "same", "top"}},
                                                           {"foreign", 4, {}}}) {
    CommonBoxAccessory ring{.MasterAccessoryId = "ring", .PassiveSkill = skill};
    auto found = AccessorySkillRanks::CandidatesOf(ring);
    EXPECT_EQ(AccessorySkillRanks::RankOf(ring), rank) << skill;
    EXPECT_EQ(std::vector<String>(found.data(), found.dataEnd()), candidates) << skill;
  }
}

}  // namespace
}  // namespace velden
