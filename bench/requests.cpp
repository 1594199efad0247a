// What a whole call costs above libcurl itself: the same bytes to the same server over kept connections, in turn, once
// bare and once as a feature makes it, from its record to the answer's. The ratio is our median time over libcurl's.
#include <benchmark/benchmark.h>
#include <curl/curl.h>
#include <httplib.h>

#include <chrono>

#include "bench/median.h"
#include "engine/objects/world.h"
#include "engine/web/arrivals.h"
#include "net/any_call.h"
#include "net/connection.h"
#include "net/web_request_manager.h"

namespace velden {
namespace {

constexpr int RiderCount = 40;

struct Rider {
  String Id, MasterRiderId;
  std::uint32_t Level{}, Exp{}, Trust{}, Hp{}, Attack{}, Defense{}, Speed{}, AcquiredAt{};
  bool IsFavorite{};
  Array<std::uint32_t> SkillLevelArray;
};
struct InputRiders {
  static constexpr auto Endpoint = "user/riders";
  Array<String> IdArray;
};
struct OutputRiders {
  Array<Ref<Rider>> RiderListArray;
};

Ref<InputRiders> MakeQuestion() {
  auto ids = Array<String>::OfLength(RiderCount);
  for (int i = 0; i < RiderCount; ++i) ids[i] = Format("1234567890{0}", i);
  return New<InputRiders>(InputRiders{ids});
}

Ref<OutputRiders> MakeAnswer() {
  auto riders = Array<Ref<Rider>>::OfLength(RiderCount);
  for (int i = 0; i < RiderCount; ++i)
    riders[i] = New<Rider>(Rider{Format("1234567890{0}", i),
                                 "rider_aoi",
                                 50,
                                 123'456,
                                 3,
                                 1'200,
                                 300,
                                 250,
                                 99,
                                 1'700'000'000,
                                 i % 2 == 0,
                                 {3, 2, 1, 1}});
  return New<OutputRiders>(OutputRiders{riders});
}

class Server {
 public:
  Server() {
    std::string answer = Encode(MakeAnswer());
    _server.set_tcp_nodelay(true);
    _server.set_keep_alive_max_count(1 << 30);
    _server.Post("/user/riders", [this, answer](const httplib::Request& request, httplib::Response& response) {
      if (headers.empty())
        for (auto& [name, value] : request.headers)
          if (name != "Host" && name != "Content-Length" && !name.starts_with("REMOTE") && !name.starts_with("LOCAL"))
            headers.push_back(name + (value.empty() ? ";" : ": " + value));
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
  std::vector<std::string> headers;  // of the first call

 private:
  httplib::Server _server;
  std::thread _thread;
};

class BareCall {
 public:
  BareCall(const std::string& url, const std::vector<std::string>& headers) : _body(Encode(MakeQuestion())) {
    for (auto& line : headers) _headers = curl_slist_append(_headers, line.c_str());
    curl_easy_setopt(_call, CURLOPT_URL, url.c_str());
    curl_easy_setopt(_call, CURLOPT_HTTPHEADER, _headers);
    curl_easy_setopt(_call, CURLOPT_POSTFIELDS, _body.data());
    curl_easy_setopt(_call, CURLOPT_POSTFIELDSIZE, static_cast<long>(_body.size()));
    curl_easy_setopt(_call, CURLOPT_WRITEDATA, &_answer);
    curl_easy_setopt(
        _call, CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t, std::size_t size, std::string* to) {
          to->append(data, size);
          return size;
        });
  }
  ~BareCall() {
    curl_easy_cleanup(_call);
    curl_slist_free_all(_headers);
  }
  bool Post() {
    _answer.clear();
    return curl_easy_perform(_call) == CURLE_OK && _answer.size() > 1000;
  }

 private:
  CURL* _call = curl_easy_init();
  curl_slist* _headers = nullptr;
  std::string _body, _answer;
};

bool CallAsFeaturesDo(World& world, Component& screen, const InputRiders& question) {
  int received = 0;
  auto call = MakeAnyCall<OutputRiders>(
      question, [&](const Ref<OutputRiders>& answer) { received = answer->RiderListArray.Length(); });
  StartedTask run = screen.StartTask(WebRequestManager::RunInOrder({call}).IgnoringResult());
  while (!run.IsOver()) {
    WaitForArrivals(1);
    world.Frame(0.001);
  }
  return received == RiderCount;
}

void CallOverCurl(benchmark::State& state) {
  Server server;
  World world;
  Log::SetEnabled(false);
  Connection::state->apiHost = server.url;
  auto& screen = *world.Create<Component>("Screen");
  InputRiders question = *MakeQuestion();
  CallAsFeaturesDo(world, screen, question);  // connects
  BareCall bare(server.url + "user/riders", server.headers);
  std::vector<double> bareTimes, callTimes;
  auto measure = [&](std::vector<double>& times, auto call) {
    auto start = std::chrono::steady_clock::now();
    if (!call()) state.SkipWithError("no answer");
    times.push_back(std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
  };
  for (auto _ : state) {
    measure(bareTimes, [&] { return bare.Post(); });
    measure(callTimes, [&] { return CallAsFeaturesDo(world, screen, question); });
  }
  state.counters["curl_us"] = Median(bareTimes);
  state.counters["ratio"] = Median(callTimes) / Median(bareTimes);
}
BENCHMARK(CallOverCurl)->UseRealTime()->MinTime(1);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
