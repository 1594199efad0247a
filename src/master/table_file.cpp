#include "master/table_file.h"

#include <lz4hc.h>

#include <nlohmann/json.hpp>

#include "master/table.h"
#include "net/codec/wire.h"

namespace velden {

namespace {
constexpr std::size_t LeastToPack = 64;
constexpr std::int8_t PackedTable = 99;

template <class T>
T WholeNumber(const Json& value) {
  bool fits = value.is_number_unsigned() ? std::in_range<T>(value.get<std::uint64_t>())
                                         : value.is_number_integer() && std::in_range<T>(value.get<std::int64_t>());
  if (!fits) throw std::runtime_error("can't be " + value.dump());
  return value.get<T>();
}

void WriteColumn(Writer& writer, WireKind kind, const Json& value) {
  static const Json zero = 0;
  const Json& number = value.is_null() ? zero : value;
  switch (kind) {
    case WireKind::RESERVED:
      return writer.Nil();
    case WireKind::BOOL:
      return writer.Bool(!value.is_null() && value.get<bool>());
    case WireKind::I32:
      return writer.Signed(WholeNumber<std::int32_t>(number));
    case WireKind::U32:
      return writer.Unsigned(WholeNumber<std::uint32_t>(number));
    case WireKind::I64:
      return writer.Signed(WholeNumber<std::int64_t>(number));
    case WireKind::U64:
      return writer.Unsigned(WholeNumber<std::uint64_t>(number));
    case WireKind::FLOAT:
      return writer.Float(number.get<float>());
    case WireKind::DOUBLE:
      return writer.Double(number.get<double>());
    case WireKind::TEXT:
      return value.is_null() ? writer.Nil() : writer.Text(value.get_ref<const std::string&>());
    default:
      throw std::logic_error("tables have no columns of this kind");
  }
}

void WriteTableRow(Writer& writer, const Codec& codec, const Json& row) {
  static const Json none;
  if (!row.is_object()) throw std::runtime_error("a row names its columns");
  std::size_t known = 0;
  writer.ArraySize(codec.count);
  for (const CodecField& column : codec.Fields()) {
    auto value = row.find(std::string(column.name));
    known += value != row.end();
    try {
      WriteColumn(writer, column.codec->kind, value == row.end() ? none : *value);
    } catch (const std::exception& error) {
      throw std::runtime_error(std::string(column.name) + ": " + error.what());
    }
  }
  if (known == row.size()) return;
  for (auto& [name, value] : row.items())
    if (std::ranges::none_of(codec.Fields(), [&](auto& column) { return column.name == name; }))
      throw std::runtime_error("there is no column \"" + name + "\"");
}

std::string PackTable(const std::string& data) {
  if (data.size() < LeastToPack) return data;
  std::string payload = "\xd2";
  for (int shift = 24; shift >= 0; shift -= 8) payload += static_cast<char>(data.size() >> shift);
  std::string block(static_cast<std::size_t>(LZ4_compressBound(static_cast<int>(data.size()))), '\0');
  int size = LZ4_compress_HC(data.data(), block.data(), static_cast<int>(data.size()), static_cast<int>(block.size()),
                             LZ4HC_CLEVEL_DEFAULT);
  if (size <= 0) throw std::runtime_error("is too large");
  Writer file;
  file.Extension(PackedTable, payload.append(block, 0, static_cast<std::size_t>(size)));
  return file.out;
}
}  // namespace

std::string WriteTableFile(const TableShape& shape, const Json& rows) {
  if (!rows.is_array()) throw std::runtime_error("a table is a list of rows");
  Writer writer;
  writer.ArraySize(1);
  writer.ArraySize(static_cast<std::uint32_t>(rows.size()));
  for (std::size_t i = 0; i < rows.size(); ++i) {
    try {
      WriteTableRow(writer, *shape.row, rows[i]);
    } catch (const std::exception& error) {
      throw std::runtime_error("row " + std::to_string(i + 1) + ": " + error.what());
    }
  }
  return PackTable(writer.out);
}

}  // namespace velden
