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

std::string ToJson(const StoredPlayers& all) { return EncodeJson(New<StoredPlayers>(all)); }
StoredPlayers PlayersFromJson(std::string_view json) { return *DecodeJson<StoredPlayers>(json); }

}  // namespace sandbox
}  // namespace velden
