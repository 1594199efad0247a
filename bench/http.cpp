// What a call costs above libcurl itself: the same POST to the same server over kept connections, in turn, once asked
// for and answered in frames. The ratio is our median time over libcurl's.
#include <benchmark/benchmark.h>
#include <curl/curl.h>
#include <httplib.h>

#include <chrono>

#include "bench/median.h"
#include "engine/objects/world.h"
#include "engine/web/arrivals.h"
#include "engine/web/http_request.h"

namespace {

const std::string RequestBody(500, 'q');

class Server {
 public:
  Server() {
    _server.set_tcp_nodelay(true);
    _server.set_keep_alive_max_count(1 << 30);
    _server.Post("/call", [](const httplib::Request&, httplib::Response& answer) {
      answer.set_content(std::string(2000, 'a'), "application/x-msgpack");
    });
    url = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1")) + "/call";
    _thread = std::thread([this] { _server.listen_after_bind(); });
  }
  ~Server() {
    _server.stop();
    _thread.join();
  }
  std::string url;

 private:
  httplib::Server _server;
  std::thread _thread;
};

class BareCall {
 public:
  explicit BareCall(const std::string& url) {
    curl_easy_setopt(_call, CURLOPT_URL, url.c_str());
    curl_easy_setopt(_call, CURLOPT_POSTFIELDS, RequestBody.data());
    curl_easy_setopt(_call, CURLOPT_POSTFIELDSIZE, static_cast<long>(RequestBody.size()));
    curl_easy_setopt(_call, CURLOPT_WRITEDATA, &_answer);
    curl_easy_setopt(
        _call, CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t, std::size_t size, std::string* to) {
          to->append(data, size);
          return size;
        });
  }
  ~BareCall() { curl_easy_cleanup(_call); }
  std::size_t Post() {
    _answer.clear();
    curl_easy_perform(_call);
    return _answer.size();
  }

 private:
  CURL* _call = curl_easy_init();
  std::string _answer;
};

std::size_t PostInFrames(velden::World& world, const std::string& url) {
  auto request = velden::HttpRequest::Post(url, RequestBody);
  request->Send();
  while (!request->IsDone()) {
    velden::WaitForArrivals(1);
    world.Frame(0.001);
  }
  return request->answer.size();
}

void PostInFramesOverCurl(benchmark::State& state) {
  Server server;
  BareCall bare(server.url);
  velden::World world;
  std::vector<double> bareTimes, frameTimes;
  auto measure = [&](std::vector<double>& times, auto call) {
    auto start = std::chrono::steady_clock::now();
    if (call() != 2000) state.SkipWithError("no answer");
    times.push_back(std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
  };
  for (auto _ : state) {
    measure(bareTimes, [&] { return bare.Post(); });
    measure(frameTimes, [&] { return PostInFrames(world, server.url); });
  }
  state.counters["curl_us"] = Median(bareTimes);
  state.counters["ratio"] = Median(frameTimes) / Median(bareTimes);
}
BENCHMARK(PostInFramesOverCurl)->UseRealTime()->MinTime(1);

}  // namespace

BENCHMARK_MAIN();
