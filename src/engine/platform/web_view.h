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

// The desktop's web view fetches a page and shows its text and pictures, on top of everything below its object. It runs
// no scripts. It ends with its object, which must cover the screen.
class WebView : public Component {
 public:
  static constexpr float LongestSilenceSeconds = 20;  // after a longer silence, a server's page counts as out of reach

  Action<const String&> onMessage;    // from the page: <a href="#" data-message="jumpto:...">
  Action<const String&> onError;      // the page can't be reached
  Action<const String&> onHttpError;  // the server refused it
  Action<const String&> onLoaded;

  void AddHeader(const String& name, const String& value);  // for the pages loaded from now on
  void Load(const String& url);
  void Follow(const String& link);  // a link on the page: to another page, or to a place in the app
  bool CanGoBack() const { return _history.size() > 1; }
  void GoBack();
  const String& Url() const;                           // null: nothing was loaded
  std::int32_t Progress() const { return _progress; }  // 0 to 100

  struct Margins {
    std::int32_t left = 0, top = 0, right = 0, bottom = 0;  // pixels from the edges of the screen
  } margins;
  bool isVisible = false;
  String html;  // as received

  void Created() override;
  void LateUpdate() override;

 private:
  void OnLink(const PageSpan& span);
  void Fetch();
  Task Show(String url);
  std::vector<std::pair<String, String>> _headers;
  std::vector<String> _history;
  String _shownUrl;  // the next page may still be loading
  StartedTask _loading;
  std::int32_t _progress = 0;
  Ptr<PageView> _page;
};

}  // namespace velden
