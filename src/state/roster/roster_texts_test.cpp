#include "state/roster/roster_texts.h"

#include <gtest/gtest.h>

namespace velden {
namespace {

TEST(RosterTextsTest, NumbersCarryTheirSignsAndNamesTheirEpithets) {
  using T = RosterTexts;
  for (auto& [text, expected] : {std::pair(T::PercentText(5, false, false), "+5%"),
                                 {T::PercentText(-5, true, false), "（-5%）"},
                                 {T::PercentText(0, true, false), ""},
                                 {T::PercentText(0, false, true), "0%"},
                                 {T::BonusText(120), "+120"},
                                 {T::BonusText(0), ""},
                                 {T::ResistanceText(8000), "20%"},
                                 {T::ResistanceText(12000), "-20%"},
                                 {T::ResistanceText(9999), "1%"},
                                 {T::ResistanceText(10000), "0%"},
                                 {T::ResistanceText(10001), "0%"},
                                 {T::GetRiderName("アオイ", "なし"), "アオイ"},
                                 {T::GetTavrinName("ホムラ", "(夏)", ""), "ホムラ(夏)"},
                                 {T::GetTavrinName("ホムラ", "(夏)", "ポチ"), "ポチ(夏)"}})
    EXPECT_EQ(text.str(), expected);
}

}  // namespace
}  // namespace velden
