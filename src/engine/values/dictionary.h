// A shared map that keeps the order of insertion.
#pragma once
#include <optional>
#include <vector>

#include "engine/values/ref.h"

namespace velden {

template <class K>
  requires(std::is_integral_v<K> || std::is_enum_v<K>)
std::uint64_t HashOf(K key) noexcept {
  return static_cast<std::uint64_t>(key);
}

template <class K, class V>
class Dictionary {
 public:
  using Key = K;
  using Value = V;
  struct Entry {
    K Key;
    V Value;
  };

  Dictionary() = default;
  Dictionary(std::nullptr_t) {}
  Dictionary(std::initializer_list<Entry> entries) : _store(New<Store>()) {
    for (auto& entry : entries) Add(entry.Key, entry.Value);
  }
  static Dictionary Empty() { return Dictionary(std::initializer_list<Entry>{}); }

  bool IsNull() const noexcept { return !_store; }
  bool IsNullOrEmpty() const noexcept { return !_store || !_store->live; }
  int Count() const { return static_cast<int>(_store->live); }

  V* Find(const K& key) const {  // null: not there
    Store& store = *_store;
    std::size_t slot = store.SlotOf(key);
    return slot == None ? nullptr : &store.entries[store.slots[slot] - 1]->Value;
  }
  bool ContainsKey(const K& key) const { return Find(key); }
  V& At(const K& key) const {
    V* found = Find(key);
    if (!found) ThrowKey();
    return *found;
  }
  V& operator[](const K& key) const {  // adds it if it is missing
    if (V* found = Find(key)) return *found;
    return _store->Put(key, V());
  }
  void Add(const K& key, V value) const {
    if (Find(key)) throw std::invalid_argument("the key is there already");
    _store->Put(key, std::move(value));
  }
  bool Remove(const K& key) const {
    Store& store = *_store;
    std::size_t slot = store.SlotOf(key);
    if (slot == None) return false;
    store.entries[store.slots[slot] - 1].reset();
    --store.live;
    if (store.live * 2 < store.entries.size()) store.Rebuild(store.live);
    return true;
  }
  void Clear() const { *_store = Store(); }

  class Iterator {
   public:
    Iterator(std::vector<std::optional<Entry>>* entries, std::size_t at) : _entries(entries), _at(at) { PassGaps(); }
    Entry& operator*() const { return *(*_entries)[_at]; }
    Entry* operator->() const { return &**this; }
    Iterator& operator++() {
      ++_at;
      PassGaps();
      return *this;
    }
    bool operator==(const Iterator&) const { return _at >= _entries->size(); }  // only ever compared with the end

   private:
    void PassGaps() {
      while (_at < _entries->size() && !(*_entries)[_at]) ++_at;
    }
    std::vector<std::optional<Entry>>* _entries;
    std::size_t _at;
  };
  Iterator begin() const { return {&_store->entries, 0}; }
  Iterator end() const { return {&_store->entries, None}; }

 private:
  static constexpr std::size_t None = -1;
  struct Store {
    std::vector<std::optional<Entry>> entries;  // in order; a removed one leaves a gap for a while
    std::vector<std::uint32_t> slots;           // 0: free, else the entry's position + 1
    std::size_t live = 0;

    static std::uint64_t Spread(const K& key) {
      std::uint64_t hash = HashOf(key) * 0x9E3779B97F4A7C15ull;
      return hash ^ hash >> 32;
    }
    std::size_t SlotOf(const K& key) const {
      if (slots.empty()) return None;
      std::size_t mask = slots.size() - 1;
      for (std::size_t at = Spread(key) & mask; slots[at]; at = (at + 1) & mask)
        if (auto& entry = entries[slots[at] - 1]; entry && entry->Key == key) return at;
      return None;
    }
    V& Put(const K& key, V value) {
      if ((entries.size() + 1) * 2 > slots.size()) Rebuild(live + 1);
      std::size_t mask = slots.size() - 1, at = Spread(key) & mask;
      while (slots[at]) at = (at + 1) & mask;
      entries.push_back(Entry{key, std::move(value)});
      slots[at] = static_cast<std::uint32_t>(entries.size());
      ++live;
      return entries.back()->Value;
    }
    void Rebuild(std::size_t wanted) {
      std::erase_if(entries, [](auto& entry) { return !entry; });
      std::size_t size = 8;
      while (size < wanted * 4) size *= 2;
      slots.assign(size, 0);
      for (std::size_t i = 0; i < entries.size(); ++i) {
        std::size_t at = Spread(entries[i]->Key) & (size - 1);
        while (slots[at]) at = (at + 1) & (size - 1);
        slots[at] = static_cast<std::uint32_t>(i + 1);
      }
    }
  };
  Ref<Store> _store;
};

}  // namespace velden
