// For the files that make tables: VELDEN_TABLE(MasterRider).
#pragma once
#include <algorithm>

#include "engine/values/enums.h"
#include "master/table.h"

namespace velden {

template <class Self, auto KeyColumn, auto RangeColumn>
struct ShapeOf {
  using Record = typename ColumnOf<decltype(KeyColumn)>::Record;
  static constexpr const void* AddressInSample(std::nullptr_t) { return nullptr; }
  template <class F>
  static constexpr const void* AddressInSample(F Record::* column) {
    return &(fields::sample<Record>.value.*column);
  }
  static constexpr std::span<const AssetUse> Assets() {
    if constexpr (requires { Self::AssetUses; }) {
      static_assert(std::ranges::all_of(Self::AssetUses, IsOfColumn), "AssetUses names a column that the rows lack");
      return Self::AssetUses;
    } else {
      return {};
    }
  }
  static constexpr bool IsOfColumn(const AssetUse& use) {
    auto columns = CodecOf<Ref<Record>>::value.Fields();
    return use.column.empty() || std::ranges::find(columns, use.column, &CodecField::name) != columns.end();
  }
  static constexpr TableShape value{NameOfTable<Self>.view(),
                                    NameOfType<Self>(),
                                    &CodecOf<Ref<Record>>::value,
                                    sizeof(Record),
                                    AddressInSample(KeyColumn),
                                    AddressInSample(RangeColumn),
                                    std::is_same_v<typename ColumnOf<decltype(KeyColumn)>::Type, String>,
                                    Assets()};
};
template <class Self, auto KeyColumn, auto RangeColumn>
constexpr const TableShape* ShapeFrom(const Table<Self, KeyColumn, RangeColumn>*) {
  return &ShapeOf<Self, KeyColumn, RangeColumn>::value;
}

template <class Self, auto KeyColumn, auto RangeColumn>
Table<Self, KeyColumn, RangeColumn>::Table() : TableBase(ShapeOf<Self, KeyColumn, RangeColumn>::value) {}

// How the packer, the loaders and the tests find a table by its name.
struct TableEntry {
  const TableShape* shape;
  TableBase* (*make)();
  TableBase& Instance() const;
};
std::span<const TableEntry* const> AllTables();
const TableEntry* FindTable(std::string_view name);

// An enumeration whose members rows in content/ name: VELDEN_VALUES(EnumItemType) beside the tables that use it.
struct ValueNames {
  std::string_view name;
  std::span<const Member> (*members)();
};
const ValueNames* FindValueNames(std::string_view enumeration);

}  // namespace velden

#define VELDEN_TABLE(Type)                                                                                           \
  static constinit const TableEntry EntryOf##Type{ShapeFrom(static_cast<const Type*>(nullptr)),                      \
                                                  []() -> TableBase* { return new Type(); }};                        \
  [[gnu::section("velden_tables"), gnu::used, gnu::retain]] static constinit const TableEntry* const EntryAt##Type = \
      &EntryOf##Type;

#define VELDEN_VALUES(Enum)                                                                                           \
  static constinit const ValueNames ValuesOf##Enum{#Enum, [] { return MembersOf<Enum>(); }};                          \
  [[gnu::section("velden_values"), gnu::used, gnu::retain]] static constinit const ValueNames* const ValuesAt##Enum = \
      &ValuesOf##Enum;
