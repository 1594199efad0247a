// How other players stand to this one: who follows whom. Every answer that tells a player's relation updates it here,
// whether it is a list, a profile or a follow. So no list keeps relations of its own: its rows ask here, and listen to
// VeldenState's onRelation.
#pragma once
#include "api/shared/relation.h"
#include "engine/values/string.h"

namespace velden {

struct Codec;

struct Relations {
  static EnumRelation Of(const String& userId);               // none: the servers have told nothing of him
  static bool Has(const String& userId, EnumRelation asked);  // FOLLOW and FOLLOWER: a PAIR has both
  static void Learn(const String& userId, EnumRelation relation);

  // From each record in the answer that has a Relation. One without a UserId is about him whom the call named.
  static void LearnFrom(const Codec& codec, const void* answer, const String& aboutUser);
};

}  // namespace velden
