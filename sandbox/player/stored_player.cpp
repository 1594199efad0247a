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

const Codec& PlayerCodec() { return CodecOf<Ref<Player>>::value; }
Player CopyOf(const Player& player) { return *Decode<Player>(Encode(New<Player>(player))); }
std::string ToJson(const Player& player) { return EncodeJson(New<Player>(player)); }
Player PlayerFromJson(std::string_view json) { return *DecodeJson<Player>(json); }
bool AreEqual(const Player& one, const Player& other) { return Encode(New<Player>(one)) == Encode(New<Player>(other)); }

// The fields that say when something was done, and the end of an observation. Other times may lie in the future. What
// was counted in a future day, week or month needs no change: it is in none of the present ones.
constexpr std::string_view TimestampFields[] = {"Accessory.createdAt",
                                                "CommonBoxPresentReceived.RecievedAt",
                                                "CommonObservationTeam.EndAt",
                                                "CommonRaidAttack.CreatedAt",
                                                "Like.at",
                                                "Player.createdAt",
                                                "Player.likesAt",
                                                "Player.likesSeenAt",
                                                "Player.ordersAt",
                                                "Player.staminaAt",
                                                "Relation.followedAt",
                                                "Stamina.at",
                                                "TowerRun.beganAt",
                                                "TowerRun.othersAttackedAt",
                                                "TowerRun.toppedAt"};

void MoveFutureDeedsToYesterday(Player& player) {
  auto isMoment = [](const Codec& record, const CodecField& field) {
    return std::ranges::count(TimestampFields, std::string(record.name) + "." + std::string(field.name)) > 0;
  };
  std::uint64_t yesterday = Current(Period::DAY).start - 1;
  auto whole = New<Player>(player);
  ForEachPart(PlayerCodec(), As<Ref<void>>(&whole), "", [&](const Codec& codec, Ref<void>& part, const std::string&) {
    if (!part || codec.kind != WireKind::RECORD) return;
    for (auto& field : codec.Fields()) {
      if (!isMoment(codec, field)) continue;
      auto& moment = As<std::uint64_t>(static_cast<char*>(part.get()) + codec.OffsetOf(field));
      if (moment > Now()) moment = yesterday;
    }
  });
  player = *whole;
}

std::string ToJson(const StoredPlayers& all) { return EncodeJson(New<StoredPlayers>(all)); }
StoredPlayers PlayersFromJson(std::string_view json) { return *DecodeJson<StoredPlayers>(json); }

}  // namespace sandbox
}  // namespace velden
