#include "master/pack/table_text.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <optional>

#include "basics/date_time.h"
#include "master/table_define.h"
#include "net/codec/packed.h"
#include "net/codec/wire.h"

namespace velden {

namespace {

struct Cell {
  std::string text;
  bool isNull = false;
};

// Blanks at a cell's ends only align the text, and are dropped; an escaped one stays.
std::vector<Cell> CellsOf(std::string_view line) {
  std::vector<Cell> cells(1);
  std::size_t kept = 0;
  auto finish = [&] {
    cells.back().text.resize(kept);
    kept = 0;
  };
  for (std::size_t i = 0; i < line.size(); ++i) {
    std::string& text = cells.back().text;
    if (line[i] == '|') {
      finish();
      cells.emplace_back();
    } else if (line[i] == '\\' && i + 1 < line.size()) {
      char next = line[++i];
      text += next == 'n' ? '\n' : next == 't' ? '\t' : next;
      kept = text.size();
      cells.back().isNull = false;
    } else if (line[i] != ' ' && line[i] != '\t') {
      text += line[i];
      kept = text.size();
      cells.back().isNull = text == "~";
    } else if (!text.empty()) {
      text += line[i];
    }
  }
  finish();
  return cells;
}

// "2026-01-01 05:00", as clocks in Japan show it.
std::optional<std::uint32_t> ParseTime(std::string_view text) {
  int part[6] = {0, 1, 1, 0, 0, 0};
  const char* at = text.data();
  const char* end = at + text.size();
  constexpr std::string_view Separators[] = {"", "-", "-", " ", ":", ":"};
  int parts = 0;
  for (; parts < 6 && at < end; ++parts) {
    if (!Separators[parts].empty() && *at++ != Separators[parts][0]) return {};
    auto [next, error] = std::from_chars(at, end, part[parts]);
    if (error != std::errc() || part[parts] < 0) return {};
    at = next;
  }
  using namespace std::chrono;
  year_month_day day{year(part[0]), month(static_cast<unsigned>(part[1])),
                     std::chrono::day(static_cast<unsigned>(part[2]))};
  if (at != end || (parts != 3 && parts < 5) || !day.ok() || part[3] > 23 || part[4] > 59 || part[5] > 59) return {};
  auto time = sys_days(day) + hours(part[3] - DateTime::JapanHoursAheadOfUtc) + minutes(part[4]) + seconds(part[5]);
  auto value = duration_cast<seconds>(time.time_since_epoch()).count();
  if (value < 0 || value > 0xffffffff) return {};
  return static_cast<std::uint32_t>(value);
}

struct HeadCell {
  std::size_t field;
  const ValueNames* names = nullptr;  // the column's numbers may be written by name
};

class TablePacker {
 public:
  explicit TablePacker(const TableShape& shape) : _shape(shape) {}

  std::string PackRows(std::string_view text) {
    while (!text.empty()) {
      std::size_t size = std::min(text.find('\n'), text.size());
      std::string_view line = text.substr(0, size);
      text.remove_prefix(std::min(size + 1, text.size()));
      ++_line;
      if (line.ends_with('\r')) line.remove_suffix(1);
      std::size_t first = line.find_first_not_of(" \t");
      if (first == line.npos || line[first] == '#') continue;
      _head.empty() ? ReadHead(CellsOf(line)) : ReadRow(CellsOf(line));
    }
    if (!_problems.empty()) throw std::runtime_error(_problems);
    WireWriter whole;
    whole.ArraySize(1);
    whole.ArraySize(_rows);
    return Pack(whole.out + _packedRows.out);
  }

 private:
  void Complain(std::string_view column, std::string_view problem) {
    if (!_problems.empty()) _problems += "\n";
    _problems += "line " + std::to_string(_line) + (column.empty() ? "" : ", ") + std::string(column) + ": " +
                 std::string(problem);
  }

