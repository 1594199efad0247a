// Asynchronous HTTP requests. Results are delivered at a frame's input stage.
#pragma once
#include <deque>
#include <string>
#include <utility>
#include <vector>

#include "engine/platform/worker.h"
#include "engine/values/string.h"

namespace velden {

class HttpRequest;
class HttpTransfers;

// Lets so many of its requests travel at once. The next one begins as soon as another has arrived, also between frames.
struct HttpQueue {
  explicit HttpQueue(int places) : freePlaces(places) {}
  int freePlaces;
  std::deque<HttpRequest*> waiting;
};

enum class HttpFailure : std::uint8_t {
  NONE,
  NO_CONNECTION,  // no server, or an untrusted certificate
  TIMEOUT,
  BROKEN,  // the connection ended before the answer was whole
  STATUS,  // the server refused: 300 and above
  FILE,    // the answer is here, but `saveTo` could not be written
};

//   auto request = HttpRequest::Post(url, Encode(record));
//   request->SetHeader("Content-Type", "application/x-msgpack");
//   co_await request;
//   if (!request->HasFailed()) Read(request->answer);
//
// It is broken off when its last holder lets go: a task that is cut off takes its request with it. A POST is never sent
// a second time by itself. Certificates are checked; without TLS it speaks only to this machine.
class HttpRequest {
 public:
  static Ref<HttpRequest> Get(const String& url) { return New<HttpRequest>(url); }
  static Ref<HttpRequest> Post(const String& url, std::string body);
  explicit HttpRequest(const String& url) : url(url) {}
  HttpRequest(const HttpRequest&) = delete;
  ~HttpRequest();

  void SetHeader(std::string_view name, const String& value);  // sent in this order, empty ones too
  String saveTo;                     // a file that takes the answer's place, replaced whole or not at all
  float timeLimit = 0;               // seconds of unscaled time for all of it; 0: none
  float stallLimit = 0;              // seconds without a byte in either direction
  int lostAfter = 20;                // seconds of real time in which nobody confirms to have received what was sent
  std::size_t mostBytes = 64 << 20;  // a longer answer is broken off
  Ref<HttpQueue> queue;              // null: it begins at once
  void Send();

  bool IsDone() const { return _state == State::DONE; }
  std::size_t SentBytes() const {
    return _sent;
  }  // of the body; this and the next grow while the request is on its way
  std::size_t ReceivedBytes() const { return _received; }
  std::size_t ExpectedBytes() const { return _expected; }  // 0: the server did not say

  // Once it is done.
  bool HasFailed() const { return failure != HttpFailure::NONE; }
  HttpFailure failure = HttpFailure::NONE;
  std::int32_t status = 0;                     // 0: no answer
  std::string answer;                          // of a refusal too, and what there is of a broken one
  String errorText;                            // of the connection; null when it held
  String Header(std::string_view name) const;  // null: not there

  const String url;

 private:
  friend class HttpTransfers;
  enum class State : std::uint8_t { NEW, UNDER_WAY, ARRIVED, SAVING, DONE };
  void Prepare(void* handle);
  void Arrive(int curlCode);
  void NoteProgress(double now);
  bool IsLate(double now) const;
  void Fail(HttpFailure why, const String& text);
  void LeaveQueue();
  static std::size_t TakeHeader(char* data, std::size_t one, std::size_t size, HttpRequest* request);
  static std::size_t TakeBody(char* data, std::size_t one, std::size_t size, HttpRequest* request);
  static int AllowOnce(HttpRequest* request, char*, char*, int, int);
  static int TakeSocket(HttpRequest* request, int socket, int);
  void CountSentBytes();

  std::string _body;
  bool _isPost = false, _wasSent = false, _hasPlace = false;  // of its queue
  std::vector<std::pair<String, String>> _answerHeaders;
  State _state = State::NEW;
  std::size_t _sent = 0, _received = 0, _expected = 0;
  std::size_t _moved = 0;  // bytes in both directions when last looked at
  double _sentAt = 0, _movedAt = 0;
  WorkResult<bool> _saving;

  HttpTransfers* _transfers = nullptr;  // while it is on its way
  void* _handle = nullptr;              // libcurl's, with what it reads until the end
  void* _headerLines = nullptr;         // libcurl's too
  char _errorBuffer[256];
};

class [[nodiscard]] HttpDone : public WaitCondition {
 public:
  explicit HttpDone(Ref<HttpRequest> request) : _request(std::move(request)) { _request->Send(); }
  bool IsOver() override { return _request->IsDone(); }

 private:
  Ref<HttpRequest> _request;
};
inline HttpDone operator co_await(Ref<HttpRequest> request) { return HttpDone(std::move(request)); }

}  // namespace velden
