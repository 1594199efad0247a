// The first login of a day advances every active calendar by one step. Its rewards go to the present box.
#include "sandbox/rules/login_bonuses.h"

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/item.h"
#include "basics/id.h"
#include "master/login_bonuses/login_bonus_rewards.h"
#include "master/login_bonuses/login_bonuses.h"
#include "master/system/user.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/special_passes.h"
#include "sandbox/rule.h"
#include "state/roster/table_lookups.h"

namespace velden::sandbox {
namespace {

using BonusList = Array<Ref<CommonLoginBonusInfo>>;
constexpr std::uint64_t DaysAwayToComeBack = 14;
constexpr auto CameBack = "login/came_back";  // a counter of the day

struct Calendar {
  EnumLoginBonusCategory category;
  String id, name;
  TimeWindow period;
  std::vector<String> itemSets;
  String laterItemSet = NoId;
};

std::uint64_t TimeOfCount(const Player& player, const String& key) {  // the last; 0: never
  auto counter = FindById(player.counters, &Counter::key, key);
  return counter ? counter->at : 0;
}

TimeWindow DaysFrom(const GameDay& first, std::uint32_t days) {
  return {first.start, first.PlusDays(static_cast<int>(days)).start - 1};
}
// They begin on the day after the purchase.
TimeWindow DaysOfPack(const MasterLoginBonusShopRecord& pack, std::uint64_t bought) {
  return DaysFrom(GameDay::Of(bought).PlusDays(1), pack.MaxDays);
}

template <class Days>
std::vector<String> ItemSetsOf(const String& rewardId) {
  std::vector<String> itemSets;
  for (auto* day : GroupOrderedBy<Days>(rewardId, &Days::Record::Day)) {
    if constexpr (std::is_same_v<Days, MasterLoginBonusShopReward>)
      itemSets.push_back(day->MasterShopLoginBonusItemSetId);
    else
      itemSets.push_back(day->MasterLoginBonusItemSetId);
  }
  return itemSets;
}

void Grant(Player& player, BonusList& granted, const Calendar& calendar, std::uint32_t day, const String& itemSet) {
  auto& bonus = Append(granted, {.CategoryId = Number(calendar.category),
                                 .Id = calendar.id,
                                 .Day = day,
                                 .StartDate = calendar.period.start,
                                 .EndDate = calendar.period.end});
  Items gifts;
  for (auto* row : GroupOrderedBy<MasterLoginBonusItemSet>(itemSet, &MasterLoginBonusItemSetRecord::Number)) {
    gifts.push_back(ItemOf(*row));
    Append(bonus.ReceiveItemsArray, {row->ItemType, row->ItemId, row->Amount});
  }
  player.SendPresent(gifts, calendar.name + "の報酬です。");
}

String StepsKey(const Calendar& calendar) { return Format("login/steps/{0}/{1}", calendar.category, calendar.id); }

std::uint32_t StepsDone(const Player& player, const Calendar& calendar) {
  return player.Count(StepsKey(calendar), calendar.period);
}

// Each period starts again with the first step.
void AdvanceCalendar(Player& player, BonusList& granted, const Calendar& calendar) {
  if (!calendar.period.Contains(Now())) return;
  std::uint32_t done = StepsDone(player, calendar);
  const String& itemSet = done < calendar.itemSets.size() ? calendar.itemSets[done] : calendar.laterItemSet;
  if (!IsId(itemSet)) return;
  player.AddCount(StepsKey(calendar), calendar.period);
  Grant(player, granted, calendar, done + 1, itemSet);
}

template <class Row>
bool IsRunning(const Row& row) {
  return TimeWindow{row.StartDate, row.EndDate}.Contains(Now());
}

// An event's calendar returns every month, like the monthly one.
void AdvanceRegularCalendars(Player& player, BonusList& granted) {
  for (auto& row : MasterLoginBonusRegular::Instance().Records()) {
    if (!IsRunning(row)) continue;
    auto category = static_cast<EnumLoginBonusCategory>(row.LoginBonusCategoryId);
    auto itemSets = category == EnumLoginBonusCategory::MONTHLY
                        ? ItemSetsOf<MasterLoginBonusRegularRewardMonthly>(row.RewardId)
                        : ItemSetsOf<MasterLoginBonusRegularRewardEvent>(row.RewardId);
    AdvanceCalendar(player, granted,
                    {category, row.Id, row.DisplayName, Current(Period::MONTH), itemSets, row.OverCountItemSet});
  }
}

// Calendars that run for some days after an event in the account's life.
template <class Bonuses, class Days, class Conditions>
void AdvanceCalendarsSince(Player& player, BonusList& granted, EnumLoginBonusCategory category, std::uint64_t since) {
  for (auto& row : Bonuses::Instance().Records()) {
    if (!since || !IsRunning(row)) continue;
    TimeWindow period = DaysFrom(GameDay::Of(since), Conditions::Instance().Get(row.Condition)->Under);
    AdvanceCalendar(player, granted, {category, row.Id, row.DisplayName, period, ItemSetsOf<Days>(row.RewardId)});
  }
}

String BoughtKey(const String& id) { return "login/bought/" + id; }

// If a pack's time runs out before its last reward, this is reported once.
void AdvancePackCalendars(Player& player, std::uint64_t lastLogin, CommonLoginBonusReceivedInfo& info) {
  for (auto& row : MasterLoginBonusShop::Instance().Records()) {
    std::uint64_t bought = TimeOfCount(player, BoughtKey(row.Id));
    if (!bought) continue;
    Calendar pack{EnumLoginBonusCategory::SHOP, row.Id, row.DisplayName, DaysOfPack(row, bought),
                  ItemSetsOf<MasterLoginBonusShopReward>(row.MasterShopLoginBonusRewardId)};
    AdvanceCalendar(player, info.ReceivedListArray, pack);
    std::uint32_t done = StepsDone(player, pack);
    if (pack.period.HasEnded(Now()) && !pack.period.HasEnded(lastLogin))
      Append(info.ExpiredListArray, {Number(pack.category), row.Id, done, nullptr, pack.period.start, pack.period.end});
    if (done >= pack.itemSets.size())
      player.counters.RemoveAll(
          [&](auto& counter) { return counter->key == BoughtKey(row.Id) || counter->key == StepsKey(pack); });
  }
}

std::uint32_t SortNumberOf(const CommonLoginBonusInfo& bonus) {
  return MasterLoginBonusCategorySort::Instance().Get(bonus.CategoryId)->SortNo;
}

}  // namespace

void StartShopLoginBonus(Player& player, const String& id) { player.AddCount(BoughtKey(id)); }

std::uint64_t ShopLoginBonusEnd(const Player& player, const String& id) {
  std::uint64_t bought = TimeOfCount(player, BoughtKey(id));
  return bought ? DaysOfPack(*MasterLoginBonusShop::Instance().Get(id), bought).end + 1 : 0;
}

VELDEN_RULE(LoginBonusReceive) {
  using enum EnumLoginBonusCategory;
  if (player.Count(LoginToday, Period::DAY)) return;
  std::uint64_t lastLogin = TimeOfCount(player, LoginToday);
  std::uint64_t lastSeen = lastLogin ? lastLogin : player.createdAt;  // he may have left during the tutorial
  if (lastSeen && Now() >= lastSeen + DaysAwayToComeBack * Day) player.AddCount(CameBack, Period::DAY);
  player.AddCount(LoginToday, Period::DAY);
  player.AddCount(LoginDays);
  NoteLogin(player);  // the title's news may have been open since yesterday's login
  SendSpecialPassPresents(player);

  BonusList& granted = out.Info->ReceivedListArray;
  granted = BonusList::Empty();
  AdvanceCalendarsSince<MasterLoginBonusBeginner, MasterLoginBonusBeginnerReward, MasterUserConditionUserCreate>(
      player, granted, BEGINNER, player.createdAt);
  AdvanceCalendarsSince<MasterLoginBonusComeBack, MasterLoginBonusComeBackReward, MasterUserConditionRevive>(
      player, granted, COME_BACK, TimeOfCount(player, CameBack));
  AdvanceRegularCalendars(player, granted);
  AdvancePackCalendars(player, lastLogin, *out.Info);
  for (auto& row : MasterLoginBonusTotal::Instance().Records())
    if (row.TotalDays == player.Count(LoginDays))
      Grant(player, granted, {TOTAL, row.Id, row.DisplayName, Current(Period::EVER), {}}, row.TotalDays,
            row.MasterLoginBonusItemSetId);
  granted.Sort([](auto& a, auto& b) { return SortNumberOf(*a) < SortNumberOf(*b); });
}

}  // namespace velden::sandbox
