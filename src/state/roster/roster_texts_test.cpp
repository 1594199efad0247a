#include "state/roster/roster_texts.h"

#include <gtest/gtest.h>

namespace velden {
namespace {

TEST(RosterTextsTest, NumbersCarryTheirSignsAndNamesTheirEpithets) {
  using T = RosterTexts;
  for (auto& [text, expected] : {std::pair(T::GetIncrementalString(5, false, false), "+5%"),
                                 {T::GetIncrementalString(-5, true, false), "（-5%）"},
                                 {T::GetIncrementalString(0, true, false), ""},
                                 {T::GetIncrementalString(0, false, true), "0%"},
                                 {T::GetBlessParamString(120), "+120"},
                                 {T::GetBlessParamString(0), ""},
                                 {T::GetResistanceParamString(8000), "20%"},
                                 {T::GetResistanceParamString(12000), "-20%"},
                                 {T::GetResistanceParamString(9999), "1%"},
                                 {T::GetResistanceParamString(10000), "0%"},
                                 {T::GetResistanceParamString(10001), "0%"},
                                 {T::GetRiderName("アオイ", "なし"), "アオイ"},
                                 {T::GetTavrinName("ホムラ", "(夏)", ""), "ホムラ(夏)"},
                                 {T::GetTavrinName("ホムラ", "(夏)", "ポチ"), "ポチ(夏)"}})
    EXPECT_EQ(text.str(), expected);
}

}  // namespace
}  // namespace velden
