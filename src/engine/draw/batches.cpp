#include "engine/draw/batches.h"

#include <algorithm>
#include <array>

namespace velden {
namespace {

bool Overlap(const DrawList::Bounds& a, const DrawList::Bounds& b) {
  return a.left < b.right && b.left < a.right && a.bottom < b.top && b.bottom < a.top;
}

constexpr int MostBatchesSearched = 64;  // how many batches are searched for one with the same state

}  // namespace

// Remembers which batch drew last at each place. The surface is divided into cells, so that a command is compared only
// with its neighbors.
class Batcher::TopmostBatches {
 public:
  TopmostBatches() {
    for (Cell& cell : _cells) cell.entries.reserve(MostEntries);
  }

  void Begin(int width, int height) {
    _cellWidth = std::max(1.f, float(width) / Columns);
    _cellHeight = std::max(1.f, float(height) / Rows);
    for (Cell& cell : _cells) {
      cell.floor = -1;
      cell.entries.clear();
    }
  }

  // The last batch that drew anything within these bounds; -1: none.
  int TopmostAt(const DrawList::Bounds& bounds) {
    int topmost = -1;
    ForEachCell(bounds, [&](Cell& cell, const DrawList::Bounds&) {
      topmost = std::max(topmost, cell.floor);
      for (const Entry& entry : cell.entries) {
        if (entry.batch > topmost && Overlap(entry.bounds, bounds)) topmost = entry.batch;
      }
    });
    return topmost;
  }

  void Add(const DrawList::Bounds& bounds, int batch) {
    ForEachCell(bounds, [&](Cell& cell, const DrawList::Bounds& area) {
      bool isCovered = bounds.left <= area.left && bounds.right >= area.right && bounds.bottom <= area.bottom &&
                       bounds.top >= area.top;
      if (!isCovered && cell.entries.size() < MostEntries) {
        cell.entries.push_back({bounds, batch});
        return;
      }
      cell.floor = std::max(cell.floor, batch);
      for (const Entry& entry : cell.entries) cell.floor = std::max(cell.floor, entry.batch);
      cell.entries.clear();
    });
  }

 private:
  static constexpr int Columns = 16, Rows = 32;
  static constexpr std::size_t MostEntries = 32;
  struct Entry {
    DrawList::Bounds bounds;
    int batch;
  };
  struct Cell {
    int floor = -1;  // the last batch that counts for the whole cell; `entries` count for parts of it
    std::vector<Entry> entries;
  };

  template <class F>
  void ForEachCell(const DrawList::Bounds& bounds, F visit) {
    int left = std::clamp(int(bounds.left / _cellWidth), 0, Columns - 1);
    int right = std::clamp(int(bounds.right / _cellWidth), 0, Columns - 1);
    int bottom = std::clamp(int(bounds.bottom / _cellHeight), 0, Rows - 1);
    int top = std::clamp(int(bounds.top / _cellHeight), 0, Rows - 1);
    for (int y = bottom; y <= top; ++y) {
      for (int x = left; x <= right; ++x) {
        visit(_cells[y * Columns + x], {x * _cellWidth, y * _cellHeight, (x + 1) * _cellWidth, (y + 1) * _cellHeight});
      }
    }
  }

  float _cellWidth = 1;
  float _cellHeight = 1;
  std::array<Cell, Columns * Rows> _cells;
};

Batcher::Batcher() : _topmostBatches(std::make_unique<TopmostBatches>()) {}
Batcher::~Batcher() = default;

std::span<const DrawBatch> Batcher::MakeBatches(std::span<const DrawList* const> lists) {
  if (std::ranges::all_of(lists, [](const DrawList* list) { return list->Commands().empty(); })) return {};
  _topmostBatches->Begin(lists.front()->Width(), lists.front()->Height());
  int count = 0;
  int barrier = 0;  // nothing moves past a change of the mask
  bool isMasking = false;
  for (std::uint32_t list = 0; list < lists.size(); ++list) {
    for (const DrawList::Command& command : lists[list]->Commands()) {
      bool changesMask = command.state.stencil != DrawList::Stencil::SHOW;
      if (changesMask || isMasking) barrier = count;
      isMasking = changesMask;
      int last = count - 1;
      int lowest = std::max({barrier, _topmostBatches->TopmostAt(command.bounds), last - MostBatchesSearched});
      int batch = last;
      while (batch >= lowest && !(*_batches[batch].state == command.state)) --batch;
      if (batch < lowest) {
        batch = count++;
        if (count > std::ssize(_batches)) _batches.emplace_back();
        _batches[batch].state = &command.state;
        _batches[batch].pieces.clear();
      }
      _batches[batch].pieces.push_back({list, command.firstIndex, command.indexCount});
      _topmostBatches->Add(command.bounds, batch);
    }
  }
  return std::span(_batches).first(std::size_t(count));
}

}  // namespace velden