  // "Id | ItemType:EnumItemType | Amount"
  void ReadHead(const std::vector<Cell>& cells) {
    auto fields = _shape.row->Fields();
    for (auto& [text, isNull] : cells) {
      std::string_view name = std::string_view(text).substr(0, text.find(':'));
      auto field = std::ranges::find(fields, name, &CodecField::name);
      HeadCell head{static_cast<std::size_t>(field - fields.begin())};
      if (field == fields.end())
        Complain(name, "there is no such column");
      else if (std::ranges::find(_head, head.field, &HeadCell::field) != _head.end())
        Complain(name, "the column is there twice");
      if (name.size() < text.size() && !(head.names = FindValueNames(std::string_view(text).substr(name.size() + 1))))
        Complain(name, "there is no such enumeration");
      _head.push_back(head);
    }
    if (!_problems.empty()) throw std::runtime_error(_problems);
  }

  void ReadRow(const std::vector<Cell>& cells) {
    auto fields = _shape.row->Fields();
    if (cells.size() != _head.size())
      return Complain("", std::to_string(cells.size()) + " values for " + std::to_string(_head.size()) + " columns");
    ++_rows;
    _packedRows.ArraySize(_shape.row->fieldCount);
    for (std::size_t i = 0; i < fields.size(); ++i) {
      auto head = std::ranges::find(_head, i, &HeadCell::field);
      const Cell* cell = head == _head.end() ? nullptr : &cells[static_cast<std::size_t>(head - _head.begin())];
      if (fields[i].codec->kind == WireKind::TEXT)
        cell && cell->isNull ? _packedRows.Nil() : _packedRows.Text(cell ? WithNumbersOf(cells, cell->text) : "");
      else
        _packedRows.Unsigned(cell ? NumberOf(*cell, fields[i].name, head->names) : 0);
    }
  }

  // "{Effect}" in a text is the number that the row's column Effect has, "{Value%}" one of ten-thousandths as percent.
  std::string WithNumbersOf(const std::vector<Cell>& cells, std::string text) {
    auto fields = _shape.row->Fields();
    for (std::size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
      std::size_t end = text.find('}', at);
      if (end == text.npos) break;
      std::string_view name = std::string_view(text).substr(at + 1, end - at - 1);
      bool isPercent = name.ends_with('%');
      if (isPercent) name.remove_suffix(1);
      auto head = std::ranges::find_if(_head, [&](auto& column) { return fields[column.field].name == name; });
      if (head == _head.end()) continue;
      std::string number = cells[static_cast<std::size_t>(head - _head.begin())].text;
      if (isPercent) {
        std::uint32_t value = NumberOf({number}, name, nullptr);
        number = std::to_string(value / 100);
        if (value % 100) Complain(name, std::to_string(value) + " is no whole percent");
      }
      text.replace(at, end + 1 - at, number);
    }
    return text;
  }

  std::uint32_t NumberOf(const Cell& cell, std::string_view column, const ValueNames* names) {
    const std::string& text = cell.text;
    if (text.empty()) return 0;
    std::uint32_t value;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error == std::errc() && end == text.data() + text.size()) return value;
    if (auto time = ParseTime(text)) return *time;
    if (const Member* member = names ? FindMember(names->members(), text) : nullptr)
      return static_cast<std::uint32_t>(member->value);
    Complain(column, "\"" + text + "\" is no " + (names ? "member of " + std::string(names->name) : "number"));
    return 0;
  }

  const TableShape& _shape;
  std::vector<HeadCell> _head;
  int _line = 0;
  std::uint32_t _rows = 0;
  WireWriter _packedRows;
  std::string _problems;
};

}  // namespace

std::string PackTable(const TableShape& shape, std::string_view text) { return TablePacker(shape).PackRows(text); }

std::string PackTable(std::string_view table, std::string_view text) {
  const TableEntry* entry = FindTable(table);
  if (!entry) throw std::runtime_error("there is no such table");
  return PackTable(*entry->shape, text);
}

}  // namespace velden
