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

// Limits how many of its requests run at once. The next one starts as soon as another has ended, even between frames.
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
  STATUS,  // the server refused, with a status of 300 or above
  FILE,    // the answer is here, but `saveTo` could not be written
};

//   auto request = HttpRequest::Post(url, Encode(record));
//   request->SetHeader("Content-Type", "application/x-msgpack");
//   co_await request;
//   if (!request->HasFailed()) Read(request->answer);
//
// A request is canceled when its last holder lets go, so a task that is cut off takes its request with it. A POST is
// never repeated automatically. Certificates are checked; without TLS it connects only to this machine.
class HttpRequest {
 public:
  static Ref<HttpRequest> Get(const String& url) { return New<HttpRequest>(url); }
  static Ref<HttpRequest> Post(const String& url, std::string body);
  explicit HttpRequest(const String& url) : url(url) {}
  HttpRequest(const HttpRequest&) = delete;
  ~HttpRequest();

  void SetHeader(std::string_view name, const String& value);  // sent in this order, empty ones too
  String saveTo;         // the answer goes into this file instead, which is replaced as a whole or not at all
  float timeLimit = 0;   // for the whole request, in seconds of unscaled time; 0: none
  float stallLimit = 0;  // seconds without a byte in either direction
  int lostAfter = 20;    // how long sent bytes may stay unconfirmed, in seconds of real time
  std::size_t mostBytes = 64 << 20;  // a longer answer is broken off
  Ref<HttpQueue> queue;              // null: it begins at once
  void Send();

  bool IsDone() const { return _state == State::DONE; }
  // Both count only the bodies, and grow while the request is running.
  std::size_t SentBytes() const { return _sent; }
  std::size_t ReceivedBytes() const { return _received; }
  std::size_t ExpectedBytes() const { return _expected; }  // 0: the server did not say

  // Once it is done.
  bool HasFailed() const { return failure != HttpFailure::NONE; }
  HttpFailure failure = HttpFailure::NONE;
  std::int32_t status = 0;                     // 0: no answer
  std::string answer;                          // also after a refusal, and as far as it came if it was broken off
  String errorText;                            // about the connection; null if that held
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
  bool _isPost = false, _wasSent = false, _hasPlace = false;  // in its queue
  std::vector<std::pair<String, String>> _answerHeaders;
  State _state = State::NEW;
  std::size_t _sent = 0, _received = 0, _expected = 0;
  std::size_t _moved = 0;  // bytes in both directions when last looked at
  double _sentAt = 0, _movedAt = 0;
  WorkResult<bool> _saving;

  HttpTransfers* _transfers = nullptr;  // only while it runs
  void* _handle = nullptr;              // libcurl's, which uses the next two members until the request ends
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
