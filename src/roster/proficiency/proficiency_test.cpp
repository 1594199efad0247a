#include <gtest/gtest.h>

#include "api/shared/stats.h"
#include "frame/testing/game_stage.h"
#include "master/tavrins/tavrin_proficiency.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "master/testing/links.h"
#include "roster/proficiency/proficiency_screen.h"

namespace velden {
namespace {

TEST(ProficiencyTest, KindsAreSortedByEachKeyAndEqualOnesKeepTheirOrder) {
  GameStage stage;
  FillTable<MasterTavrinCategory>(R"(
    Id | SortString | DisplayName | SortNumber | RoleType
    a  | きり       | キリ        | 1          | 2
    b  |            | カン        | 2          | 1
    c  | きり       | キリ        | 3          | 2)");
  auto kinds = List<Ref<TavrinProficiencyInfo>>::Empty();
  auto add = [&](const char* id, std::uint32_t level) -> TavrinProficiencyInfo& {
    auto kind = New<TavrinProficiencyInfo>();
    kind->MasterTavrinCategoryId = id;
    kind->Level = level;
    kind->Param = New<CommonAllParameter>();
    kind->ResistParam = New<TavrinProficiencyInfo::ResistInfo>();
    kinds.Add(kind);
    return *kind;
  };
  auto &a = add("a", 3), &b = add("b", 3), &c = add("c", 9);
  b.Param->Vitality = c.Param->Attack = b.Param->Defense = c.Param->Speed = 1;
  c.Param->Defense = b.Param->Speed = 2;
  a.ResistParam->ResistFire = b.ResistParam->ResistWater = a.ResistParam->ResistIce = b.ResistParam->ResistIce = 1;
  a.ResistParam->ResistDragon = 2;
  b.ResistParam->ResistDragon = 1;

  auto shown = [&](SortType sort, const List<String>& labels = List<String>::Empty()) {
    auto list = SortedProficiencies();
    list.Set(kinds);
    auto filters = list.GetFilterList();
    for (auto& filter : filters) filter->Value = labels.Contains(filter->Key);
    list.SaveSortAndFilter(sort, filters);
    std::string ids;
    for (auto& kind : list.Shown()) ids += kind->MasterTavrinCategoryId.view();
    return ids;
  };
  using enum SortType;
  const std::pair<SortType, const char*> cases[] = {{SORT_TAVRIN_PROFICIENCY, "cab"},
                                                    {SORT_ID, "abc"},
                                                    {SORT_HP_PERCENT, "bac"},
                                                    {SORT_ATK_PERCENT, "cab"},
                                                    {SORT_DEF_PERCENT, "cba"},
                                                    {SORT_INT_PERCENT, "abc"},
                                                    {SORT_SPD_PERCENT, "bca"},
                                                    {SORT_FIRE_RESISTANCE, "bca"},
                                                    {SORT_WATER_RESISTANCE, "acb"},
                                                    {SORT_ICE_RESISTANCE, "cab"},
                                                    {SORT_THUNDER_RESISTANCE, "abc"},
                                                    {SORT_DRAGON_RESISTANCE, "cba"},
                                                    {SORT_NAME, "bac"}};
  for (auto [sort, order] : cases) EXPECT_EQ(shown(sort), order) << static_cast<int>(sort);
  EXPECT_EQ(shown(SORT_ID, {"タイプ・攻撃", "タイプ・防御"}), "bac") << "in the order of the roles";
}

TEST(ProficiencyTest, EveryLevelOfTheContentBringsABonus) {
  GameStage stage;
  FillAllFromContent();
  auto total = [](auto& row) { return row.Vitality + row.Attack + row.Defense + row.Intelligence + row.Speed; };
  for (auto& row : MasterTavrinProficiency::Instance().Records())
    if (auto below = MasterTavrinProficiency::Instance().Get(row.Id, row.Level - 1))
      EXPECT_GT(total(row), total(*below)) << row.Level;
}

}  // namespace
}  // namespace velden
