#include <gtest/gtest.h>

#include "master/system/talk_script_record.h"
#include "net/codec/packed.h"
#include "net/codec/resolver.h"

namespace velden {
namespace {

enum class Weather : std::int32_t { SUN = 3 };

TEST(ResolverTest, GivesFormattersOfOwnTypesOnly) {
  auto& resolver = GeneratedResolver::Instance;
  auto* formatter = resolver.GetFormatter<Ref<MasterTalkScriptRecord>>();
  EXPECT_EQ(formatter, resolver.GetFormatter<Ref<MasterTalkScriptRecord>>());
  EXPECT_TRUE(resolver.GetFormatter<Array<Array<Ref<MasterTalkScriptRecord>>>>());
  EXPECT_TRUE(resolver.GetFormatter<List<std::int32_t>>());
  EXPECT_FALSE(resolver.GetFormatter<Array<std::uint32_t>>());
  EXPECT_FALSE(resolver.GetFormatter<String>());

  std::string bytes = "x";
  EXPECT_EQ(formatter->Serialize(bytes, New<MasterTalkScriptRecord>("ab")), 4);
  EXPECT_EQ(resolver.GetFormatter<Weather>()->Serialize(bytes, Weather::SUN), 1);
  EXPECT_EQ(bytes,
            "x\x91\xa2"
            "ab\x03");
  int size;
  EXPECT_EQ(formatter->Deserialize(bytes, 1, size)->TalkScript, "ab");
  EXPECT_EQ(size, 4);
}

TEST(PackedTest, ShortDataStayAsTheyAre) {
  auto script = New<MasterTalkScriptRecord>(String(std::string(60, 'a')));
  EXPECT_EQ(EncodePacked(script), Encode(script));
  script->TalkScript = std::string(70000, 'a').c_str();
  std::string file = EncodePacked(script);
  EXPECT_LT(file.size(), 1000u);
  EXPECT_EQ(file.substr(5, 6), std::string("\x63\xd2\x00\x01\x11\x76", 6));
  EXPECT_EQ(DecodePacked<MasterTalkScriptRecord>(file)->TalkScript, script->TalkScript);
  EXPECT_THROW(Unpack(file.substr(0, 100)), BrokenData);
}

}  // namespace
}  // namespace velden
