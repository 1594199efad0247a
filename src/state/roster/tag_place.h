// The place of a tag in one of the player's parties.
#pragma once
#include "engine/values/ref.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonPartyInfo;
struct CommonPartyTag;

struct TagPlace {
  EnumPartyType partyType{1};
  std::uint32_t setNo = 0, order = 0;  // the party's number and the tag's place in it, both from 1
  String towerId = "";                 // of a raid party

  Ref<CommonPartyInfo> Party() const;
  Ref<CommonPartyTag> Tag() const;
};

}  // namespace velden
