#include "api/party/party_skill_request.h"
#include "api/shared/shared.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

class PartySkillRules : public SandboxTest {};

TEST_F(PartySkillRules, OnlyTheNextLevelIsLearnedAndNotesPayOnlyForWhatDoesNotHold) {
  LogIn(SeasonedPlayer());
  auto notes = [&] { return player.AmountOf(EnumItemType::MISC, "party_skill_note"); };
  auto learn = [&](std::uint32_t level, bool itemUse) {
    return PartySkillRequest().LearnRequest("morning_wind", level, itemUse);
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
}

}  // namespace
}  // namespace velden
