#include "engine/platform/web_view.h"

#include "engine/platform/platform.h"
#include "engine/web/http_request.h"

namespace velden {

void WebView::AddHeader(const String& name, const String& value) { _headers.emplace_back(name, value); }

void WebView::Load(const String& url) {
  _history.push_back(url);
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
  co_await NextFrame();  // headers may still follow
  auto request = HttpRequest::Get(url);
  for (auto& [name, value] : _headers) request->SetHeader(name.view(), value);
  co_await request;
  text = request->answer;
  _progress = 100;
  bool isRefused = request->failure == HttpFailure::STATUS;
  if (request->HasFailed() && !isRefused) {
    if (onError) onError(request->errorText);
    co_return;
  }
  if (isRefused && onHttpError) onHttpError(ToText(request->status));
  if (onLoaded) onLoaded(url);
}

}  // namespace velden
