// What a whole call costs above libcurl itself: the same POST to the same server over kept connections, in turn, once
// bare and once as a feature makes it, from its record to the answer's. The ratio is our median time over libcurl's.
#include <benchmark/benchmark.h>
#include <curl/curl.h>
#include <httplib.h>

#include <algorithm>
#include <chrono>

#include "engine/objects/world.h"
#include "engine/web/arrivals.h"
#include "frame/velden_manager.h"
#include "net/request_task.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

struct Item {
  String Id;
  std::uint32_t Amount{};
};
struct InputItems {
  static constexpr auto Endpoint = "user/items";
  Array<Ref<Item>> ItemsArray;
};
struct OutputItems {
  Array<Ref<Item>> ItemsArray;
};

Array<Ref<Item>> SomeItems(int count) {
  auto items = Array<Ref<Item>>::OfLength(count);
  for (int i = 0; i < count; ++i) items[i] = New<Item>(Item{Format("item_number_{0}", i), std::uint32_t(i)});
  return items;
}

class Server {
 public:
  Server() {
    std::string answer = Encode(New<OutputItems>(OutputItems{SomeItems(100)}));
    _server.set_tcp_nodelay(true);
    _server.set_keep_alive_max_count(1 << 30);
    _server.Post("/user/items", [answer](const httplib::Request&, httplib::Response& response) {
      response.set_content(answer, "application/x-msgpack");
    });
    url = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1")) + "/";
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
  explicit BareCall(const std::string& url) : _body(Encode(New<InputItems>(InputItems{SomeItems(20)}))) {
    curl_easy_setopt(_call, CURLOPT_URL, url.c_str());
    curl_easy_setopt(_call, CURLOPT_POSTFIELDS, _body.data());
    curl_easy_setopt(_call, CURLOPT_POSTFIELDSIZE, static_cast<long>(_body.size()));
    curl_easy_setopt(_call, CURLOPT_WRITEDATA, &_answer);
    curl_easy_setopt(
        _call, CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t, std::size_t size, std::string* to) {
          to->append(data, size);
          return size;
        });
  }
  ~BareCall() { curl_easy_cleanup(_call); }
  bool Post() {
    _answer.clear();
    return curl_easy_perform(_call) == CURLE_OK && _answer.size() > 1000;
  }

 private:
  CURL* _call = curl_easy_init();
  std::string _body, _answer;
};

bool CallAsFeaturesDo(World& world, Component& screen, const Array<Ref<Item>>& items) {
  int received = 0;
  auto call = MakeRequest<OutputItems>(
      InputItems{items}, [&](const Ref<OutputItems>& answer) { received = answer->ItemsArray.Length(); });
  Started run = screen.StartTask(WebRequestManager::OrderExecute(&screen, {call}));
  while (!run.IsOver()) {
    WaitForArrivals(1);
    world.Frame(0.001);
  }
  return received == 100;
}

double Median(std::vector<double> times) {
  std::nth_element(times.begin(), times.begin() + times.size() / 2, times.end());
  return times[times.size() / 2];
}

void CallOverCurl(benchmark::State& state) {
  Server server;
  BareCall bare(server.url + "user/items");
  World world;
  Log::SetEnabled(false);
  VeldenManager::state->apiHost = server.url;
  auto& screen = *world.Create<Component>("Screen");
  auto items = SomeItems(20);
  CallAsFeaturesDo(world, screen, items);  // connects
  std::vector<double> bareTimes, callTimes;
  auto measure = [&](std::vector<double>& times, auto call) {
    auto start = std::chrono::steady_clock::now();
    if (!call()) state.SkipWithError("no answer");
    times.push_back(std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
  };
  for (auto _ : state) {
    measure(bareTimes, [&] { return bare.Post(); });
    measure(callTimes, [&] { return CallAsFeaturesDo(world, screen, items); });
  }
  state.counters["curl_us"] = Median(bareTimes);
  state.counters["ratio"] = Median(callTimes) / Median(bareTimes);
}
BENCHMARK(CallOverCurl)->UseRealTime()->MinTime(1);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
