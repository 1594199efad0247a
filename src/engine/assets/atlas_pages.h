// Arranges an atlas's pictures on its pages so that little space stays empty.
#pragma once
#include <span>
#include <utility>
#include <vector>

namespace velden {

struct AtlasPages {
  struct Place {
    int page, x, y;
  };
  std::vector<Place> places;               // one for each picture
  std::vector<std::pair<int, int>> sizes;  // one for each page: just large enough for its pictures
};

// A picture that is too large for a page gets a page of its own.
AtlasPages PlaceOnPages(std::span<const std::pair<int, int>> pictures);

}  // namespace velden
