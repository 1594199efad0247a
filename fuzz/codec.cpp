// Feeds broken bytes to whatever reads records and tables:
//   scripts/build fuzz fuzz_codec && build/fuzz/fuzz_codec -max_total_time=60
// The first byte says how to read the rest, and the next two say as which record or table.
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "master/record_codecs.h"
#include "master/table_define.h"
#include "net/codec/packed.h"
#include "net/codec/resolver.h"

namespace velden {

struct Everything {
  std::int32_t Number{};
  Reserved Unused{};
  Ref<Everything> Inner;
  Array<Ref<Everything>> Many;
  List<String> Texts;
  Array<Array<std::uint32_t>> Numbers;
  Dictionary<String, Ref<Everything>> ByName;
  Dictionary<std::uint32_t, List<String>> ByNumber;
  float Rate{};
  double Share{};
  std::uint64_t Time{};
  std::int64_t Signed{};
  Array<bool> Flags;
};
VELDEN_RECORDS(Everything)

namespace {

void Require(bool isTrue) {
  if (!isTrue) __builtin_trap();
}

// Whatever could be read must stay the same when it is written and read again.
void CheckRoundTrip(const Codec& codec, std::string_view bytes) {
  Ref<void> record, again;
  DecodeValue(codec, bytes, &record);
  std::string written = EncodeValue(codec, &record);
  DecodeValue(codec, written, &again);
  Require(EncodeValue(codec, &again) == written);
}

void ReadTable(TableBase& table, std::string_view file) {
  table.TakeRows(TableRows::Decode(table.shape(), file));
  table.AssetsUsed(true);
  table.Release();
}

}  // namespace
}  // namespace velden

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  using namespace velden;
  World world;  // a new one for each input, so that reports of broken data to the servers end with it
  Log::SetEnabled(false);
  if (size < 3) return 0;
  std::string_view bytes(reinterpret_cast<const char*>(data) + 3, size - 3);
  std::size_t type = data[1] + 256u * data[2];
  static const std::vector<const Codec*> records = [] {
    std::vector<const Codec*> all;
    for (auto& [name, codec] : RecordCodecs::All()) all.push_back(codec);
    return all;
  }();
  auto tables = AllTables();
  try {
    switch (data[0] % 4) {
      case 0:
        CheckRoundTrip(*RecordCodecs::Find("Everything"), bytes);
        break;
      case 1:
        CheckRoundTrip(*records[type % records.size()], bytes);
        break;
      case 2:
        ReadTable(tables[type % tables.size()]->Instance(), bytes);
        break;
      case 3:
        ReadTable(tables[type % tables.size()]->Instance(), Pack(bytes));
        break;
    }
  } catch (const BrokenData&) {
  }
  return 0;
}
