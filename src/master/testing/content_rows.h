// For tests of content/: the rows of a table that is known only by its shape.
#pragma once
#include "engine/assets/content.h"
#include "master/pack/table_text.h"
#include "master/table_define.h"

namespace velden {

class ContentRows {
 public:
  explicit ContentRows(const TableShape& shape) : _shape(shape) {
    if (auto text = Content::Read("master/" + std::string(shape.name) + ".txt"))
      _rows = TableRows::Decode(shape, PackTable(shape, *text));
  }
  std::uint32_t Count() const { return _rows ? _rows->count : 0; }
  template <class T>
  const T& At(std::uint32_t row, const void* column) const {
    return *reinterpret_cast<const T*>(_rows->rows.get() + std::size_t(row) * _shape.rowSize + _shape.OffsetOf(column));
  }
  bool ContainsKey(const String& key) const {
    for (std::uint32_t row = 0; row < Count(); ++row)
      if (At<String>(row, _shape.key) == key) return true;
    return false;
  }

 private:
  const TableShape& _shape;
  Ref<TableRows> _rows;
};

}  // namespace velden
