#include "modes/disaster/parts/city_bonus_line.h"

#include <gtest/gtest.h>

#include "master/cities/cities.h"
#include "master/testing/fill_table.h"
#include "state/testing/game.h"

namespace velden {
namespace {

TEST(CityBonusLine, FillsThreeLinesAndCutsTheRest) {
  const String ten = "一二三四五六七八九十", thirty = ten + ten + ten;
  const struct {
    String source, text;
    bool isCut;
  } cases[] = {
      {"", "\n\n\n", false},
      {ten + ten, ten + ten + "\n\n", false},
      {thirty, ten + ten + "\n" + ten + "\n", false},
      {"祭り\n\n" + thirty, "祭り\n" + ten + ten + "\n" + ten, false},
      {thirty + "\n" + thirty + "\n" + ten, ten + ten + "\n" + ten + "\n" + ten + "一二三四五六七...", true},
      {"一\n二\n三\n四", "一\n二\n三", true},
  };
  for (auto& [source, text, isCut] : cases) {
    auto shown = CityBonusLine::FittingText(source, /*showsWholeText=*/false);
    EXPECT_EQ(shown.text, text);
    EXPECT_EQ(shown.isCut, isCut) << source.str();
  }
  EXPECT_EQ(CityBonusLine::FittingText("一\n二\n三\n四", /*showsWholeText=*/true).text, "一\n二\n三\n四");
}

TEST(CityBonusLine, HasTheCitysSign) {
  Game game;
  FillTable<MasterCity>("Id | ResourceId\nkazeno | 7");
  EXPECT_EQ(CityBonusLine::GetCityIconName("kazeno"), "icon_city_07");
  EXPECT_EQ(CityBonusLine::GetCityIconName("なし"), "icon_city_00");
}

}  // namespace
}  // namespace velden
