// The sort keys and filters that the lists of riders, tavrins and eggs share.
#pragma once
#include <string>
#include <vector>

#include "api/shared/stats.h"
#include "frame/screens/ui_utility.h"
#include "master/highest.h"
#include "roster/views/sorting/sorted_list.h"

namespace velden::roster_keys {

// The kinds of filters. Each filter that stands alone takes a number of its own, from SINGLE on.
enum FilterKind { RARITY, ROLE, ATTRIBUTE, CITY, SINGLE };

// Orders as a Japanese dictionary does: kana by their sound, whatever their script, size and voicing.
std::u32string ReadingKey(const String& text);

template <class Category>  // the row of a rider's or a tavrin's category
std::u32string NameKey(const Category& category) {
  return ReadingKey(category.SortString.IsNullOrEmpty() ? category.DisplayName + category.Epithet
                                                        : category.SortString);
}

// Five keys from `first` on, for HP, attack, defense, intelligence and speed; the highest first.
template <class T, class StatsOf>
void SortByStats(SortedList<T>& list, SortType first, StatsOf statsOf) {
  using Stats = CommonAllParameter;
  auto type = static_cast<std::int32_t>(first);
  for (auto stat : {&Stats::Vitality, &Stats::Attack, &Stats::Defense, &Stats::Intelligence, &Stats::Speed})
    list.SortBy(static_cast<SortType>(type++), [=](const T& item) { return Descending((*statsOf(item)).*stat); });
}

// One filter for each row of the table with more stars than `above`, the highest first.
template <class RarityTable, class T>
void FilterByRarity(SortedList<T>& list, std::uint32_t above) {
  std::vector<std::pair<std::uint32_t, String>> rarities;
  for (auto& row : RarityTable::Instance().Records())
    if (row.Id > above) rarities.emplace_back(row.Id, row.DisplayName);
  std::ranges::sort(rarities, std::greater());
  for (auto& [id, name] : rarities)
    list.FilterBy("★" + name, [stars = id](const T& item) { return item->Rarity == stars; },
                  {.kind = RARITY, .gathers = true});
}

// `categoryOf` gives an item's row with RoleType and Attribute.
template <class T, class CategoryOf>
void FilterByRoleAndAttribute(SortedList<T>& list, CategoryOf categoryOf) {
  for (auto& filter : UiUtility::RoleFilters()) {
    auto role = static_cast<std::uint32_t>(UiUtility::RoleOfFilter(filter->Key));
    list.FilterBy(filter->Key, [=](const T& item) { return categoryOf(item)->RoleType == role; },
                  {.kind = ROLE, .gathers = true});
  }
  for (auto& filter : UiUtility::AttributeFilters()) {
    auto attribute = static_cast<std::uint32_t>(UiUtility::AttributeOfFilter(filter->Key));
    list.FilterBy(filter->Key, [=](const T& item) { return categoryOf(item)->Attribute == attribute; },
                  {.kind = ATTRIBUTE, .gathers = true});
  }
}

// The keys of the next two filters name other levels than the tables have. They stay, as stored choices refer to them.
template <class T>
void FilterByReleasedCaps(SortedList<T>& list, Func<bool, const T&> accepts) {
  list.FilterBy("Lv71以上限界突破解放", std::move(accepts), {.kind = SINGLE, .label = "真・限界突破解放"});
}
template <class Conditions, class T>
void FilterByHighestCap(SortedList<T>& list, int kind, Func<bool, const T&> accepts) {
  std::uint32_t highest = Highest(Conditions::Instance().Records(), &Conditions::Record::LimitLv);
  list.FilterBy("限界突破の上限Lv99", std::move(accepts),
                {.kind = kind, .label = Format("真・限界突破Lv{0}まで", highest)});
}

// An empty row if the table lacks it, so that the item stays in its list.
template <class Table>
Ref<typename Table::Record> RowOrBlank(const String& id) {
  auto row = Table::Instance().Get(id);
  return row ? row : New<typename Table::Record>();
}

}  // namespace velden::roster_keys
