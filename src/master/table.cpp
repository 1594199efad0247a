#include "master/table.h"

#include <algorithm>
#include <new>

#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "master/report.h"
#include "master/table_define.h"
#include "master/table_set.h"
#include "net/codec/packed.h"
#include "net/codec/wire.h"
#include "net/log_records.h"

namespace velden {

namespace {

// A file's texts and rows are in one block, which is freed with the last row that somebody holds.
struct TableMemory : Block {
  static TableMemory* Allocate(std::size_t size) {
    auto* made = new (::operator new(sizeof(TableMemory) + size)) TableMemory;
    made->free = [](Block* block) noexcept { ::operator delete(block); };
    return made;
  }
  char* begin() { return reinterpret_cast<char*>(this + 1); }
};

struct Column {
  std::uint32_t offset;
  bool isText;
};

void ReadRow(WireReader& reader, std::span<const Column> columns, char* row, Block* block) {
  std::size_t size = reader.ArraySize(), known = std::min(size, columns.size());
  for (auto& column : columns.first(known)) {
    if (!column.isText) {
      *reinterpret_cast<std::uint32_t*>(row + column.offset) = static_cast<std::uint32_t>(reader.Unsigned(0xffffffff));
      continue;
    }
    auto* text = new (row + column.offset) String();
    if (reader.TakeNil()) continue;
    std::string_view read = reader.Text();
    text->Borrow(block, read.data(), static_cast<std::uint32_t>(read.size()));
  }
  for (auto& column : columns.subspan(known)) {
    if (column.isText)
      new (row + column.offset) String();
    else
      *reinterpret_cast<std::uint32_t*>(row + column.offset) = 0;
  }
  for (; size > known; --size) reader.Skip();
}

std::uint64_t WordAt(const char* at) {
  std::uint64_t word;
  std::memcpy(&word, at, sizeof word);
  return word;
}

// Twice as fast as String's own: the last word may overlap the one before it, so no read has a varying size.
std::uint64_t HashOfKey(std::string_view key) {
  std::uint64_t hash = key.size() * 0x9E3779B97F4A7C15ull, last = 0;
  auto mix = [&](std::uint64_t word) {
    hash = (hash ^ word) * 0xff51afd7ed558ccdull;
    hash ^= hash >> 32;
  };
  if (key.size() < 8) {
    for (unsigned char byte : key) last = last << 8 | byte;
  } else {
    for (std::size_t at = 0; at + 8 < key.size(); at += 8) mix(WordAt(&key[at]));
    last = WordAt(&key[key.size() - 8]);
  }
  mix(last);
  return hash * 0xff51afd7ed558ccdull >> 32;
}
std::uint64_t HashOfKey(std::uint32_t key) {
  std::uint64_t hash = (key + 1) * 0xff51afd7ed558ccdull;
  return hash ^ hash >> 32;
}
template <class Key>
Key KeyAt(const char* row, std::uint32_t offset) {
  if constexpr (std::is_same_v<Key, std::string_view>)
    return reinterpret_cast<const String*>(row + offset)->view();
  else
    return *reinterpret_cast<const std::uint32_t*>(row + offset);
}

}  // namespace

Ref<TableRows> TableRows::Decode(const TableShape& shape, std::string_view file) {
  std::string text = Unpack(file);
  WireReader reader(text);
  if (reader.TakeNil()) return nullptr;
  std::uint32_t rows = 0;
  if (reader.ArraySize() && !reader.TakeNil()) rows = reader.ArraySize();

  std::size_t read = static_cast<std::size_t>(reader.at - text.data()), rowsAt = (text.size() + 15) / 16 * 16;
  auto loaded = New<TableRows>();
  auto* memory = TableMemory::Allocate(rowsAt + std::size_t(rows) * shape.rowSize);
  loaded->rows = Ref<char>::Taking(memory->begin() + rowsAt, memory);
  std::memcpy(memory->begin(), text.data(), text.size());
  reader = WireReader({memory->begin(), text.size()});
  reader.at += read;

  Column columns[64];
  std::size_t count = 0;
  for (auto& field : shape.row->Fields())
    columns[count++] = {shape.OffsetOf(field.inSample), field.codec->kind == WireKind::TEXT};
  for (std::uint32_t i = 0; i < rows; ++i) {
    const char* begin = reader.at;
    try {
      ReadRow(reader, {columns, count}, loaded->rows.get() + std::size_t(loaded->count) * shape.rowSize, memory);
      ++loaded->count;
    } catch (const BrokenData& error) {
      loaded->problems.push_back("row " + std::to_string(i) + ": " + error.what());
      reader.at = begin;
      reader.Skip();  // throws if not even its end can be found
    }
  }
  return loaded;
}

void TableBase::TakeRows(const Ref<TableRows>& loaded) {
  Release();
  if (!loaded) return;
  _rows = loaded->rows;
  _count = loaded->count;
  _shape.hasTextKey ? Index<std::string_view>(loaded->problems) : Index<std::uint32_t>(loaded->problems);
  if (loaded->problems.empty()) return;
  ReportMasterError(FreeLogKind::ERROR_MASTER_DESERIALIZE, Format("DeserializeError!!:{0}.pack", _shape.name));
  for (auto& problem : loaded->problems) Log::Error(Format("{0}: {1}", _shape.name, problem));
}

// Rows are numbered by their key's group. A row whose key has been seen before joins that group; if the table has one
// row for each key, it is left out.
template <class Key>
void TableBase::Index(std::vector<std::string>& problems) {
  std::size_t size = 8;
  while (size < std::size_t(_count) * 2) size *= 2;
  _slots.assign(size, 0);
  std::uint32_t offset = _shape.OffsetOf(_shape.key), mask = static_cast<std::uint32_t>(size - 1);
  std::vector<std::uint32_t> groupOfRow, firstRowOf;
  bool isSorted = true;
  std::uint32_t kept = 0, groups = 0, lastGroup = 0;
  for (std::uint32_t i = 0; i < _count; ++i) {
    Key key = KeyAt<Key>(RowAt(i), offset);
    std::uint32_t group = 0;  // 0: a new one, else its number + 1
    if (_shape.rangeKey && i && KeyAt<Key>(RowAt(i - 1), offset) == key) {
      group = lastGroup + 1;
    } else {
      std::size_t at = HashOfKey(key) & mask;
      while ((group = _slots[at]) &&
             KeyAt<Key>(RowAt(_shape.rangeKey ? firstRowOf[group - 1] : group - 1), offset) != key)
        at = (at + 1) & mask;
      if (!group) {
        _slots[at] = ++groups;
        if (_shape.rangeKey) firstRowOf.push_back(i);
      }
    }
    if (_shape.rangeKey) {
      lastGroup = group ? group - 1 : groups - 1;
      isSorted &= groupOfRow.empty() || lastGroup >= groupOfRow.back();
      groupOfRow.push_back(lastGroup);
    } else if (group) {
      problems.push_back(Format("a second row has the key {0}", key).str());
    } else {
      if (kept != i) std::memcpy(RowAt(kept), RowAt(i), _shape.rowSize);
      ++kept;
    }
  }
  if (!_shape.rangeKey) {
    _count = kept;
    return;
  }
  _groups.assign(groups, {});
  for (std::uint32_t group : groupOfRow) ++_groups[group].count;
  for (std::uint32_t group = 1; group < groups; ++group)
    _groups[group].first = _groups[group - 1].first + _groups[group - 1].count;
  if (isSorted) return;
  std::string copy(_rows.get(), std::size_t(_count) * _shape.rowSize);
  std::vector<Group> next = _groups;
  for (std::uint32_t i = 0; i < _count; ++i)
    std::memcpy(RowAt(next[groupOfRow[i]].first++), copy.data() + std::size_t(i) * _shape.rowSize, _shape.rowSize);
}

template <class Key>
TableBase::Group TableBase::FindBy(Key key) const {
  if (!_count) return {};
  std::size_t mask = _slots.size() - 1;
  std::uint32_t offset = _shape.OffsetOf(_shape.key);
  for (std::size_t at = HashOfKey(key) & mask; _slots[at]; at = (at + 1) & mask) {
    Group group = _shape.rangeKey ? _groups[_slots[at] - 1] : Group{_slots[at] - 1, 1};
    if (KeyAt<Key>(RowAt(group.first), offset) == key) return group;
  }
  return {};
}
TableBase::Group TableBase::Find(std::string_view key) const { return FindBy(key); }
TableBase::Group TableBase::Find(std::uint32_t key) const { return FindBy(key); }

void TableBase::Release() {
  _rows = nullptr;
  _count = 0;
  _slots.clear();
  _groups.clear();
}

namespace {
constinit Global<TableSet> tableStore;

TableBase& UseTable(std::size_t number) {
  TableSet& store = *tableStore;
  if (store.tables.empty()) {
    store.tables.resize(AllTables().size());
    store.inUseByNumber.resize(store.tables.size());
  }
  auto& table = store.tables[number];
  if (!table) {
    std::unique_ptr<TableBase> made(AllTables()[number]->make());
    if (store.fill) store.fill(*made);
    table = std::move(made);
  }
  if (!store.inUseByNumber[number]) {
    store.inUseByNumber[number] = table.get();
    store.inUse.push_back(table.get());
  }
  return *table;
}

[[gnu::noinline]] TableBase& FindAndUse(TableSlot& slot) {
  if (slot.number < 0) {
    auto all = AllTables();
    auto found = std::ranges::find(all, slot.name, [](auto* entry) { return entry->shape->name; });
    if (found == all.end()) throw std::logic_error(std::string(slot.name) + " is listed nowhere with VELDEN_TABLE");
    slot.number = static_cast<int>(found - all.begin());
  }
  return UseTable(static_cast<std::size_t>(slot.number));
}
}  // namespace

// A table begins with its TableBase, its only base.
void* TableAt(TableSlot& slot) {
  const TableSet& store = *tableStore;
  auto number = static_cast<std::size_t>(slot.number);
  return number < store.inUseByNumber.size() && store.inUseByNumber[number] ? store.inUseByNumber[number]
                                                                            : &FindAndUse(slot);
}

TableBase& TableEntry::Instance() const {
  return UseTable(static_cast<std::size_t>(std::ranges::find(AllTables(), this) - AllTables().begin()));
}

void TableSet::SwapWithCurrent() { std::swap(*this, *tableStore); }

void TableBase::ReportMissing(const String& key) const {
  String text = Format("{0}Record KeyNotFoundException!!:{1}", _shape.type, key);
  if (tableStore->throwsForMissingRow) throw KeyNotFound(text.str());
  ReportMasterError(FreeLogKind::ERROR_MASTER_KEY_NOT_FOUND, text);
  Log::Error(text);
}

const std::vector<TableBase*>& MasterTables::InUse() { return tableStore->inUse; }
void MasterTables::ReleaseAll() {
  for (TableBase* table : tableStore->inUse) table->Release();
  tableStore->inUse.clear();
  std::ranges::fill(tableStore->inUseByNumber, nullptr);
}

}  // namespace velden

extern "C" const velden::TableEntry* const __start_velden_tables[];
extern "C" const velden::TableEntry* const __stop_velden_tables[];
extern "C" [[gnu::weak]] const velden::ValueNames* const __start_velden_values[];
extern "C" [[gnu::weak]] const velden::ValueNames* const __stop_velden_values[];

namespace velden {

std::span<const TableEntry* const> AllTables() { return {__start_velden_tables, __stop_velden_tables}; }
const TableEntry* FindTable(std::string_view name) {
  for (auto* entry : AllTables())
    if (entry->shape->name == name) return entry;
  return nullptr;
}
const ValueNames* FindValueNames(std::string_view enumeration) {
  for (auto* names : std::span(__start_velden_values, __stop_velden_values))
    if (names->name == enumeration) return names;
  return nullptr;
}

}  // namespace velden
