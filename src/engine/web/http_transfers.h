// The requests on their way. The main thread drives them itself, at the input stage and between two frames: a thread of
// their own would cost each request two changes of thread, half as much again as the whole of a call on this machine.
#pragma once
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

 private:
  void Advance();
  void HandOver();

  void* _multi;
  std::vector<void*> _spareHandles;
  std::vector<HttpRequest*> _requests;
  bool _hasArrivals = false, _hasNew = false;
};

}  // namespace velden
