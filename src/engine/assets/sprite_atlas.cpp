#include "engine/assets/sprite_atlas.h"

#include <algorithm>
#include <cstring>
#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"
#include "engine/assets/atlas_pages.h"
#include "engine/assets/unpainted_atlas.h"
#include "engine/draw/picture_size.h"
#include "engine/draw/texture.h"

namespace velden {

namespace {
// The edge of each picture is repeated around it, so that neighbors don't bleed into each other, even when drawn small.
constexpr int Margin = 4;

// A picture's length with its margins, rounded up so that it is a whole number of pixels even when the page is drawn at
// a quarter of its size.
int RoomFor(int length) { return (length + 2 * Margin + 3) / 4 * 4; }

// Pages hold their pixels as textures do, from the bottom row up.
void PaintWithEdge(const Picture& from, std::uint8_t* page, std::pair<int, int> pageSize, int left, int top) {
  std::size_t width = std::size_t(RoomFor(from.width)) * 4;
  auto rowAt = [&](int y) {
    return page + (std::size_t(pageSize.second - 1 - top - y) * pageSize.first + left - Margin) * 4;
  };
  for (int y = 0; y < from.height; ++y) {
    std::uint8_t *row = rowAt(y), *first = row + Margin * 4, *last = first + (from.width - 1) * 4;
    from.CopyRowPremultiplied(y, first);
    for (std::uint8_t* to = row; to < first; to += 4) std::memcpy(to, first, 4);
    for (std::uint8_t* to = last + 4; to < row + width; to += 4) std::memcpy(to, last, 4);
  }
  for (int y = -Margin; y < 0; ++y) std::memcpy(rowAt(y), rowAt(0), width);
  for (int y = from.height; y < RoomFor(from.height) - Margin; ++y)
    std::memcpy(rowAt(y), rowAt(from.height - 1), width);
}

using Pixels = std::vector<std::uint8_t>;
using Textures = std::vector<std::shared_ptr<Texture>>;

struct AtlasPage : Texture {
  AtlasPage(int width, int height, Pixels pixels) : Texture(width, height, PixelKind::COLOR) {
    _pixels = std::move(pixels);
    _changedTo = height;
  }
  void TakePixels(AtlasPage& painted) {
    // Another sprite of this page has taken them already, or a file has changed meanwhile.
    if (painted._pixels.size() != std::size_t(Width()) * Height() * 4) return;
    _pixels = std::exchange(painted._pixels, {});
    _changedFrom = 0;
    _changedTo = Height();
  }
};

struct AtlasLayout {
  AtlasPages pages;
  Json description{{"pages", Json::array()}, {"sprites", Json::object()}};
};

AtlasLayout LayOut(std::vector<AtlasPicture>& pictures) {
  std::erase_if(pictures, [](auto& each) { return !each.picture.width || !each.picture.height; });
  std::ranges::sort(pictures, {}, &AtlasPicture::name);
  std::vector<std::pair<int, int>> sizes;
  for (auto& each : pictures) sizes.emplace_back(RoomFor(each.picture.width), RoomFor(each.picture.height));
  AtlasLayout layout{PlaceOnPages(sizes)};
  for (std::size_t i = 0; i < pictures.size(); ++i) {
    auto& [name, picture, border] = pictures[i];
    auto& [page, x, y] = layout.pages.places[i];
    x += Margin;
    y += Margin;
    // SpritesOn reads these nine values by position.
    layout.description["sprites"][name] = {
        page, x, y, picture.width, picture.height, border.left, border.bottom, border.right, border.top};
  }
  for (auto [width, height] : layout.pages.sizes) layout.description["pages"].push_back({width, height});
  return layout;
}

class PagePainter {
 public:
  explicit PagePainter(const AtlasLayout& layout) : painted(layout.pages.sizes.size()), _pages(layout.pages) {
    for (std::size_t i = 0; Picture::keepsPixels && i < painted.size(); ++i)
      painted[i].resize(std::size_t(_pages.sizes[i].first) * _pages.sizes[i].second * 4);
  }
  void Paint(std::size_t number, const Picture& picture) {
    auto [page, x, y] = _pages.places[number];
    if (Picture::keepsPixels) PaintWithEdge(picture, painted[page].data(), _pages.sizes[page], x, y);
  }
  std::vector<Pixels> painted;

