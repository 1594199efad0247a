// Shared handles on sequences: they may be null, check every index, and a copy is the same sequence.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/values/ref.h"

namespace velden {

struct BoolItem {  // std::vector<bool> has no elements that a reference could point to
  BoolItem(bool value = false) : value(value) {}
  operator bool() const { return value; }
  bool value;
};

template <class T>
class Sequence {
 public:
  using Element = T;
  using Stored = std::conditional_t<std::is_same_v<T, bool>, BoolItem, T>;
  using Items = std::vector<Stored>;

  // Counts positions, so a list may grow or shrink while a loop runs over it.
  class Iterator {
   public:
    using iterator_category = std::input_iterator_tag;
    using value_type = T;
    using difference_type = std::ptrdiff_t;
    using pointer = T*;
    using reference = T&;
    Iterator(Items* items, std::size_t at) : _items(items), _at(at) {}
    T& operator*() const { return reinterpret_cast<T&>((*_items)[_at]); }
    Iterator& operator++() {
      ++_at;
      return *this;
    }
    bool operator==(const Iterator& end) const { return _at == end._at || (end._at == End && _at >= _items->size()); }
    static constexpr std::size_t End = -1;

   private:
    Items* _items;
    std::size_t _at;
  };

  bool IsNull() const noexcept { return !_items; }
  bool IsNullOrEmpty() const noexcept { return !_items || _items->empty(); }
  int Count() const { return static_cast<int>(_items->size()); }
  T& operator[](std::int64_t index) const {
    auto& items = *_items;
    if (static_cast<std::uint64_t>(index) >= items.size()) ThrowIndex();
    return reinterpret_cast<T&>(items[static_cast<std::size_t>(index)]);
  }
  Iterator begin() const { return {&*_items, 0}; }
  Iterator end() const { return {&*_items, Iterator::End}; }

  // The elements side by side, for the algorithms of the standard library; no longer valid once the list changes.
  T* data() const { return reinterpret_cast<T*>(_items->data()); }
  T* dataEnd() const { return data() + _items->size(); }

  int IndexOf(const T& item) const {
    auto found = std::find(data(), dataEnd(), item);
    return found == dataEnd() ? -1 : static_cast<int>(found - data());
  }
  bool Contains(const T& item) const { return IndexOf(item) >= 0; }
  template <class Match>
  T* Find(Match match) const {  // null: none
    auto found = std::find_if(data(), dataEnd(), match);
    return found == dataEnd() ? nullptr : found;
  }
  template <class Match>
  int FindIndex(Match match) const {
    auto found = std::find_if(data(), dataEnd(), match);
    return found == dataEnd() ? -1 : static_cast<int>(found - data());
  }
  template <class Match>
  bool Any(Match match) const {
    return std::any_of(data(), dataEnd(), match);
  }
  template <class Match>
  bool All(Match match) const {
    return std::all_of(data(), dataEnd(), match);
  }
  template <class Before>
  void Sort(Before before) const {  // keeps the order of equal elements
    std::stable_sort(data(), dataEnd(), before);
  }
  friend bool operator==(const Sequence& a, const Sequence& b) { return a._items == b._items; }

 protected:
  Sequence() = default;
  explicit Sequence(Items items) : _items(New<Items>(std::move(items))) {}
  Ref<Items> _items;
};

// A sequence of fixed length.
template <class T>
class Array : public Sequence<T> {
 public:
  using typename Sequence<T>::Items;
  Array() = default;
  Array(std::nullptr_t) {}
  Array(std::initializer_list<T> items) : Sequence<T>(Items(items.begin(), items.end())) {}
  explicit Array(Items items) : Sequence<T>(std::move(items)) {}
  static Array Empty() { return Array(Items()); }
  static Array OfLength(int length) { return Array(Items(length)); }
  int Length() const { return this->Count(); }
};

template <class T>
class List : public Sequence<T> {
 public:
  using typename Sequence<T>::Items;
  List() = default;
  List(std::nullptr_t) {}
  List(std::initializer_list<T> items) : Sequence<T>(Items(items.begin(), items.end())) {}
  explicit List(Items items) : Sequence<T>(std::move(items)) {}
  explicit List(const Array<T>& array) : Sequence<T>(Items(array.data(), array.dataEnd())) {}
  static List Empty() { return List(Items()); }

  void Add(T item) const { this->_items->push_back(std::move(item)); }
  template <class More>
  void AddRange(const More& more) const {
    Items copy(more.data(), more.dataEnd());  // it may be this very list
    this->_items->insert(this->_items->end(), copy.begin(), copy.end());
  }
  void Insert(int index, T item) const {
    if (index < 0 || index > this->Count()) ThrowIndex();
    this->_items->insert(this->_items->begin() + index, std::move(item));
  }
  bool Remove(const T& item) const {  // the first that is equal
    int index = this->IndexOf(item);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  void RemoveAt(int index) const {
    if (index < 0 || index >= this->Count()) ThrowIndex();
    this->_items->erase(this->_items->begin() + index);
  }
  template <class Match>
  int RemoveAll(Match match) const {
    return static_cast<int>(std::erase_if(*this->_items, match));
  }
  void Clear() const { this->_items->clear(); }
  Array<T> ToArray() const { return Array<T>(Items(*this->_items)); }
};

}  // namespace velden
