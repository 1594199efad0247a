// Static tables: read-only rows, found by key. Rows lie side by side, their texts in the memory of their file, and one
// piece of code serves every table.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "engine/values/type_name.h"
#include "net/codec/codec.h"

namespace velden {

// The assets that the rows name: a path made from a column's value or, without a column, a single path.
//   static constexpr AssetUse AssetUses[] = {{"Assets/BundlizeTarget/{0}", "ThumbnailId"}};
struct AssetUse {
  std::string_view format;
  std::string_view column = {};
};

struct TableShape {
  std::string_view name;  // of the file: "master_rider"
  std::string_view type;  // "MasterRider"
  const Codec* row;
  std::uint32_t rowSize;
  const void* key;       // the key column's address in a sample row
  const void* rangeKey;  // null: one row for each key
  bool hasTextKey;
  std::span<const AssetUse> assets;
  std::uint32_t OffsetOf(const void* field) const {
    return static_cast<std::uint32_t>(static_cast<const char*>(field) - static_cast<const char*>(row->sample));
  }
};

// The rows of one file, decoded and not yet in their table.
struct TableRows {
  // Null if the file holds nil. A row that is nil or has wrong types is left out and named in `problems`. Throws
  // BrokenData if the file as a whole can't be read.
  static Ref<TableRows> Decode(const TableShape& shape, std::string_view file);

  Ref<char> rows;
  std::uint32_t count = 0;
  std::vector<std::string> problems;
};

class TableBase {
 public:
  TableBase(const TableBase&) = delete;
  virtual ~TableBase() = default;
  const TableShape& shape() const { return _shape; }
  void TakeRows(const Ref<TableRows>& loaded);  // replaces what was there; null empties the table
  void Release();
  int Count() const { return static_cast<int>(_count); }

  // For tools to come: the paths of the assets that rows name, each once; or every path, then the row that names it.
  Array<String> AssetsUsed(bool withRow = false) const;

 protected:
  struct Group {
    std::uint32_t first = 0, count = 0;
  };
  explicit TableBase(const TableShape& shape) : _shape(shape) {}
  Group Find(std::string_view key) const;
  Group Find(std::uint32_t key) const;
  char* RowAt(std::uint32_t index) const { return _rows.get() + std::size_t(index) * _shape.rowSize; }
  void ReportMissing(const String& key) const;

  const TableShape& _shape;
  Ref<char> _rows;
  std::uint32_t _count = 0;

 private:
  template <class Key>
  Group FindBy(Key key) const;
  template <class Key>
  void Index(std::vector<std::string>& problems);
  List<String> CollectAssets(const AssetUse& use, bool withRow) const;
  String TextOfRow(const char* row) const;
  std::vector<std::uint32_t> _slots;  // 0: free, else a group's number + 1
  std::vector<Group> _groups;         // only in a table with a range key; otherwise each row is a group
};

template <class>
struct ColumnOf;
template <class R, class F>
struct ColumnOf<F R::*> {
  using Record = R;
  using Type = F;
  using Argument = std::conditional_t<std::is_same_v<F, String>, const String&, F>;
};
template <>
struct ColumnOf<std::nullptr_t> {
  using Argument = std::nullptr_t;
};

// Rows that lie side by side, kept alive by whoever looks at them.
template <class T>
class Rows {
 public:
  Rows(Ref<T> first, int count) : _first(std::move(first)), _count(count) {}
  T* begin() const { return _first.get(); }
  T* end() const { return _first.get() + _count; }
  int Count() const { return _count; }
  Ref<T> operator[](int index) const {
    if (static_cast<unsigned>(index) >= static_cast<unsigned>(_count)) ThrowIndex();
    return Ref<T>(_first.get() + index, _first.block());
  }
  Ref<T> RefTo(T& row) const { return Ref<T>(&row, _first.block()); }

