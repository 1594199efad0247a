// Whole files by plain GET. They are given up when none of them has moved for a while.
#include "engine/platform/platform.h"
#include "engine/web/http_request.h"
#include "net/network_error.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

// Listed by its URL while it is on its way.
class ListedRequest {
 public:
  explicit ListedRequest(const Ref<HttpRequest>& request) : _url(request->url) {
    auto& list = WebRequestManager::state->GetRequestingList;
    _isListed = !list.ContainsKey(_url);
    if (_isListed) list[_url] = request;
  }
  ListedRequest(const ListedRequest&) = delete;
  ~ListedRequest() {
    if (_isListed) WebRequestManager::state->GetRequestingList.Remove(_url);
  }

 private:
  String _url;
  bool _isListed;
};

}  // namespace

Task WebRequestManager::Request(String url, Action<const String&> FinishedCallback, bool isOpenErrorPop,
                                Action<std::int64_t> ErrorCallback) {
  return RequestBytes(
      url, [FinishedCallback](const std::string& bytes) { FinishedCallback(bytes); }, isOpenErrorPop, ErrorCallback);
}

Task WebRequestManager::RequestBytes(String url, Action<const std::string&> FinishedCallback, bool isOpenErrorPop,
                                     Action<std::int64_t> ErrorCallback) {
  for (;; ErrorCallback = nullptr) {
    state->IsDownloadError = false;
    co_await RequestExecute(url, FinishedCallback, isOpenErrorPop, ErrorCallback);
    if (!state->IsDownloadError || !isOpenErrorPop) co_return;
    if (state->PopupSelect != ERROR_POP_SELECT::POP_SELECT_RETRY) co_return co_await ErrorProcessOther();
  }
}

Task WebRequestManager::RequestExecute(String url, Action<const std::string&> FinishedCallback, bool isOpenErrorPop,
                                       Action<std::int64_t> ErrorCallback) {
  auto request = HttpRequest::Get(url);
  request->SetHeader("OS", Platform::Current().device.system);
  bool isError = true;
  {
    ListedRequest listed(request);
    co_await WaitWebRequestCoroutine(request, [&isError](bool isFailed) { isError = isFailed; });
  }
  if (!isError) co_return FinishedCallback(request->answer);

  std::int32_t status = request->status;
  Log::Debug(Format("url:{0} mes: {1} code:{2}", url, request->errorText, status));
  request = nullptr;
  if (isOpenErrorPop) {
    state->IsDownloadError = true;
    ShowErrorPopup(nullptr, NetworkError::NoConnection(status));
    co_await WaitForClosePopup();
  }
  if (ErrorCallback) ErrorCallback(status);
}

Task WebRequestManager::WaitWebRequestCoroutine(Ref<HttpRequest> request, Action<bool> callback) {
  auto& shared = *state;
  std::size_t received = 0;
  bool isTimeOut = false;
  shared._noProgressTimer = 0;
  request->Send();
  while (!request->IsDone() && !isTimeOut) {
    World& world = World::Current();
    if (request->ReceivedBytes() != received) {
      received = request->ReceivedBytes();
      shared._noProgressTimer = 0;
    } else if (shared._frameCount != world.frame) {  // once for all of them
      shared._frameCount = world.frame;
      shared._noProgressTimer += world.unscaledDeltaTime;
    }
    isTimeOut = shared._noProgressTimer >= shared._timeOutTerm;
    if (!isTimeOut) co_await NextFrame();
  }
  bool isError = isTimeOut || request->HasFailed();
  if (isError) {
    shared._timeOutTerm += 10;
    shared._noProgressTimer = 0;
  }
  if (callback) callback(isError);
}

}  // namespace velden
