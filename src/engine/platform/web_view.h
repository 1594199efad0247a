// A page inside the app.
#pragma once
#include <utility>
#include <vector>

#include "engine/objects/component.h"
#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

class PageView;
struct PageSpan;

// The desktop's web view fetches a page and shows what it says, over all that lies below its object; it runs no
// scripts. It goes with the object that it is put on, which covers the screen.
class WebView : public Component {
 public:
  static constexpr float LongestSilenceSeconds = 20;  // of a server; after that its page counts as out of reach

  Action<const String&> onMessage;    // from the page: <a href="#" data-message="jumpto:...">
  Action<const String&> onError;      // the page can't be reached
  Action<const String&> onHttpError;  // the server refused it
  Action<const String&> onLoaded;

  void AddHeader(const String& name, const String& value);  // for the pages that follow
  void Load(const String& url);
  void Follow(const String& link);  // touched on the page: a page, or a jump inside the app
  bool CanGoBack() const { return _history.size() > 1; }
  void GoBack();
  const String& Url() const;                           // null: nothing was loaded
  std::int32_t Progress() const { return _progress; }  // 0 to 100

  struct Margins {
    std::int32_t left = 0, top = 0, right = 0, bottom = 0;  // pixels from the edges of the screen
  } margins;
  bool isVisible = false;
  String html;  // as it came

  void Created() override;
  void LateUpdate() override;

 private:
  void OnLink(const PageSpan& span);
  void Fetch();
  Task Show(String url);
  std::vector<std::pair<String, String>> _headers;
  std::vector<String> _history;
  StartedTask _loading;
  std::int32_t _progress = 0;
  Ptr<PageView> _page;
};

}  // namespace velden
