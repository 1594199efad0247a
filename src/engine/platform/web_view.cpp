#include "engine/platform/web_view.h"

#include "engine/platform/page_view.h"
#include "engine/platform/platform.h"
#include "engine/ui/canvas.h"
#include "engine/web/http_request.h"
#include "engine/web/url.h"

namespace velden {

void WebView::Created() {
  if (!gameObject().GetInParents<Canvas>()) gameObject().Add<Canvas>();
  transform().isRect = true;
  transform().Stretch();
  _page = gameObject().NewChild("Page")->Add<PageView>();
  _page->onLink = [this](const PageSpan& span) { OnLink(span); };
  _page->gameObject().SetActive(isVisible);
}

void WebView::LateUpdate() {
  if (_page->gameObject().activeSelf() != isVisible) _page->gameObject().SetActive(isVisible);
  float scale = gameObject().GetInParents<Canvas>()->PixelsPerUnit();
  auto units = [scale](std::int32_t pixels) { return static_cast<float>(pixels) / scale; };
  _page->transform().Stretch(units(margins.left), units(margins.right), units(margins.top), units(margins.bottom));
}

void WebView::OnLink(const PageSpan& span) {
  if (!span.message.IsNull() && onMessage) return onMessage(span.message);
  String link = ResolveUrl(_shownUrl, span.link);
  if (!link.IsNullOrEmpty()) Follow(link);
}

void WebView::AddHeader(const String& name, const String& value) { _headers.emplace_back(name, value); }

void WebView::Load(const String& url) {
  if (Url() != url) _history.push_back(url);  // a link that was touched twice takes only one step back
  Fetch();
}

void WebView::Follow(const String& link) {
  if (link.StartsWith("https://") || link.StartsWith("http://"))
    Load(link);
  else
    Platform::Current().deepLink = link;
}

void WebView::GoBack() {
  if (!CanGoBack()) return;
  _history.pop_back();
  Fetch();
}

const String& WebView::Url() const {
  static const String none;
  return _history.empty() ? none : _history.back();
}

void WebView::Fetch() {
  _loading.Stop();
  _progress = 0;
  _loading = StartTask(Show(Url()));
}

Task WebView::Show(String url) {
  co_await NextFrame();  // the caller may still add headers
  auto request = HttpRequest::Get(url);
  for (auto& [name, value] : _headers) request->SetHeader(name.view(), value);
  request->stallLimit = LongestSilenceSeconds;
  co_await request;
  html = request->answer;
  _progress = 100;
  _page->Show(ReadPage(html.view()), url);
  _shownUrl = url;
  bool isRefused = request->failure == HttpFailure::STATUS;
  if (request->HasFailed() && !isRefused) {
    if (onError) onError(request->errorText);
    co_return;
  }
  if (isRefused && onHttpError) onHttpError(ToText(request->status));
  if (onLoaded) onLoaded(url);
}

}  // namespace velden
