#include <dlfcn.h>
#include <gmock/gmock.h>
#include <netdb.h>
#include <netinet/in.h>
#include <openssl/ssl.h>
#include <stdlib.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <semaphore>

#include "engine/objects/world.h"
#include "engine/testing/fake_server.h"
#include "engine/testing/temporary_folder.h"
#include "engine/web/arrivals.h"
#include "engine/web/http_request.h"

namespace {
std::binary_semaphore lookupBegins{0}, lookupMayEnd{0}, lookupEnds{0};
bool hasLookupTimedOut = false;
}  // namespace

// Replaces the system's own function, which without a network takes long to find out that a host doesn't exist.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
  static auto* real = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  if (!name || std::string_view(name) != "silent.invalid") return real(name, service, hints, found);
  lookupBegins.release();
  hasLookupTimedOut = !lookupMayEnd.try_acquire_for(std::chrono::seconds(10));
  lookupEnds.release();
  return EAI_AGAIN;
}

namespace velden {
namespace {

using testing::HasSubstr;

class HttpTest : public testing::Test {
 protected:
  // False: it was still running after many frames. On a busy machine, bytes take a while from socket to socket.
  bool Await(const Ref<HttpRequest>& request, float seconds = 0.001f) {
    request->Send();
    for (int i = 0; i < 2000 && !request->IsDone(); ++i) {
      if (i > 100) usleep(1000);
      world.Frame(seconds);
      Worker::WaitForAll();
    }
    return request->IsDone();
  }
  World world;
  FakeServer server;
};

TEST_F(HttpTest, PostCarriesHeadersInOrderAndBytesAsTheyAre) {
  std::string body("\x92\0\xff\n", 4);
  server.On("user/login", [&](const FakeCall& call) {
    EXPECT_EQ(call.method, "POST");
    EXPECT_EQ(call.body, body);
    EXPECT_EQ(call.Header("IDFA"), "");
    EXPECT_EQ(call.Header("Transfer-Encoding"), "(none)");
    EXPECT_EQ(call.Header("Injected"), "(none)");
    std::vector<std::string> names;
    for (auto& [name, value] : call.headers) names.push_back(name);
    EXPECT_THAT(names, testing::IsSupersetOf({"Content-Type", "Signature", "IDFA", "Authorization"}));
    EXPECT_LT(std::ranges::find(names, "Signature"), std::ranges::find(names, "IDFA"));
    return FakeAnswer{.body = std::string("\0\x01", 2), .headers = {{"Next-Request-Signature", " abc "}}};
  });
  auto request = HttpRequest::Post(server.Url("user/login"), body);
  request->SetHeader("Content-Type", "application/x-msgpack");
  request->SetHeader("Signature", "123");
  request->SetHeader("IDFA", "");
  request->SetHeader("Authorization", "token\r\nInjected: yes");
  ASSERT_TRUE(Await(request));
  EXPECT_EQ(request->failure, HttpFailure::NONE);
  EXPECT_EQ(request->answer, std::string("\0\x01", 2));
  EXPECT_EQ(request->Header("next-request-signature"), "abc");
  EXPECT_TRUE(request->Header("Timestamp").IsNull());
  EXPECT_EQ(request->SentBytes(), 4u);
}

TEST_F(HttpTest, EachFailureHasItsKind) {
  std::string page(1000, 'x');
  struct {
    FakeAnswer answer;
    HttpFailure failure;
    int status;
    std::size_t received;
  } cases[] = {
      {{.status = 200, .body = page}, HttpFailure::NONE, 200, 1000},
      {{.status = 200, .body = page, .statedLength = 400}, HttpFailure::NONE, 200, 400},
      {{.status = 504, .body = "{}"}, HttpFailure::STATUS, 504, 2},
      {{.status = 404}, HttpFailure::STATUS, 404, 0},
      {{.fault = FakeAnswer::DROPPED}, HttpFailure::BROKEN, 0, 0},
      {{.body = page, .fault = FakeAnswer::CUT_SHORT}, HttpFailure::BROKEN, 200, 500},
      {{.fault = FakeAnswer::SILENT}, HttpFailure::TIMEOUT, 0, 0},
      {{.body = page, .statedLength = 1001}, HttpFailure::TIMEOUT, 200, 1000},
  };
  for (auto& c : cases) {
    server.On("page", c.answer);
    for (bool isPost : {false, true}) {
      SCOPED_TRACE(testing::Message() << c.answer.status << " fault " << c.answer.fault << " post " << isPost);
      auto request = isPost ? HttpRequest::Post(server.Url("page"), "body") : HttpRequest::Get(server.Url("page"));
      request->stallLimit = 10;
      ASSERT_TRUE(Await(request, 0.1f));
      EXPECT_EQ(request->failure, c.failure) << request->errorText.view();
      EXPECT_EQ(request->status, c.status);
      EXPECT_EQ(request->answer.size(), c.received);
    }
  }
  std::string url = server.Url("page");
  server.Refuse();
  for (const std::string& nobody : {url, std::string("http://example.invalid/"), std::string("file:///etc/passwd"),
                                    std::string("http://127.evil.invalid/"), std::string("no url"), std::string()}) {
    SCOPED_TRACE(nobody);
    auto request = HttpRequest::Get(nobody);
    ASSERT_TRUE(Await(request));
    EXPECT_EQ(request->failure, HttpFailure::NO_CONNECTION);
    EXPECT_FALSE(request->errorText.IsNullOrEmpty());
  }
}

// The server receives the second call on a kept connection, and hangs up. Nobody knows whether it has acted on it.
TEST_F(HttpTest, NoPostIsSentTwiceWhenAKeptConnectionDrops) {
  for (const char* body : {"a body", ""}) {
    server.On("act", {.body = "done"});
    ASSERT_TRUE(Await(HttpRequest::Post(server.Url("act"), "first")));
    server.HangUp();  // this time it is noticed early enough
    auto second = HttpRequest::Post(server.Url("act"), "second");
    ASSERT_TRUE(Await(second));
    EXPECT_EQ(second->answer, "done");

    server.On("act", {.fault = FakeAnswer::DROPPED});
    server.calls.clear();
    auto request = HttpRequest::Post(server.Url("act"), body);
    ASSERT_TRUE(Await(request));
    EXPECT_EQ(request->failure, HttpFailure::BROKEN);
    EXPECT_EQ(server.calls.size(), 1u);
  }
}

TEST_F(HttpTest, SeveralRunSideBySideAndKeepTheirConnections) {
  server.On("slow", {.fault = FakeAnswer::SILENT});
  server.On("big", {.body = std::string(400'000, 'b')});
  auto slow = HttpRequest::Get(server.Url("slow"));
  slow->Send();
  std::vector<Ref<HttpRequest>> requests;
  for (int i = 0; i < 8; ++i) requests.push_back(HttpRequest::Get(server.Url("big")));
  for (auto& request : requests) request->Send();
  for (auto& request : requests) {
    ASSERT_TRUE(Await(request));
    EXPECT_EQ(request->answer.size(), 400'000u);
    EXPECT_EQ(request->ExpectedBytes(), 400'000u);
  }
  EXPECT_FALSE(slow->IsDone());
  EXPECT_EQ(server.connectionCount, 9);
  for (int i = 0; i < 5; ++i) ASSERT_TRUE(Await(HttpRequest::Post(server.Url("big"), "x")));
  EXPECT_EQ(server.connectionCount, 9);

  auto upload = HttpRequest::Post(server.Url("big"), std::string(3'000'000, 'u'));
  ASSERT_TRUE(Await(upload));
  EXPECT_EQ(server.calls.back().body.size(), 3'000'000u);
  EXPECT_EQ(upload->SentBytes(), 3'000'000u);
}

struct Caller : Component {
  Task Ask(String url) {
    auto request = HttpRequest::Get(url);
    co_await request;
    answer = request->answer;
  }
  std::string answer;
};

TEST_F(HttpTest, ATaskWaitsForItAndTakesItAlongWhenCutOff) {
  server.On("hello", {.body = "hello"});
  server.On("slow", {.fault = FakeAnswer::SILENT});
  auto* caller = world.Create<Caller>("caller");
  StartedTask asking = caller->StartTask(caller->Ask(server.Url("hello")));
  for (int i = 0; i < 50 && !asking.IsOver(); ++i) world.Frame(0.01);
  EXPECT_EQ(caller->answer, "hello");

  caller->StartTask(caller->Ask(server.Url("slow")));
  for (int i = 0; i < 5; ++i) world.Frame(0.01);
  EXPECT_EQ(server.OpenConnections(), 1);
  caller->gameObject().Destroy();
  for (int i = 0; i < 5; ++i) world.Frame(0.01);
  EXPECT_EQ(server.OpenConnections(), 0);
}

TEST_F(HttpTest, WhoDropsItDoesNotWaitUntilItsHostIsFound) {
  auto request = HttpRequest::Get("https://silent.invalid/news");
  request->Send();
  world.Frame(0.001);
  lookupBegins.acquire();
  request = nullptr;
  lookupMayEnd.release();
  lookupEnds.acquire();
  EXPECT_FALSE(hasLookupTimedOut);
}

TEST_F(HttpTest, TimeLimitsCountUnscaledFrameTime) {
  server.On("slow", {.fault = FakeAnswer::SILENT});
  world.timeScale = 0;
  auto whole = HttpRequest::Get(server.Url("slow")), forever = HttpRequest::Get(server.Url("slow"));
  whole->timeLimit = 60;
  forever->Send();
  whole->Send();
  world.Frame(59);
  EXPECT_FALSE(whole->IsDone());
  world.Frame(1);
  EXPECT_EQ(whole->failure, HttpFailure::TIMEOUT);
  EXPECT_FALSE(forever->IsDone());
}

// After a change of network, kept connections lead nowhere, and a call on one would only end with its time limit.
TEST_F(HttpTest, AfterACallWithoutAnAnswerTheNextHasANewConnection) {
  server.On("hello", {.body = "hello"});
  auto first = HttpRequest::Get(server.Url("hello")), second = HttpRequest::Get(server.Url("hello"));
  first->Send();
  ASSERT_TRUE(Await(second));
  ASSERT_EQ(server.connectionCount, 2);
  usleep(1'100'000);  // connections used within the last second are trusted

  server.On("hello", {.fault = FakeAnswer::SILENT});
  auto lost = HttpRequest::Get(server.Url("hello"));
  lost->timeLimit = 5;
  lost->Send();
  world.Frame(5);
  world.Frame(0.01);
  EXPECT_EQ(lost->failure, HttpFailure::TIMEOUT);
  server.On("hello", {.body = "hello"});
  EXPECT_TRUE(Await(HttpRequest::Get(server.Url("hello"))));
  EXPECT_EQ(server.connectionCount, 3);
}

TEST_F(HttpTest, AWayThatIsGoneIsNoticedAndASlowAnswerIsAwaited) {
  auto ask = [&](const char* path) {
    auto request = HttpRequest::Post(server.Url(path), "body");
    request->lostAfter = 1;
    request->Send();
    return request;
  };
  auto secondsUntilDone = [&](const Ref<HttpRequest>& request) {
    auto begin = std::chrono::steady_clock::now();
    auto passed = [&] { return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count(); };
    while (!request->IsDone() && passed() < 5) {
      WaitForArrivals(0.01);
      world.Frame(0.001);
    }
    return passed();
  };
  server.On("hello", {.body = "hello"});
  server.On("slow", {.body = "slow", .delay = 0.15});
  EXPECT_LT(secondsUntilDone(ask("hello")), 1);
  auto slow = ask("slow");
  EXPECT_GT(secondsUntilDone(slow), 1.2);
  EXPECT_EQ(slow->answer, "slow");

  if (!server.Vanish()) GTEST_SKIP() << "only the administrator can drop here what arrives";
  auto kept = ask("hello");
  EXPECT_LT(secondsUntilDone(kept), 4);
  EXPECT_EQ(kept->failure, HttpFailure::TIMEOUT) << kept->errorText.view();
  auto fresh = ask("hello");
  EXPECT_LT(secondsUntilDone(fresh), 4);
  EXPECT_EQ(fresh->failure, HttpFailure::TIMEOUT) << fresh->errorText.view();
}

TEST_F(HttpTest, OfAQueueOnlySoManyTravelAtOnceAndEachEndLetsTheNextGo) {
  server.On("file", {.body = "x"});
  server.On("slow", {.fault = FakeAnswer::SILENT});
  auto queue = New<HttpQueue>(2);
  std::vector<Ref<HttpRequest>> requests;
  for (const char* path : {"slow", "slow", "file", "file", "file"}) {
    requests.push_back(HttpRequest::Get(server.Url(path)));
    requests.back()->queue = queue;
    requests.back()->Send();
  }
  for (int i = 0; i < 5; ++i) world.Frame(0.01);
  EXPECT_EQ(server.calls.size(), 2u);
  requests.erase(requests.begin());      // given up under way ...
  requests.erase(requests.begin() + 1);  // ... and while it waited
  EXPECT_TRUE(Await(requests.back()));
  EXPECT_EQ(server.calls.size(), 4u);
  requests.clear();
  EXPECT_EQ(queue->freePlaces, 2);
}

TEST_F(HttpTest, AnAnswerWithoutAnEndIsBrokenOff) {
  server.On("long", {.body = std::string(100'000, 'x')});
  auto request = HttpRequest::Get(server.Url("long"));
  request->mostBytes = 50'000;
  EXPECT_TRUE(Await(request));
  EXPECT_EQ(request->failure, HttpFailure::BROKEN);
  EXPECT_LE(request->answer.size(), 50'000u);
}

TEST_F(HttpTest, AnAnswerReplacesAFileWholeOrNotAtAll) {
  TemporaryFolder folder;
  std::string path = folder.path / "movie";
  auto content = [&] {
    std::ifstream file(path, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
  };
  std::string movie(100'000, 'm');
  struct {
    FakeAnswer answer;
    std::string path;
    HttpFailure failure;
  } cases[] = {
      {{.body = movie}, path, HttpFailure::NONE},
      {{.body = "half", .fault = FakeAnswer::CUT_SHORT}, path, HttpFailure::BROKEN},
      {{.status = 404, .body = "sorry"}, path, HttpFailure::STATUS},
      {{.body = "new"}, path + "/no folder", HttpFailure::FILE},
  };
  for (auto& c : cases) {
    server.On("movie", c.answer);
    auto request = HttpRequest::Get(server.Url("movie"));
    request->saveTo = c.path;
    ASSERT_TRUE(Await(request));
    EXPECT_EQ(request->failure, c.failure);
    EXPECT_EQ(content(), movie);
  }
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.path), {}), 1);
}

TEST_F(HttpTest, WhoRunsTheFramesIsWokenByWhatArrives) {
  EXPECT_FALSE(WaitForArrivals(0.002));
  Worker::Run([] { return 1; }, [](int) {});
  EXPECT_TRUE(WaitForArrivals(10));

  FakeServer later;  // works after the requests in each frame, so that its answers come between two
  later.On("hello", {.body = "hello"});
  auto request = HttpRequest::Get(later.Url("hello"));
  request->Send();
  for (int i = 0; i < 50 && !WaitForArrivals(0.002); ++i) world.Frame(0.001);
  EXPECT_FALSE(request->IsDone());
  world.Frame(0.001);
  EXPECT_EQ(request->answer, "hello");

  auto dropped = HttpRequest::Get(later.Url("hello"));
  dropped->Send();
  for (int i = 0; i < 50 && !WaitForArrivals(0.002); ++i) world.Frame(0.001);
  dropped = nullptr;
  world.Frame(0.001);
  EXPECT_FALSE(WaitForArrivals(0.002));
}

// Waits for one caller and shows it a certificate that nobody vouches for.
class UntrustedServer {
 public:
  UntrustedServer() : _door(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(_door, reinterpret_cast<sockaddr*>(&address), size);
    listen(_door, 1);
    getsockname(_door, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
    _thread = std::thread([this] { Serve(); });
  }
  ~UntrustedServer() {
    _thread.join();
    close(_door);
  }
  int port;
  std::atomic<bool> wasTrusted = false;

 private:
  void Serve() {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
    X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
    X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_sign(certificate, key, EVP_sha256());
    SSL_CTX* context = SSL_CTX_new(TLS_server_method());
    SSL_CTX_use_certificate(context, certificate);
    SSL_CTX_use_PrivateKey(context, key);
    SSL* talk = SSL_new(context);
    int caller = accept(_door, nullptr, nullptr);
    SSL_set_fd(talk, caller);
    char byte;
    wasTrusted = SSL_accept(talk) == 1 && SSL_read(talk, &byte, 1) == 1;
    SSL_free(talk);
    SSL_CTX_free(context);
    X509_free(certificate);
    EVP_PKEY_free(key);
    close(caller);
  }
  int _door;
  std::thread _thread;
};

TEST(HttpWorldTest, NothingIsSaidToAServerThatNobodyVouchesFor) {
  UntrustedServer server;
  World world;
  auto request = HttpRequest::Post(Format("https://localhost:{0}/user/login", server.port), "password");
  request->Send();
  while (!request->IsDone()) {
    WaitForArrivals(0.05);
    world.Frame(0.05);
  }
  EXPECT_EQ(request->failure, HttpFailure::NO_CONNECTION);
  EXPECT_THAT(request->errorText.str(), HasSubstr("certificate"));
  EXPECT_FALSE(server.wasTrusted);
}

TEST(HttpWorldTest, ARequestMayOutliveTheWorld) {
  Ref<HttpRequest> request;
  {
    World world;
    FakeServer server;
    request = HttpRequest::Get(server.Url("slow"));
    request->Send();
  }
  EXPECT_TRUE(request->IsDone());
  EXPECT_TRUE(request->HasFailed());
}

}  // namespace
}  // namespace velden
