// A list with room for a few items, which never allocates. One item too many, or a wrong index, throws.
#pragma once
#include <algorithm>
#include <array>
#include <initializer_list>

#include "engine/values/containers.h"

namespace velden {

template <class T, int Capacity>
class FixedList {
 public:
  FixedList() = default;
  FixedList(std::initializer_list<T> items) { AddRange(items); }
  template <class Other, int OtherCapacity>
    requires std::is_convertible_v<Other, T>
  FixedList(const FixedList<Other, OtherCapacity>& items) {
    AddRange(items);
  }

  T* begin() { return _items.data(); }
  T* end() { return begin() + _count; }
  const T* begin() const { return _items.data(); }
  const T* end() const { return begin() + _count; }
  int Count() const { return _count; }
  bool IsEmpty() const { return _count == 0; }
  T& operator[](int index) { return _items[Checked(index, _count)]; }
  const T& operator[](int index) const { return _items[Checked(index, _count)]; }
  bool Contains(const T& item) const { return std::find(begin(), end(), item) != end(); }
  bool operator==(const FixedList& other) const { return std::equal(begin(), end(), other.begin(), other.end()); }

  void Add(const T& item) {
    _items[Checked(_count, Capacity)] = item;
    ++_count;
  }
  template <class Items>
  void AddRange(const Items& items) {
    for (const auto& item : items) Add(item);
  }
  void RemoveAt(int index) {
    T* place = &(*this)[index];
    std::move(place + 1, end(), place);
    --_count;
  }
  template <class Match>
  void RemoveAll(Match match) {
    _count = static_cast<int>(std::remove_if(begin(), end(), match) - begin());
  }
  void Clear() { _count = 0; }

  // Keeps the order of equal items. Unlike std::stable_sort it allocates nothing.
  template <class Less>
  void StableSort(Less less) {
    for (T* item = begin(); item != end(); ++item)
      std::rotate(std::upper_bound(begin(), item, *item, less), item, item + 1);
  }

 private:
  static int Checked(int index, int limit) {
    if (index < 0 || index >= limit) ThrowIndex();
    return index;
  }

  std::array<T, Capacity> _items{};
  int _count = 0;
};

class BaseBattleUnit;
inline constexpr int UnitNoCount = 9;  // players 0 to 2, enemies 3 to 5, friends 6 to 8
using UnitList = FixedList<BaseBattleUnit*, UnitNoCount>;

}  // namespace velden
