// Shows the text and pictures of a web page, and scrolls them.
#pragma once
#include "engine/objects/component.h"
#include "engine/platform/page_text.h"
#include "engine/values/callback.h"

namespace velden {

class ScrollRect;
struct HttpQueue;

class PageView : public Component {
 public:
  void Show(const std::vector<PagePart>& parts, const String& url);  // `url`: the page's address, for relative links
  Action<const PageSpan&> onLink;                                    // called when a link is touched

  void Created() override;
  void LateUpdate() override;

 private:
  void AddBar(ScrollRect& scroll);  // visible if the page doesn't fit
  void AddText(const PagePart& part);
  GameObject& AddItem();
  void AddSeparator();
  Task AddPicture(String url);
  Ptr<GameObject> _content, _bar;

  // Limits how much memory and bandwidth its pictures take, however many the page names.
  static constexpr int PicturesAtOnce = 4, MostPixels = 4 * 4096 * 4096;
  Ref<HttpQueue> _pictures;
  int _pixelsLeft = 0;
};

}  // namespace velden
