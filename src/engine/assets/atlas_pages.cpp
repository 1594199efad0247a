#include "engine/assets/atlas_pages.h"

#include <algorithm>
#include <optional>
#include <tuple>

namespace velden {
namespace {

constexpr int PageSize = 2048;

// The lower edge of what lies on a page: a step reaches to the next one.
class Skyline {
 public:
  explicit Skyline(int width) : _width(width) {}

  // The highest free place, of several the leftmost; none where the page is full.
  std::optional<std::pair<int, int>> Put(int width, int height) {
    std::size_t first = 0;
    int top = PageSize - height + 1;
    for (std::size_t i = 0; i < _steps.size() && _steps[i].x + width <= _width; ++i) {
      int free = 0;
      for (std::size_t j = i; j < _steps.size() && _steps[j].x < _steps[i].x + width; ++j)
        free = std::max(free, _steps[j].y);
      if (free < top) std::tie(first, top) = std::pair(i, free);
    }
    if (top + height > PageSize) return std::nullopt;

    int left = _steps[first].x, right = left + width;
    auto begin = _steps.begin() + std::ptrdiff_t(first);
    auto end = std::find_if(begin, _steps.end(), [right](const Step& step) { return step.x >= right; });
    Step rest{right, std::prev(end)->y};
    bool hasRest = right < (end == _steps.end() ? _width : end->x);
    auto next = _steps.erase(begin, end);
    if (hasRest) next = _steps.insert(next, rest);
    _steps.insert(next, {left, top + height});
    return std::pair(left, top);
  }

 private:
  struct Step {
    int x, y;
  };
  int _width;
  std::vector<Step> _steps{{0, 0}};
};

AtlasPages PagesOfWidth(int pageWidth, std::span<const std::pair<int, int>> pictures) {
  AtlasPages made;
  std::vector<Skyline> skylines;
  for (auto [width, height] : pictures) {
    std::optional<std::pair<int, int>> place;
    std::size_t page = 0;
    while (page < skylines.size() && !(place = skylines[page].Put(width, height))) ++page;
    if (!place) {
      made.sizes.emplace_back(0, 0);
      place = skylines.emplace_back(pageWidth).Put(width, height);
      if (!place) skylines.back() = Skyline(0);  // nothing fits beside it
    }
    auto [x, y] = place.value_or(std::pair(0, 0));
    made.places.push_back({static_cast<int>(page), x, y});
    auto& [right, bottom] = made.sizes[page];
    right = std::max(right, x + width);
    bottom = std::max(bottom, y + height);
  }
  return made;
}

// Few pages are drawn at one go, small ones need less memory.
std::pair<std::size_t, std::size_t> CostOf(const AtlasPages& pages) {
  std::size_t area = 0;
  for (auto [width, height] : pages.sizes) area += std::size_t(width) * height;
  return {pages.sizes.size(), area};
}

}  // namespace

AtlasPages PlaceOnPages(std::span<const std::pair<int, int>> pictures) {
  AtlasPages best = PagesOfWidth(PageSize, pictures);
  for (int width = PageSize / 8; width < PageSize; width += PageSize / 8)
    if (AtlasPages other = PagesOfWidth(width, pictures); CostOf(other) < CostOf(best)) best = std::move(other);
  return best;
}

}  // namespace velden
