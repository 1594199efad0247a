#include "home/login_bonus/login_bonus_calendar.h"

#include <ranges>

#include "basics/define.h"
#include "basics/game_day.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "master/login_bonuses/login_bonus_rewards.h"
#include "master/login_bonuses/login_bonuses.h"
#include "master/shop/money_shops.h"
#include "state/roster/table_lookups.h"

namespace velden {
namespace {

LoginBonusItems RewardsOfSet(const String& itemSetId) {
  auto rewards = LoginBonusItems::Empty();
  for (auto* row : GroupOrderedBy<MasterLoginBonusItemSet>(itemSetId, &MasterLoginBonusItemSetRecord::Number))
    rewards.Add(New<LoginBonusRewardInfo>(row->ItemType, row->ItemId, row->Amount));
  return rewards;
}

const String& ItemSetOf(const LoginBonusRewardRecord& day) { return day.MasterLoginBonusItemSetId; }
const String& ItemSetOf(const MasterLoginBonusShopRewardRecord& day) { return day.MasterShopLoginBonusItemSetId; }

template <class Row>
LoginBonusCalendar CalendarWithTexts(const Row& row) {
  return {.name = row.DisplayName, .description = row.Description, .resourcePath = row.ResourcePath, .days = {}};
}

template <class Days, class Row>
LoginBonusCalendar CalendarOfDays(const Row& row, const String& rewardId, std::uint32_t reachedDay) {
  LoginBonusCalendar calendar = CalendarWithTexts(row);
  for (auto* day : GroupOrderedBy<Days>(rewardId, &Days::Record::Day)) {
    calendar.days.push_back(RewardsOfSet(ItemSetOf(*day)));
    calendar.hasReachedLastDay = reachedDay >= day->Day;
  }
  return calendar;
}

template <class Days>
LoginBonusCalendar RegularCalendar(const LoginBonusInfo& bonus) {
  if (!MasterLoginBonusRegular::Instance().ContainsKey(bonus.Id)) return {};
  auto row = MasterLoginBonusRegular::Instance().Get(bonus.Id, bonus.CategoryId);
  if (!row) return {};
  LoginBonusCalendar calendar = CalendarOfDays<Days>(*row, row->RewardId, bonus.Day);
  if (IsId(row->OverCountItemSet)) calendar.laterItems = RewardsOfSet(row->OverCountItemSet);
  return calendar;
}

template <class Bonuses, class Days>
LoginBonusCalendar AccountCalendar(const LoginBonusInfo& bonus) {
  auto row = Bonuses::Instance().Find(bonus.Id);
  return row ? CalendarOfDays<Days>(*row, row->RewardId, bonus.Day) : LoginBonusCalendar();
}

LoginBonusCalendar ShopCalendar(const String& id, std::uint32_t reachedDay) {
  auto row = MasterLoginBonusShop::Instance().Find(id);
  if (!row) return {};
  return CalendarOfDays<MasterLoginBonusShopReward>(*row, row->MasterShopLoginBonusRewardId, reachedDay);
}

LoginBonusCalendar TotalCalendar(const LoginBonusInfo& bonus) {
  auto row = MasterLoginBonusTotal::Instance().FirstWhere([&](auto& total) { return total.TotalDays == bonus.Day; });
  if (!row) return {};
  LoginBonusCalendar calendar = CalendarWithTexts(*row);
  calendar.days = {RewardsOfSet(row->MasterLoginBonusItemSetId)};
  return calendar;
}

LoginBonusCalendar WithPeriod(LoginBonusCalendar calendar) {
  calendar.hasPeriod = true;
  return calendar;
}

}  // namespace

LoginBonusCalendar LoginBonusCalendar::Of(const LoginBonusInfo& bonus) {
  switch (static_cast<EnumLoginBonusCategory>(bonus.CategoryId)) {
    case EnumLoginBonusCategory::MONTHLY:
      return RegularCalendar<MasterLoginBonusRegularRewardMonthly>(bonus);
    case EnumLoginBonusCategory::EVENT:
      return WithPeriod(RegularCalendar<MasterLoginBonusRegularRewardEvent>(bonus));
    case EnumLoginBonusCategory::SHOP:
      return WithPeriod(ShopCalendar(bonus.Id, bonus.Day));
    case EnumLoginBonusCategory::TOTAL:
      return TotalCalendar(bonus);
    case EnumLoginBonusCategory::COME_BACK:
      return AccountCalendar<MasterLoginBonusComeBack, MasterLoginBonusComeBackReward>(bonus);
    case EnumLoginBonusCategory::BEGINNER:
      return WithPeriod(AccountCalendar<MasterLoginBonusBeginner, MasterLoginBonusBeginnerReward>(bonus));
    default:
      return {};
  }
}

LoginBonusCalendar::LAYOUT_TYPE LoginBonusCalendar::LayoutType() const {
  constexpr std::size_t MostDaysOfSmall = 5, MostDaysOfMiddle = 15;
  if (laterItems.Count() > 0 || days.size() > MostDaysOfMiddle) return LAYOUT_TYPE::LARGE;
  return days.size() > MostDaysOfSmall ? LAYOUT_TYPE::MIDDLE : LAYOUT_TYPE::SMALL;
}

String LoginBonusCalendar::PeriodText(std::uint64_t startDate, std::uint64_t endDate) {
  DateTime start = Utility::ToDateTime(startDate), end = Utility::ToDateTime(endDate);
  if (end >= Common::Define::NoEnd()) return "";
  bool isSameYear = start.Local().year == end.Local().year;
  return Format("開催期間　{0} ～ {1} まで", start.ToString(Utility::DateFormat),
                end.ToString(isSameYear ? "MM/dd HH:mm" : Utility::DateTimeFormat));
}

TimeWindow LoginBonusCalendar::PeriodIfBoughtNow() const {
  GameDay tomorrow = GameDay::Today().PlusDays(1);
  return {tomorrow.Dawn(), tomorrow.PlusDays(static_cast<int>(days.size())).Dawn()};
}

Rewards RewardsOfLoginPack(const String& shopBonusId) {
  LoginBonusCalendar calendar = ShopCalendar(shopBonusId, 0);
  Rewards sum;
  for (bool takesFirstRewards : {true, false})
    for (const LoginBonusItems& day : calendar.days)
      for (int i = 0; i < day.Count(); ++i)
        if ((i == 0) == takesFirstRewards)
          sum.Add(static_cast<EnumItemType>(day[i]->ItemType), day[i]->ItemId, day[i]->Amount);
  return sum;
}

Rewards RewardsOfLevelPack(const String& levelGroupId) {
  using Levels = MasterShopMoneyPlayerLevelReward;
  using ItemSets = MasterShopMoneyPlayerLevelItemSet;
  Rewards sum;
  auto group = MasterShopMoneyPlayerLevelGroup::Instance().Get(levelGroupId);
  if (!group) return sum;
  auto levels = GroupOrderedBy<Levels>(group->RewardId, &Levels::Record::Level);
  for (auto* level : levels | std::views::reverse)
    for (auto* item : GroupOrderedBy<ItemSets>(level->ItemSetId, &ItemSets::Record::SortNumber))
      sum.Add(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->ItemAmount);
  return sum;
}

}  // namespace velden
