// The picture books of riders, tavrins and memory stones: grids in which a tap on an obtained entry opens its profile.
#pragma once
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/screens/screen_controller.h"
#include "roster/profiles/profile_pages.h"
#include "roster/thumbnails/thumbnail_grid.h"

namespace velden {

class PictureBookGrid : public ThumbnailGrid {
 public:
  void Fill(std::int32_t count, Action<ThumbnailBase&, std::int32_t> show);  // and scrolls to the top

 private:
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override { _show(thumbnail, index); }
  Action<ThumbnailBase&, std::int32_t> _show;
};

// The base of the three books, whose templates begin as UI/Collection/Prefab/PictureBook.
class PictureBookScreen : public ScreenController {
 protected:
  // Profiles page through the obtained entries; the others have an index of -1.
  template <class Info, class Thumbnail>
  void Open(const List<Ref<Info>>& entries, void (*show)(Thumbnail&, const Ref<Info>&, const ProfilePages<Info>&));

 private:
  void Close();

  Part<PictureBookGrid> _list{this, "_verticalController"};
  Part<TextElement> _countText{this, "_countText"};
  Part<Slider> _countGauge{this, "_countGauge"};
};

}  // namespace velden
