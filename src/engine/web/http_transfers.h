// The requests that are running. The main thread drives them itself, in the input stage and between two frames. With a
// thread of their own, each request would need two thread switches. With those, a call to a server on the same machine
// takes half as long again.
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

  // Called after a request without an answer, or when the machine has slept. Other connections that were idle at that
  // time may be dead too, and aren't used any more.
  void DoubtConnections() { _doubtedAt = std::chrono::steady_clock::now(); }
  long LongestIdle() const;  // how many seconds a connection may have been idle and still be used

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
