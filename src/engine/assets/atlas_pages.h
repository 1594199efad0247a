// Where an atlas's pictures lie, so that little of its pages stays empty.
#pragma once
#include <span>
#include <utility>
#include <vector>

namespace velden {

struct AtlasPages {
  struct Place {
    int page, x, y;
  };
  std::vector<Place> places;               // by picture
  std::vector<std::pair<int, int>> sizes;  // by page: as large as what is on it
};

// One that is too large for a page has one of its own.
AtlasPages PlaceOnPages(std::span<const std::pair<int, int>> pictures);

}  // namespace velden
