// The requests on their way. The main thread drives them itself, at the input stage and between two frames: a thread of
// their own would cost each request two changes of thread, half as much again as the whole of a call on this machine.
#pragma once
#include <chrono>
#include <vector>

#include "engine/web/http_request.h"

namespace velden {

class HttpTransfers {
 public:
  static HttpTransfers& Current();
  HttpTransfers();
  ~HttpTransfers();

  void Begin(HttpRequest& request);
  void End(HttpRequest& request);
  bool WaitForArrivals(double seconds);
  void RestBetweenFrames(double seconds);
  void NoteArrival() { _hasArrivals = true; }

  // A call had no answer, or the machine has slept: other connections that were idle then may be dead too, and are used
  // no more.
  void DoubtConnections() { _doubtedAt = std::chrono::steady_clock::now(); }
  long LongestIdle() const;  // seconds, of a connection that may be used

 private:
  void Advance();
  void HandOver();

  void* _multi;
  std::vector<void*> _spareHandles;
  std::vector<HttpRequest*> _requests;
  bool _hasArrivals = false, _hasNewRequests = false;
  std::chrono::steady_clock::time_point _doubtedAt = std::chrono::steady_clock::now();
};

}  // namespace velden
