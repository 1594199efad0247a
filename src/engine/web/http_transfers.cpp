#include "engine/web/http_transfers.h"

#include <curl/curl.h>
#include <sys/eventfd.h>

#include <chrono>
#include <csignal>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"

namespace velden {

namespace {
constinit Global<HttpTransfers> httpTransfers;

int ArrivalBell() {
  static const int bell = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
  return bell;
}
}  // namespace

bool WaitForArrivals(double seconds) { return httpTransfers->WaitForArrivals(seconds); }
void RestBetweenFrames(double seconds) { httpTransfers->RestBetweenFrames(seconds); }
void DoubtConnections() { httpTransfers->DoubtConnections(); }
void AnnounceArrival() {
  if (World::Current().IsMainThread())
    httpTransfers->NoteArrival();
  else
    eventfd_write(ArrivalBell(), 1);
}

HttpTransfers& HttpTransfers::Current() { return *httpTransfers; }

HttpTransfers::HttpTransfers() : _multi(curl_multi_init()) {
  std::signal(SIGPIPE, SIG_IGN);  // if a server hangs up during sending, that is an error, and mustn't end the app
  World::Current().atInput.push_back([this] { HandOver(); });
  World::Current().atEnd.push_back([this] {  // starts all of this frame's requests together, which is faster
    if (std::exchange(_hasNewRequests, false)) Advance();
  });
  eventfd_t rings;
  eventfd_read(ArrivalBell(), &rings);  // clears what was meant for an earlier world
}

HttpTransfers::~HttpTransfers() {
  for (HttpRequest* request : std::vector(_requests)) {
    request->queue = nullptr;  // so that no waiting request starts
    End(*request);
    request->_state = HttpRequest::State::DONE;
    request->Fail(HttpFailure::NO_CONNECTION, "the app ended");
  }
  for (void* handle : _spareHandles) curl_easy_cleanup(handle);
  curl_multi_cleanup(_multi);
}

void HttpTransfers::Begin(HttpRequest& request) {
  void* handle = _spareHandles.empty() ? curl_easy_init() : _spareHandles.back();
  if (!_spareHandles.empty()) _spareHandles.pop_back();
  request._transfers = this;
  request.Prepare(handle);
  _requests.push_back(&request);
  curl_multi_add_handle(_multi, handle);
  _hasNewRequests = true;
}

void HttpTransfers::End(HttpRequest& request) {
  if (!request.status && !request._received) DoubtConnections();
  std::erase(_requests, &request);
  request._transfers = nullptr;
  curl_multi_remove_handle(_multi, request._handle);
  curl_easy_reset(request._handle);
  _spareHandles.push_back(std::exchange(request._handle, nullptr));
  curl_slist_free_all(static_cast<curl_slist*>(std::exchange(request._headerLines, nullptr)));
}

long HttpTransfers::LongestIdle() const {
  constexpr std::chrono::seconds Usual(118);
  auto sinceDoubt = std::chrono::steady_clock::now() - _doubtedAt;
  return static_cast<long>(std::min(std::chrono::duration_cast<std::chrono::seconds>(sinceDoubt), Usual).count());
}

void HttpTransfers::Advance() {
  int running = 0;
  curl_multi_perform(_multi, &running);
  while (CURLMsg* message = curl_multi_info_read(_multi, &running)) {
    HttpRequest* request = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
    request->Arrive(message->data.result);
    _hasArrivals = true;
  }
}

void HttpTransfers::HandOver() {
  using State = HttpRequest::State;
  if (!_requests.empty()) Advance();
  _hasArrivals = false;
  double now = World::Current().unscaledTime;
  for (HttpRequest* request : std::vector(_requests)) {
    if (request->_state == State::UNDER_WAY) {
      request->NoteProgress(now);
      if (request->IsLate(now)) request->Arrive(CURLE_OPERATION_TIMEDOUT);
    }
    if (request->_state == State::SAVING && request->_saving.IsOver()) {
      if (!request->_saving.await_resume()) request->Fail(HttpFailure::FILE, "the file can't be written");
    } else if (request->_state != State::ARRIVED) {
      continue;
    }
    request->_state = State::DONE;
    End(*request);
  }
}

// Whole milliseconds, because curl counts in those.
static int MillisecondsUntil(std::chrono::steady_clock::time_point end) {
  return static_cast<int>(
      std::chrono::duration_cast<std::chrono::milliseconds>(end - std::chrono::steady_clock::now()).count());
}
static std::chrono::steady_clock::time_point TimeAfter(double seconds) {
  return std::chrono::steady_clock::now() +
         std::chrono::duration_cast<std::chrono::steady_clock::duration>(std::chrono::duration<double>(seconds));
}

void HttpTransfers::RestBetweenFrames(double seconds) {
  for (auto end = TimeAfter(seconds); int milliseconds = std::max(MillisecondsUntil(end), 0); Advance())
    curl_multi_poll(_multi, nullptr, 0, milliseconds, nullptr);
}

bool HttpTransfers::WaitForArrivals(double seconds) {
  for (auto end = TimeAfter(seconds); !_hasArrivals;) {
    int milliseconds = MillisecondsUntil(end);
    if (milliseconds <= 0) return false;
    curl_waitfd bell{ArrivalBell(), CURL_WAIT_POLLIN, 0};
    curl_multi_poll(_multi, &bell, 1, milliseconds, nullptr);
    eventfd_t rings;
    if (bell.revents && !eventfd_read(ArrivalBell(), &rings)) return true;
    Advance();
  }
  return true;
}

}  // namespace velden
