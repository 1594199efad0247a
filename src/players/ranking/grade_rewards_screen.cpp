#include "players/ranking/grade_rewards_screen.h"

#include "api/shared/item.h"
#include "frame/screens/sub_screen.h"
#include "master/ranking/combat_power.h"
#include "players/ranking/group_ranking_modals.h"
#include "players/ranking/power_group_ranking.h"
#include "sound/se.h"
#include "state/roster/table_lookups.h"

namespace velden {

VELDEN_COMPONENT(GradeRewardsScreen, "UICanvasPowerRankRewardController")

namespace {

Array<Ref<CommonAllItem>> ItemsOf(const String& setId) {
  auto items = List<Ref<CommonAllItem>>::Empty();
  for (auto* row : GroupOrderedBy<MasterCombatPowerItemSet>(setId, &MasterCombatPowerItemSetRecord::Number))
    items.Add(New<CommonAllItem>(row->ItemType, row->ItemId, row->Amount));
  return items.ToArray();
}

// A band ends where the next begins; the last has no end.
List<RankingRewardInfo> BandsOf(std::uint32_t gradeId, TimeWindow period) {
  auto rewards = PowerGroupRanking::RewardsOf(gradeId, period);
  auto bands = List<RankingRewardInfo>::Empty();
  for (std::size_t i = 0; i < rewards.size(); ++i) {
    std::uint32_t first = rewards[i]->UpperRank, next = i + 1 < rewards.size() ? rewards[i + 1]->UpperRank : 0;
    String title = next == first + 1 ? Format("{0}位報酬", first)
                   : next            ? Format("{0}位～{1}位報酬", first, next - 1)
                                     : Format("{0}位～報酬", first);
    bands.Add({.Title = title,
               .RowIndex = static_cast<std::int32_t>(i),
               .ItemList = ItemsOf(rewards[i]->MasterCombatPowerItemSetId)});
  }
  return bands;
}

}  // namespace

void GradeRewardsScreen::Set(std::uint32_t gradeId, TimeWindow period) {
  auto grade = [](auto& row) { return row.Grade; };
  auto [lowest, highest] = std::ranges::minmax(MasterCombatPowerGrade::Instance().Records(), {}, grade);
  _minGradeId = lowest.Grade;
  _maxGradeId = highest.Grade;
  _currentGradeId = std::clamp(gradeId, _minGradeId, _maxGradeId);
  _period = period;

  PlaySe(Se::SND_SYSTEM_INFOMENU);
  OnClick(_helpButton, &GradeRewardsScreen::OpenGradeTable);
  CreatePages();
  ShowGrade();
}

void GradeRewardsScreen::CreatePages() {
  for (std::uint32_t grade = _minGradeId; grade <= _maxGradeId; ++grade)
    _iconTemplate.Create(_scrollView->gameObject().Find(HorizontalScrollView::ContentPath))->SetGrade(grade);
  _scrollView->WhenTurned(Guard(this, [this](int now, int) { OnPageChanged(now); }));
  _scrollView->ShowPages(static_cast<std::int32_t>(_currentGradeId - _minGradeId));
}

void GradeRewardsScreen::OnPageChanged(std::int32_t index) {
  using enum HorizontalScrollView::SLIDE_STATE;
  std::uint32_t grade = _minGradeId + static_cast<std::uint32_t>(index);
  if (grade == _currentGradeId) return;
  PlaySe(Se::SND_SYSTEM_PAPER);
  if (_scrollView->State != TOUCHING && _scrollView->State != COASTING) PlaySe(Se::SND_SYSTEM_CURSOR);
  _currentGradeId = grade;
  ShowGrade();
}

void GradeRewardsScreen::ShowGrade() {
  _gradeText->text = PowerGroupRanking::GradeNameOf(_currentGradeId) + "グレード報酬";
  _rewards->Set(BandsOf(_currentGradeId, _period));
}

Task GradeRewardsScreen::OpenGradeTable() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<GroupGradeTableModal> table(GroupGradeTableModal::PREFAB);
  table->Open();
  co_await table.Closed();
}

}  // namespace velden
