#include "sandbox/http_server.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <unistd.h>

#include <chrono>

#include "sandbox/testing/sandbox_test.h"

namespace velden {
namespace {

// The sandbox as others reach it, from outside its process.
class FrontTest : public SandboxTest {
 protected:
  FrontTest() {
    ServeByHttp(_http, server.game, [] {});
    port = _http.bind_to_any_port("127.0.0.1");
    _serving = std::thread([this] { _http.listen_after_bind(); });
    while (!_http.is_running()) std::this_thread::yield();
  }
  ~FrontTest() {
    Disconnect();
    _http.stop();
    _serving.join();
    stage.world.MoveToThisThread();
  }

  // A connection of its own, which stays open.
  int Connect() {
    int connection = _connections.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<std::uint16_t>(port))};
    inet_pton(AF_INET, "127.0.0.1", &address.sin_addr);
    return connect(connection, reinterpret_cast<sockaddr*>(&address), sizeof address) ? -1 : connection;
  }
  void Disconnect() {
    for (int connection : _connections) close(connection);
    _connections.clear();
  }
  // Gives the answer's status.
  static int Ask(int connection, const std::string& firstLine, const std::string& body = "Content-Length: 0") {
    std::string call = firstLine + " HTTP/1.1\r\nHost: 127.0.0.1:80\r\n" + body + "\r\n\r\n";
    char answer[64] = {};
    if (write(connection, call.data(), call.size()) < 0 || read(connection, answer, sizeof answer - 1) < 12) return 0;
    return std::atoi(answer + std::string_view("HTTP/1.1 ").size());
  }

  int port = 0;

 private:
  httplib::Server _http;
  std::thread _serving;
  std::vector<int> _connections;
};

TEST_F(FrontTest, AnswersAtOnceOnAsManyConnectionsAsAStartOpens) {
  constexpr int Calls = 24, Starts = 5;
  auto begun = std::chrono::steady_clock::now();
  for (int start = 0; start < Starts; ++start) {
    std::vector<int> connections;
    for (int i = 0; i < Calls; ++i) connections.push_back(Connect());
    for (int connection : connections)
      ASSERT_EQ(Ask(connection, "GET /DLData/Production/30/Endpoint_0_android.json"), 200);
    Disconnect();
  }
  EXPECT_LT(std::chrono::steady_clock::now() - begun, std::chrono::seconds(3));
}

TEST_F(FrontTest, LogsWithoutWaitingForAFrame) {
  for (const char* page : {"first", "second"}) {  // each on a thread of its own
    EXPECT_EQ(Ask(Connect(), Format("GET /web/{0}", page).str()), 404);
    stage.ExpectLog(LogKind::WARNING, Format("there is no web/{0}", page).str());
  }
}

TEST_F(FrontTest, OtherPeopleOfThisMachineOnlyReadWhatIsPublic) {
  server.game.key = "/key";
  const std::string file = "/DLData/Production/30/Endpoint_0_android.json", registration = "/api/user/register";
  String id = player.id;
  EXPECT_EQ(Ask(Connect(), "GET " + file), 403);
  EXPECT_EQ(Ask(Connect(), "POST " + registration), 403);
  for (const char* call : {"POST /api/user/register", "PUT /web/help/index.html"})
    EXPECT_EQ(Ask(Connect(), call, "Transfer-Encoding: chunked"), 403) << "without waiting for its body";
  EXPECT_EQ(Ask(Connect(), "GET /web/help/index.html"), 200);
  EXPECT_EQ(player.id, id);
  EXPECT_EQ(Ask(Connect(), "GET /key" + file), 200);
  EXPECT_EQ(Ask(Connect(), "POST /key" + registration), 200);
  EXPECT_NE(player.id, id);
}

TEST_F(FrontTest, SharesItsPortWithNobody) {
  httplib::Server second;
  ServeByHttp(second, server.game, [] {});
  EXPECT_FALSE(second.bind_to_port("127.0.0.1", port));
}

}  // namespace
}  // namespace velden
