// A server on loopback for tests. It works in the test's own thread, in each frame's input stage. So the test can put
// the answer beside the question and look at everything, and every run is the same.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/objects/ptr.h"
#include "engine/values/callback.h"
#include "engine/values/string.h"

namespace velden {

struct FakeCall {
  std::string method, path, body;  // "POST", "user/login"
  std::vector<std::pair<std::string, std::string>> headers;
  std::string Header(std::string_view name) const;  // "(none)" if there is no such header
};

struct FakeAnswer {
  enum Fault {
    NONE,
    SILENT,     // never answers
    DROPPED,    // hangs up without a word
    CUT_SHORT,  // hangs up after half of the body
    TRICKLING,  // sends a byte in each frame
  };
  int status = 200;
  std::string body = "";
  std::vector<std::pair<std::string, std::string>> headers = {};
  Fault fault = NONE;
  int statedLength = -1;  // a false length for the header; -1: the true one
  double delay = 0;       // seconds until it is sent
};

//   FakeServer server;
//   server.On("user/login", [](const FakeCall& call) { return FakeAnswer{.body = Encode(Answer(call.body))}; });
//   server.On("broken", {.status = 504});
//   ... server.Url("user/login") ...
//   EXPECT_EQ(server.calls.size(), 1);
class FakeServer {
 public:
  FakeServer();
  FakeServer(const FakeServer&) = delete;
  ~FakeServer();
  const Ref<Life>& life() const { return _life; }

  std::string Url(std::string_view path = "") const;  // "http://127.0.0.1:40000/" + path
  void On(std::string path, Func<FakeAnswer, const FakeCall&> answer);
  void On(std::string path, FakeAnswer answer);
  void OnOthers(Func<FakeAnswer, const FakeCall&> answer) { _others = std::move(answer); }
  void HangUp();  // closes every connection, as a server does with idle ones
  void Refuse();  // refuses all further connections
  // Acts like a change of network: nothing sent here arrives, and nobody is told. False: this user may not do so.
  bool Vanish();

  std::vector<FakeCall> calls;  // every call, in order; a path without an answer gets a 404
  int connectionCount = 0;      // opened in all
  int OpenConnections() const { return static_cast<int>(_connections.size()); }

 private:
  struct Connection {
    explicit Connection(int socket) : socket(socket) {}
    ~Connection();
    bool IsBusy() const { return closes || !in.empty() || !out.empty(); }
    const int socket;
    std::string in, out;
    bool isSilent = false, closes = false, trickles = false;
    double answersAt = 0;
  };
  void Work();
  bool Serve(Connection& connection);  // false: the connection is over
  bool TakeCall(Connection& connection);
  void Answer(Connection& connection, const FakeCall& call);

  Ref<Life> _life = New<Life>();
  int _listener = -1, _port = 0;
  std::vector<std::pair<std::string, Func<FakeAnswer, const FakeCall&>>> _answers;
  Func<FakeAnswer, const FakeCall&> _others = [](const FakeCall&) { return FakeAnswer{.status = 404}; };
  std::vector<Ref<Connection>> _connections;
};

}  // namespace velden
