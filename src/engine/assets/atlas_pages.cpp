#include "engine/assets/atlas_pages.h"

#include <algorithm>

#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#define STBRP_STATIC
#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>
#pragma clang diagnostic pop

namespace velden {

AtlasPages PlaceOnPages(std::span<const std::pair<int, int>> pictures) {
  constexpr int PageSize = 2048;
  AtlasPages made;
  made.places.resize(pictures.size());
  std::vector<stbrp_rect> waiting;
  for (auto [width, height] : pictures) waiting.push_back({static_cast<int>(waiting.size()), width, height, 0, 0, 0});
  std::vector<stbrp_node> nodes(PageSize);
  for (int page = 0; !waiting.empty(); ++page) {
    stbrp_context context;
    stbrp_init_target(&context, PageSize, PageSize, nodes.data(), PageSize);
    stbrp_pack_rects(&context, waiting.data(), static_cast<int>(waiting.size()));
    if (std::ranges::none_of(waiting, &stbrp_rect::was_packed))  // each is too large for a page
      waiting.front() = {waiting.front().id, waiting.front().w, waiting.front().h, 0, 0, /*was_packed=*/1};
    auto& [right, bottom] = made.sizes.emplace_back(0, 0);
    for (const stbrp_rect& each : waiting) {
      if (!each.was_packed) continue;
      made.places[static_cast<std::size_t>(each.id)] = {page, each.x, each.y};
      right = std::max(right, each.x + each.w);
      bottom = std::max(bottom, each.y + each.h);
    }
    std::erase_if(waiting, [](const stbrp_rect& each) { return each.was_packed; });
  }
  return made;
}

}  // namespace velden
