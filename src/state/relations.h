// Which other players follow this one, and whom he follows. Every answer with a player's relation updates it here,
// whether it is a list, a profile or a follow. So no list keeps relations of its own: its rows ask here, and listen to
// VeldenState's onRelation.
#pragma once
#include "api/shared/relation.h"
#include "engine/values/string.h"

namespace velden {

struct Codec;

struct Relations {
  static EnumRelation Of(const String& userId);               // none: not known from the servers yet
  static bool Has(const String& userId, EnumRelation asked);  // a PAIR has both FOLLOW and FOLLOWER
  static void Learn(const String& userId, EnumRelation relation);

  // Learns from each record in the answer that has a Relation. One without a UserId is about the user that the call
  // named.
  static void LearnFrom(const Codec& codec, const void* answer, const String& aboutUser);
};

}  // namespace velden
