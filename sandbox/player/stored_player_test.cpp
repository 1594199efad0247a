#include "sandbox/player/stored_player.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/values/md5.h"
#include "net/codec/codec.h"

namespace velden::sandbox {
namespace {

std::string FieldsOf(const Codec& codec, std::set<const Codec*>& seen) {
  if (codec.element) return FieldsOf(*codec.element, seen);
  std::string fields;
  if (codec.kind != WireKind::RECORD || !seen.insert(&codec).second) return fields;
  for (auto& field : codec.Fields())
    fields += std::string(codec.name) + "." + std::string(field.name) + "\n" + FieldsOf(*field.codec, seen);
  return fields;
}

TEST(StoredPlayer, WhoeverChangesHisRecordThinksOfOlderPrograms) {
  std::set<const Codec*> seen;
  EXPECT_EQ(DigestText(FieldsOf(PlayerCodec(), seen)), "9C4C83C7ED8B6E911CD3674702CBF9A0")
      << "The player's file has other fields now. If an older program that drops them would cost him something, raise "
         "PlayerForm. Then write the new digest here.";
}

}  // namespace
}  // namespace velden::sandbox