 private:
  Ref<T> _first;
  int _count;
};

// The file of MasterResourceImage2d is "master_resource_image_2d".
struct TableFileName {
  constexpr explicit TableFileName(std::string_view type) {
    auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    auto isCapital = [](char c) { return c >= 'A' && c <= 'Z'; };
    for (std::size_t i = 0; i < type.size(); ++i) {
      if (i && (isCapital(type[i]) ? !isCapital(type[i - 1]) : isDigit(type[i]) && !isDigit(type[i - 1])))
        text[size++] = '_';
      text[size++] = isCapital(type[i]) ? static_cast<char>(type[i] + 32) : type[i];
    }
  }
  constexpr std::string_view view() const { return {text, size}; }
  char text[128] = {};
  std::size_t size = 0;
};
template <class Self>
inline constexpr TableFileName NameOfTable{NameOfType<Self>()};

// How the one table of a type is found: by its name at the first use, then by its number. So a row can name a table
// whose type is only declared. A .cpp lists each with VELDEN_TABLE.
struct TableSlot {
  std::string_view name;
  int number = -1;
};
void* TableAt(TableSlot& slot);
template <class T>
inline constinit TableSlot slotOf{NameOfTable<T>.view()};
template <class T>
T& TableOf() {
  return *static_cast<T*>(TableAt(slotOf<T>));
}

// struct MasterRider : Table<MasterRider, &MasterRiderRecord::Id> {};
// With a second column the rows of one key form a list, told apart by that column.
template <class Self, auto KeyColumn, auto RangeColumn = nullptr>
class Table : public TableBase {
 public:
  using Record = typename ColumnOf<decltype(KeyColumn)>::Record;
  using Key = typename ColumnOf<decltype(KeyColumn)>::Argument;
  using RangeKey = typename ColumnOf<decltype(RangeColumn)>::Argument;
  static constexpr bool IsGrouped = !std::is_null_pointer_v<decltype(RangeColumn)>;

  static constexpr std::string_view TableName = NameOfTable<Self>.view();
  static Self& Instance() { return TableOf<Self>(); }

  // Get and GetList are for ids from the tables themselves: a missing one means damaged data, and is reported to the
  // server and the player. Find and GetListOrNone are for ids from the servers, the device and other players: their
  // rows may have left the tables, or not have come yet. For a missing id, all return null or no rows.
  Ref<Record> Get(Key key) const
    requires(!IsGrouped)
  {
    Ref<Record> row = Find(key);
    if (!row) ReportMissing(ToText(key));
    return row;
  }
  Ref<Record> Find(Key key) const
    requires(!IsGrouped)
  {
    Group found = TableBase::Find(Raw(key));
    return found.count ? RowRef(found.first) : nullptr;
  }
  Ref<Record> Get(Key key, RangeKey rangeKey) const
    requires IsGrouped
  {
    Group found = TableBase::Find(Raw(key));
    if (!found.count) return ReportMissing(ToText(key) + "--" + ToText(rangeKey)), nullptr;
    for (Record& row : RowsOf(found))
      if (row.*RangeColumn == rangeKey) return RowsOf(found).RefTo(row);
    return nullptr;
  }

  Rows<Record> GetList(Key key) const
    requires IsGrouped
  {
    Rows<Record> rows = GetListOrNone(key);
    if (!rows.Count()) ReportMissing(ToText(key));
    return rows;
  }
  Rows<Record> GetListOrNone(Key key) const
    requires IsGrouped
  {
    Group found = TableBase::Find(Raw(key));
    return found.count ? RowsOf(found) : Rows<Record>(nullptr, 0);
  }

  bool ContainsKey(Key key) const { return TableBase::Find(Raw(key)).count; }
  Rows<Record> Records() const { return RowsOf({0, _count}); }  // in the order of the file, a list's rows together
  template <class Match>
  Ref<Record> FirstWhere(Match match) const {
    return FirstOf(Records(), match);
  }
  template <class Match>
  List<Ref<Record>> AllWhere(Match match) const {
    auto rows = Records();
    auto found = List<Ref<Record>>::Empty();
    for (Record& row : rows)
      if (match(std::as_const(row))) found.Add(rows.RefTo(row));
    return found;
  }

 protected:
  Table();  // table_define.h

 private:
  static auto Raw(Key key) {
    if constexpr (std::is_same_v<Key, const String&>)
      return key.view();
    else
      return key;
  }
  Ref<Record> RowRef(std::uint32_t index) const {
    return Ref<Record>(reinterpret_cast<Record*>(RowAt(index)), _rows.block());
  }
  Rows<Record> RowsOf(Group group) const { return {RowRef(group.first), static_cast<int>(group.count)}; }
  template <class Match>
  static Ref<Record> FirstOf(const Rows<Record>& rows, Match match) {
    for (Record& row : rows)
      if (match(std::as_const(row))) return rows.RefTo(row);
    return nullptr;
  }
};

// Every table that has been asked for since the last release.
struct MasterTables {
  static const std::vector<TableBase*>& InUse();
  static void ReleaseAll();
};

}  // namespace velden
