// What downloading the game's data costs: 2,000 files of 50 KB, eight at a time, written and hashed. A plain libcurl
// multi loop and DataDownloadManager take turns with the same server. Ours also lists what has arrived, checks all
// files at the end and doesn't block frames; here a frame begins whenever something has arrived. The ratio is our
// median time divided by libcurl's.
#include <benchmark/benchmark.h>
#include <curl/curl.h>
#include <httplib.h>

#include <chrono>
#include <filesystem>
#include <fstream>

#include "bench/median.h"
#include "engine/assets/pack/download_list.h"
#include "engine/testing/task_result.h"
#include "engine/testing/temporary_home.h"
#include "engine/values/md5.h"
#include "engine/web/arrivals.h"
#include "net/connection.h"
#include "storage/download/data_download_manager.h"

namespace velden {
namespace {

constexpr int FileCount = 2000, TransfersAtOnce = 8;

std::string BodyOf(int number) {
  std::string body(50'000, 'a');
  for (std::size_t i = 0; i < body.size(); i += 7) body[i] = static_cast<char>(i * std::size_t(number));
  return body;
}
std::string PathOf(int number) { return "folder" + std::to_string(number % 50) + "/file" + std::to_string(number); }

class DownloadHost {
 public:
  DownloadHost() {
    std::vector<PublishedFile> list;
    for (int i = 0; i < FileCount; ++i) {
      std::string body = BodyOf(i);
      list.push_back({PathOf(i), DigestText(body), static_cast<std::uint32_t>(body.size())});
      _files["/Asset/Android/v1/" + PathOf(i)] = std::move(body);
    }
    _files["/Asset/Android/v1/DlFileList.dat"] = FileListBytes(list);
    _files["/Asset/Android/DlListInfo.json"] =
        R"({"listver": "v1", "hash": ")" + DigestText(HashCheckBytes(list)) + R"("})";
    _server.set_tcp_nodelay(true);
    _server.set_keep_alive_max_count(1 << 30);
    _server.new_task_queue = [] { return new httplib::ThreadPool(2 * TransfersAtOnce); };
    _server.Get(".*", [this](const httplib::Request& request, httplib::Response& answer) {
      const std::string& body = _files.at(request.path);
      answer.set_content(body.data(), body.size(), "application/octet-stream");
    });
    url = "http://127.0.0.1:" + std::to_string(_server.bind_to_any_port("127.0.0.1"));
    _thread = std::thread([this] { _server.listen_after_bind(); });
  }
  ~DownloadHost() {
    _server.stop();
    _thread.join();
  }
  std::string url;

 private:
  std::map<std::string, std::string> _files;
  httplib::Server _server;
  std::thread _thread;
};

// Does everything in one thread, like a simple program.
class PlainCurlLoop {
 public:
  PlainCurlLoop(const std::string& url, std::filesystem::path folder) : _url(url), _folder(std::move(folder)) {}
  bool Run() {
    CURLM* multi = curl_multi_init();
    std::vector<Transfer> transfers(TransfersAtOnce);
    for (Transfer& transfer : transfers) Begin(multi, transfer);
    while (_doneCount < FileCount) {
      int running = 0, messagesLeft = 0;
      curl_multi_perform(multi, &running);
      while (CURLMsg* message = curl_multi_info_read(multi, &messagesLeft)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        curl_multi_remove_handle(multi, message->easy_handle);
        if (message->data.result || !WriteAndDigest(*transfer)) return false;
        ++_doneCount;
        Begin(multi, *transfer);
      }
      if (_doneCount < FileCount) curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
    for (Transfer& transfer : transfers) curl_easy_cleanup(transfer.handle);
    curl_multi_cleanup(multi);
    return true;
  }

 private:
  struct Transfer {
    CURL* handle = curl_easy_init();
    int number = 0;
    std::string body;
  };
  void Begin(CURLM* multi, Transfer& transfer) {
    if (_nextNumber == FileCount) return;
    transfer.number = _nextNumber++;
    transfer.body.clear();
    std::string url = _url + "/Asset/Android/v1/" + PathOf(transfer.number);
    curl_easy_setopt(transfer.handle, CURLOPT_URL, url.c_str());
    curl_easy_setopt(transfer.handle, CURLOPT_PRIVATE, &transfer);
    curl_easy_setopt(transfer.handle, CURLOPT_WRITEDATA, &transfer.body);
    curl_easy_setopt(
        transfer.handle, CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t, std::size_t size, std::string* to) {
          to->append(data, size);
          return size;
        });
    curl_multi_add_handle(multi, transfer.handle);
  }
  bool WriteAndDigest(const Transfer& transfer) {
    std::filesystem::path path = _folder / PathOf(transfer.number);
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path, std::ios::binary) << transfer.body;
    return DigestText(transfer.body).size() == 32;
  }
  std::string _url;
  std::filesystem::path _folder;
  int _nextNumber = 0, _doneCount = 0;
};

TaskOf<bool> DownloadAll(Ptr<DataDownloadManager> manager) {
  co_return co_await manager->FetchListInfo() && co_await manager->FetchList() && co_await manager->PlanDownload() &&
      co_await manager->Download();
}

bool DownloadInFrames(World& world, void (*waitForNextFrame)()) {
  auto* manager = world.Create<DataDownloadManager>("Manager");
  manager->SetSetting(New<DownloadSettingAsset>());
  TaskResult<bool> run(manager, DownloadAll(manager));
  while (!run.IsOver()) {
    waitForNextFrame();
    world.Frame(0.001);
  }
  bool isDone = *run && manager->fetchedCount == FileCount;
  manager->gameObject().Destroy();
  return isDone;
}

void DownloadOverCurl(benchmark::State& state) {
  DownloadHost host;
  World world;
  TemporaryHome home;
  Log::SetEnabled(false);
  Connection::state->downloadHost = host.url;
  std::vector<double> plainTimes, ourTimes;
  auto measure = [&](std::vector<double>& times, const char* folder, auto download) {
    std::filesystem::remove_all(home.folder() / folder);
    auto start = std::chrono::steady_clock::now();
    if (!download()) state.SkipWithError("the download failed");
    times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
  };
  for (auto _ : state) {
    measure(plainTimes, "plain", [&] { return PlainCurlLoop(host.url, home.folder() / "plain").Run(); });
    measure(ourTimes, "data/DL_Asset", [&] { return DownloadInFrames(world, [] { WaitForArrivals(1.0 / 60); }); });
  }
  state.counters["curl_ms"] = Median(plainTimes);
  state.counters["ours_ms"] = Median(ourTimes);
  state.counters["ratio"] = Median(ourTimes) / Median(plainTimes);
}
// At the game's frame rate: each frame makes room for eight more files.
void DownloadAt60Frames(benchmark::State& state) {
  DownloadHost host;
  World world;
  Log::SetEnabled(false);
  Connection::state->downloadHost = host.url;
  for (auto _ : state) {
    TemporaryHome home;
    if (!DownloadInFrames(world, [] { RestBetweenFrames(1.0 / 60); })) state.SkipWithError("the download failed");
  }
}
BENCHMARK(DownloadAt60Frames)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(1);

BENCHMARK(DownloadOverCurl)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(9);

}  // namespace
}  // namespace velden

BENCHMARK_MAIN();
