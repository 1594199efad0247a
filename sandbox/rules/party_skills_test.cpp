#include "api/party/party_skill_request.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

class PartySkillRules : public SandboxTest {};

TEST_F(PartySkillRules, OnlyTheNextLevelIsLearnedAndNotesPayOnlyForWhatDoesNotHold) {
  LogIn(SeasonedPlayer());
  auto notes = [&] { return player.AmountOf(EnumItemType::MISC, "party_skill_note"); };
  auto learn = [&](std::uint32_t level, bool paysWithItems) {
    return PartySkillRequest::Learn("morning_wind", level, paysWithItems);
  };
  std::uint32_t before = notes();
  EXPECT_EQ(RefusalOf(learn(1, true)), 400) << "learned already";
  EXPECT_EQ(RefusalOf(learn(3, true)), 400) << "not the next";
  EXPECT_TRUE(Send({learn(2, true)}));
  EXPECT_EQ(RefusalOf(learn(3, false)), 400) << "its conditions don't hold";
  EXPECT_EQ(notes(), before);
  EXPECT_TRUE(Send({learn(3, true)}));
  EXPECT_EQ(RefusalOf(learn(4, true)), 400) << "beyond the last";
  EXPECT_EQ(notes(), before - 20);

  auto levelOf = [&] {
    auto known = FindById(player.partySkills, &sandbox::LearnedPartySkill::id, "morning_wind");
    return known ? static_cast<int>(known->level) : 0;
  };
  auto set = [&](const char* id, std::uint32_t level, bool isAll) {
    return PartySkillRequest::SetLevelForDebug(id, level, isAll);
  };
  EXPECT_TRUE(Send({set("morning_wind", 99, false)}));
  EXPECT_EQ(levelOf(), 3) << "its highest";
  EXPECT_TRUE(Send({set("なし", 1, true)}));
  EXPECT_EQ(levelOf(), 1);
  EXPECT_TRUE(Send({set("なし", 0, true)}));
  EXPECT_TRUE(player.partySkills.Count() == 0);
  EXPECT_EQ(RefusalOf(set("no such tree", 1, false)), 400);
}

}  // namespace
}  // namespace velden
