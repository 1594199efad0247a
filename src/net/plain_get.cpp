// Fetches whole files by plain GET. Gives up when none of them has made progress for a while.
#include "engine/platform/platform.h"
#include "engine/web/http_request.h"
#include "net/http_status.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

// Shared by all GETs. Once one has been given up, the others may be slower.
struct Patience {
  float seconds = 10;
  float idleSeconds = 0;
  std::int64_t frame = 0;  // when `idleSeconds` last grew
};
constinit Global<Patience> patience;

// For files of a known size.
struct Downloads {
  static constexpr int AtOnce = 8;
  Ref<HttpQueue> queue = New<HttpQueue>(AtOnce);
};
constinit Global<Downloads> downloads;

struct CountedDownload {
  CountedDownload() { ++WebRequestManager::state->runningDownloads; }
  CountedDownload(const CountedDownload&) = delete;
  ~CountedDownload() { --WebRequestManager::state->runningDownloads; }
};

TaskOf<bool> SendAndWait(Ref<HttpRequest> request) {
  constexpr float MostSeconds = 20;
  constexpr std::size_t LeastBytes = 1024;  // fewer in all that time count as none
  CountedDownload mark;
  std::size_t received = 0;
  patience->idleSeconds = 0;
  request->Send();
  for (; !request->IsDone(); co_await NextFrame()) {
    World& world = World::Current();
    if (request->ReceivedBytes() >= received + LeastBytes) {
      received = request->ReceivedBytes();
      patience->idleSeconds = 0;
    } else if (std::exchange(patience->frame, world.frame) != world.frame) {  // once per frame for all of them
      patience->idleSeconds += world.unscaledDeltaTime;
    }
    if (patience->idleSeconds < patience->seconds) continue;
    patience->seconds = MostSeconds;
    patience->idleSeconds = 0;
    co_return false;
  }
  if (request->HasFailed()) co_return false;
  patience->idleSeconds = 0;  // a small file comes in one piece
  co_return true;
}

}  // namespace

TaskOf<FileAnswer> WebRequestManager::FetchFile(String url, std::size_t size) {
  auto request = HttpRequest::Get(url);
  if (size) {
    request->mostBytes = size + 1;  // one byte too many shows that it is a different file
    request->queue = downloads->queue;
  }
  request->SetHeader("OS", Platform::Current().device.system);
  if (co_await SendAndWait(request)) co_return FileAnswer{.hasCome = true, .bytes = std::move(request->answer)};
  bool stoodStill = !request->IsDone() || request->failure == HttpFailure::TIMEOUT;
  std::int32_t status = stoodStill ? HttpStatus::RequestTimeout : request->status;
  Log::Debug(Format("url:{0} mes: {1} code:{2}", url, request->errorText, status));
  co_return FileAnswer{.status = status};
}

}  // namespace velden