 private:
  const AtlasPages& _pages;
};

std::vector<Sprite> SpritesOn(const Textures& textures, const Json& description) {
  std::vector<Sprite> sprites;
  for (auto& [name, values] : description.at("sprites").items()) {
    auto number = [&values](int i) { return values.at(i).get<float>(); };
    auto& texture = textures.at(values.at(0).get<std::size_t>());
    float width = static_cast<float>(texture->Width()), height = static_cast<float>(texture->Height());
    sprites.push_back(
        {.name = name,
         .texture = texture,
         .uv = {number(1) / width, 1 - (number(2) + number(4)) / height, number(3) / width, number(4) / height},
         .width = number(3),
         .height = number(4),
         .border = {number(5), number(6), number(7), number(8)}});
  }
  return sprites;
}
}  // namespace

Ref<Sprite> SpriteAtlas::GetSprite(const String& wanted) const {
  auto found = _sprites.find(wanted.str());
  if (found == _sprites.end()) return nullptr;
  auto copy = New<Sprite>(found->second);
  copy->name += "(Clone)";
  return copy;
}

bool SpriteAtlas::IsInUse() const {
  std::unordered_map<const Texture*, long> own;
  for (auto& [name, sprite] : _sprites) ++own[sprite.texture.get()];
  return std::ranges::any_of(_sprites, [&](auto& each) {
    const std::shared_ptr<Texture>& page = each.second.texture;
    return page.use_count() > own[page.get()];
  });
}

// Writes the length of the JSON description, the description, and then each page's pixels.
std::string PackAtlas(std::vector<AtlasPicture> pictures) {
  AtlasLayout layout = LayOut(pictures);
  std::string text = layout.description.dump(), bytes;
  auto textSize = static_cast<std::uint32_t>(text.size());
  bytes.append(reinterpret_cast<const char*>(&textSize), 4).append(text);
  PagePainter pages(layout);
  for (std::size_t i = 0; i < pictures.size(); ++i) pages.Paint(i, pictures[i].picture);
  for (const Pixels& page : pages.painted) bytes.append(reinterpret_cast<const char*>(page.data()), page.size());
  return bytes;
}

std::uint64_t AtlasHeadSize(std::string_view bytes) {
  std::uint32_t textSize = 0;
  if (bytes.size() < sizeof textSize) throw std::runtime_error("a picture breaks off");
  std::memcpy(&textSize, bytes.data(), sizeof textSize);
  return sizeof textSize + std::uint64_t(textSize);
}

std::vector<Sprite> UnpackAtlas(std::string_view bytes) {
  auto take = [&](std::size_t size) {
    if (size > bytes.size()) throw std::runtime_error("a picture breaks off");
    std::string_view taken = bytes.substr(0, size);
    bytes.remove_prefix(size);
    return taken;
  };
  Ref<const Json> description = ParseJson(take(AtlasHeadSize(bytes)).substr(4));
  Textures textures;
  for (auto& page : description->at("pages")) {
    int width = page.at(0), height = page.at(1);
    constexpr int Largest = 8192 + 2 * Margin;
    if (width <= 0 || height <= 0 || width > Largest || height > Largest)
      throw std::runtime_error("a picture is empty or too large");
    WarnIfDecodingInFrame(width, height);
    std::string_view pixels = take(Picture::keepsPixels ? std::size_t(width) * height * 4 : 0);
    auto* first = reinterpret_cast<const std::uint8_t*>(pixels.data());
    textures.push_back(std::make_shared<AtlasPage>(width, height, Pixels(first, first + pixels.size())));
  }
  return SpritesOn(textures, *description);
}

namespace {
std::vector<Sprite> SpritesOn(std::vector<Pixels> pages, const AtlasLayout& layout) {
  Textures textures;
  for (std::size_t i = 0; i < pages.size(); ++i) {
    auto [width, height] = layout.pages.sizes[i];
    textures.push_back(std::make_shared<AtlasPage>(width, height, std::move(pages[i])));
  }
  return SpritesOn(textures, layout.description);
}
}  // namespace

std::vector<Sprite> MakeAtlas(std::vector<AtlasPicture> unpaintedPictures,
                              const Func<Picture, const std::string&>& read) {
  AtlasLayout layout = LayOut(unpaintedPictures);
  PagePainter pages(layout);
  for (std::size_t i = 0; i < unpaintedPictures.size(); ++i) {
    const auto& [name, unpainted, border] = unpaintedPictures[i];
    Picture picture = read(name);
    // The file may have been replaced meanwhile.
    bool hasChanged = picture.width != unpainted.width || picture.height != unpainted.height;
    if (!hasChanged) pages.Paint(i, picture);
  }
  return SpritesOn(std::move(pages.painted), layout);
}

std::vector<Sprite> MakeUnpaintedAtlas(std::vector<AtlasPicture> pictures) {
  AtlasLayout layout = LayOut(pictures);
  return SpritesOn(std::vector<Pixels>(layout.pages.sizes.size()), layout);
}

void FillUnpaintedAtlas(const std::vector<Sprite>& unpainted, const std::vector<Sprite>& painted) {
  for (std::size_t i = 0; i < std::min(unpainted.size(), painted.size()); ++i)
    static_cast<AtlasPage&>(*unpainted[i].texture).TakePixels(static_cast<AtlasPage&>(*painted[i].texture));
}

void ReadAsset(const AssetSource& from, Ref<Sprite>& to) {
  if (from.kind != "sprite") return;
  auto sprites = UnpackAtlas(from.bytes);
  if (!sprites.empty()) to = New<Sprite>(std::move(sprites.front()));
}

void ReadAsset(const AssetSource& from, Ref<SpriteAtlas>& to) {
  if (from.kind == "atlas") to = New<SpriteAtlas>(from.name, UnpackAtlas(from.bytes));
}

}  // namespace velden
