// How long the static tables take to load: 300,000 rows of 15 columns, half of them texts, in 400 files. For
// comparison, the same run times a handwritten decoder that fills structs with their own texts, found through a hash
// map.
#include <benchmark/benchmark.h>
#include <lz4.h>
#include <msgpuck.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <random>
#include <unordered_map>

#include "bench/median.h"
#include "engine/objects/world.h"
#include "master/table_define.h"
#include "net/codec/packed.h"

namespace velden {

struct MasterThingRecord {
  String Id;
  String Name;
  String Category;
  std::uint32_t SortNumber{};
  String ResourcePath;
  std::uint32_t Rarity{};
  String Description;
  std::uint32_t Power{};
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
  String ItemId;
  std::uint32_t Amount{};
  String Condition;
  std::uint32_t Flag{};
  std::uint32_t RecordSerialNo{};
};
struct MasterThing : Table<MasterThing, &MasterThingRecord::Id> {};
VELDEN_TABLE(MasterThing)

namespace {

constexpr int FileCount = 400, RowsPerFile = 750;

std::vector<std::string> MakeFiles() {
  std::mt19937 generator(7);
  auto random = [&] { return static_cast<std::uint32_t>(generator()); };
  auto pick = [&](auto... options) {
    std::string_view all[] = {options...};
    return String(all[random() % sizeof...(options)]);
  };
  std::vector<std::string> files;
  std::uint32_t serial = 0;
  for (int file = 0; file < FileCount; ++file) {
    struct File {
      Array<Ref<MasterThingRecord>> Array;
    };
    std::vector<Ref<MasterThingRecord>> rows;
    for (int i = 0; i < RowsPerFile; ++i) {
      ++serial;
      rows.push_back(New<MasterThingRecord>(MasterThingRecord{
          .Id = Format("thing_{0}_{1:0000}", file, i),
          .Name = pick("風の谷の朝", "眠らぬ竜", "修練の書", "旅人のパン") + ToText(random() % 1000),
          .Category = pick("rider", "tavrin", "quest_story", ""),
          .SortNumber = static_cast<std::uint32_t>(i),
          .ResourcePath = Format("UI/Thumbnail/{0:000}/Atlas/thing_{1:000}_{2:000}", file, i, random() % 1000),
          .Rarity = random() % 6,
          .Description =
              pick("灰色の森で見つかる。", "火の力をわずかに高める古い書。ページは半分しか残っていない。", ""),
          .Power = random() % 100000,
          .StartDate = 1767211200 + random() % 10000000,
          .EndDate = 4102444800,
          .ItemId = Format("item_{0}", random() % 3000),
          .Amount = random() % 300,
          .Condition = pick("なし", "story_1_1", "story_2_10", "story_2_10"),
          .Flag = random() % 2,
          .RecordSerialNo = serial}));
    }
    files.push_back(Pack(Encode(New<File>(Array<Ref<MasterThingRecord>>(rows)))));
  }
  return files;
}

struct HandDecodedThing {
  std::string Id, Name, Category;
  std::uint32_t SortNumber;
  std::string ResourcePath;
  std::uint32_t Rarity;
  std::string Description;
  std::uint32_t Power, StartDate, EndDate;
  std::string ItemId;
  std::uint32_t Amount;
  std::string Condition;
  std::uint32_t Flag, RecordSerialNo;
};

void DecodeByHand(const char*& cursor, std::string& text) {
  std::uint32_t size;
  const char* data = mp_decode_str(&cursor, &size);
  text.assign(data, size);
}
void DecodeByHand(const char*& cursor, std::uint32_t& number) {
  number = static_cast<std::uint32_t>(mp_decode_uint(&cursor));
}

using HandDecodedTable = std::unordered_map<std::string, HandDecodedThing>;
std::size_t LoadByHand(const std::vector<std::string>& files, std::vector<HandDecodedTable>& tables) {
  std::vector<char> buffer;
  std::size_t count = 0;
  for (const std::string& file : files) {
    const char* cursor = file.data();
    const char* end = cursor + file.size();
    cursor += 6;  // the widest extension header, as Pack writes it
    std::int64_t length =
        mp_typeof(*cursor) == MP_INT ? mp_decode_int(&cursor) : static_cast<std::int64_t>(mp_decode_uint(&cursor));
    buffer.resize(std::max(buffer.size(), static_cast<std::size_t>(length)));
    LZ4_decompress_safe(cursor, buffer.data(), static_cast<int>(end - cursor), static_cast<int>(length));
    cursor = buffer.data();
    mp_decode_array(&cursor);
    std::uint32_t rows = mp_decode_array(&cursor);
    HandDecodedTable& table = tables.emplace_back();
    table.reserve(rows);
    for (; rows; --rows) {
      HandDecodedThing row;
      mp_decode_array(&cursor);
      auto read = [&](auto&... column) { (DecodeByHand(cursor, column), ...); };
      read(row.Id, row.Name, row.Category, row.SortNumber, row.ResourcePath, row.Rarity, row.Description, row.Power,
           row.StartDate, row.EndDate, row.ItemId, row.Amount, row.Condition, row.Flag, row.RecordSerialNo);
      std::string key = row.Id;
      table.emplace(std::move(key), std::move(row));
    }
    count += table.size();
  }
  return count;
}

std::size_t Load(const std::vector<std::string>& files, std::vector<MasterThing>& tables) {
  std::size_t count = 0;
  for (std::size_t i = 0; i < files.size(); ++i) {
    tables[i].TakeRows(TableRows::Decode(tables[i].shape(), files[i]));
    count += static_cast<std::size_t>(tables[i].Count());
  }
  return count;
}

double Milliseconds(auto work) {
  auto start = std::chrono::steady_clock::now();
  if (work() != FileCount * RowsPerFile) throw std::runtime_error("rows are missing");
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void Report(benchmark::State& state, const std::vector<double>& byHand, const std::vector<double>& ours) {
  state.counters["by_hand_ms"] = Median(byHand);
  state.counters["tables_ms"] = Median(ours);
  state.counters["ratio"] = Median(ours) / Median(byHand);
}

void LoadAgain(benchmark::State& state) {
  std::vector<std::string> files = MakeFiles();
  World world;
  std::vector<MasterThing> tables(files.size());
  std::vector<HandDecodedTable> tablesByHand;
  std::vector<double> byHand, ours;
  for (auto _ : state) {
    tablesByHand.clear();
    for (MasterThing& table : tables) table.Release();
    byHand.push_back(Milliseconds([&] { return LoadByHand(files, tablesByHand); }));
    ours.push_back(Milliseconds([&] { return Load(files, tables); }));
  }
  Report(state, byHand, ours);
}
BENCHMARK(LoadAgain)->Iterations(15)->Unit(benchmark::kMillisecond);

// Runs in its own process, because most of a first load's time goes into memory that has never been touched.
int PrintTimeOfFirstLoad(const std::string& folder, bool isByHand) {
  std::vector<std::string> files;
  for (int i = 0; i < FileCount; ++i) {
    std::ifstream in(folder + "/" + std::to_string(i), std::ios::binary);
    files.emplace_back(std::istreambuf_iterator<char>(in), std::istreambuf_iterator<char>());
  }
  World world;
  std::vector<MasterThing> tables(files.size());
  std::vector<HandDecodedTable> tablesByHand;
  std::printf("%f\n", Milliseconds([&] { return isByHand ? LoadByHand(files, tablesByHand) : Load(files, tables); }));
  std::fflush(stdout);
  _exit(0);
}

void LoadFirst(benchmark::State& state) {
  std::string folder = (std::filesystem::temp_directory_path() / "velden-tables-XXXXXX").string();
  if (!mkdtemp(folder.data())) return state.SkipWithError("no folder");
  std::vector<std::string> files = MakeFiles();
  for (int i = 0; i < FileCount; ++i) std::ofstream(folder + "/" + std::to_string(i), std::ios::binary) << files[i];
  std::string program = std::filesystem::read_symlink("/proc/self/exe").string();
  auto run = [&](const char* which) {
    FILE* out = popen((program + " " + which + " " + folder).c_str(), "r");
    double time = 0;
    if (std::fscanf(out, "%lf", &time) != 1) state.SkipWithError("no time");
    pclose(out);
    return time;
  };
  std::vector<double> byHand, ours;
  for (auto _ : state) {
    byHand.push_back(run("--by-hand"));
    ours.push_back(run("--tables"));
  }
  std::filesystem::remove_all(folder);
  Report(state, byHand, ours);
}
BENCHMARK(LoadFirst)->Iterations(9)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  if (count == 3) return velden::PrintTimeOfFirstLoad(arguments[2], std::string_view(arguments[1]) == "--by-hand");
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
