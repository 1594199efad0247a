// Shows a web page as far as it is text and pictures, and scrolls it.
#pragma once
#include "engine/objects/component.h"
#include "engine/platform/page_text.h"
#include "engine/values/callback.h"

namespace velden {

class ScrollRect;
struct HttpQueue;

class PageView : public Component {
 public:
  void Show(const std::vector<PagePart>& parts, const String& url);  // `url`: what its addresses begin from
  Action<const PageSpan&> onLink;                                    // touched

  void Created() override;
  void LateUpdate() override;

 private:
  void AddBar(ScrollRect& scroll);  // shown where the page goes on below
  void AddText(const PagePart& part);
  GameObject& AddItem();
  void AddSeparator();
  Task AddPicture(String url);
  Ptr<GameObject> _content, _bar;

  // Its pictures fill neither the memory nor the line, however many it names.
  static constexpr int PicturesAtOnce = 4, MostPixels = 4 * 4096 * 4096;
  Ref<HttpQueue> _pictures;
  int _pixelsLeft = 0;
};

}  // namespace velden
