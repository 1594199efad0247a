#include "sandbox/player/stored_player.h"

#include "api/box/presents.h"
#include "api/observation/observation_calls.h"
#include "api/quest/arena_battle.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_end.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/battle_start.h"
#include "api/shared/content_release.h"
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/shared/word_check.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/user/profile.h"
#include "net/codec/json.h"
#include "net/codec/kinds.h"
#include "sandbox/player/roster.h"

namespace velden {

template <>
struct CodecOf<sandbox::PeriodStart> : PlainCodec<WireKind::U64> {};

namespace sandbox {

struct StoredForm {
  std::uint32_t form = 0;
};

// Before anything else is read: that may have changed, too.
static void RequireKnownForm(std::string_view json) {
  if (DecodeJson<StoredForm>(json)->form > PlayerForm)
    throw NewerPlayer(
        "he was last played with a newer version of the game, and this one would lose what it doesn't know");
}

const Codec& PlayerCodec() { return CodecOf<Ref<Player>>::value; }
Player CopyOf(const Player& player) { return *Decode<Player>(Encode(New<Player>(player))); }
std::string ToJson(const Player& player) { return EncodeJson(New<Player>(player)); }
Player PlayerFromJson(std::string_view json) {
  RequireKnownForm(json);
  return *DecodeJson<Player>(json);
}
bool AreEqual(const Player& one, const Player& other) { return Encode(New<Player>(one)) == Encode(New<Player>(other)); }

void ForgetFuture(Player& player) {
  auto isMoment = [](std::string_view name) { return name == "at" || (name.ends_with("At") && name != "ExpireAt"); };
  std::uint64_t yesterday = Current(Period::DAY).start - 1;
  auto whole = New<Player>(player);
  ForEachPart(PlayerCodec(), As<Ref<void>>(&whole), "", [&](const Codec& codec, Ref<void>& part, const std::string&) {
    // What was counted in a day, week or month of the future counts in none of these.
    if (!part || codec.kind != WireKind::RECORD || codec.name == "Counter") return;
    for (auto& field : codec.Fields()) {
      if (field.codec->kind != WireKind::U64 || !isMoment(field.name)) continue;
      auto& moment = As<std::uint64_t>(static_cast<char*>(part.get()) + codec.OffsetOf(field));
      if (moment > Now()) moment = yesterday;
    }
  });
  player = *whole;
}

std::string ToJson(const StoredPlayers& all) { return EncodeJson(New<StoredPlayers>(all)); }
StoredPlayers PlayersFromJson(std::string_view json) {
  RequireKnownForm(json);
  return *DecodeJson<StoredPlayers>(json);
}

}  // namespace sandbox
}  // namespace velden
