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

// Throws NewerPlayer. To be called before the rest is decoded, whose form may have changed, too.
static std::uint32_t KnownFormOf(std::string_view json) {
  std::uint32_t form = DecodeJson<StoredForm>(json)->form;
  if (form > PlayerForm)
    throw NewerPlayer(
        "he was last played with a newer version of the game, and this one would lose what it doesn't know");
  return form;
}

// Before form 2 the levels from 3 to 37 asked for less. He keeps his level, and his share of the way to the next.
static std::uint32_t ExpOfForm2(std::uint32_t exp) {
  constexpr std::uint32_t Before[] = {70,  80,   100,  120,  140,  170,  190,  220,  250,  280,  310, 350,
                                      380, 420,  460,  500,  550,  590,  640,  690,  740,  790,  850, 900,
                                      960, 1020, 1080, 1140, 1210, 1280, 1350, 1420, 1490, 1560, 1640};
  constexpr std::uint32_t OfTheFirstLevels = 90;
  if (exp < OfTheFirstLevels) return exp;
  std::uint32_t total = OfTheFirstLevels, remaining = exp - OfTheFirstLevels;
  for (std::uint32_t level = 3; std::uint32_t before : Before) {
    std::uint32_t now = std::min(100 * level - 50, 200 + 40 * level);
    if (remaining < before) return total + remaining * now / before;
    remaining -= before;
    total += now;
    ++level;
  }
  return total + remaining;
}

static void Convert(Player& player, std::uint32_t form) {
  if (form >= 2) return;
  player.exp = ExpOfForm2(player.exp);
  if (player.run && player.run->result) {  // a battle's result that he hasn't looked at yet tells it, too
    OutputQuestBattleEnd& result = *player.run->result;
    if (result.AddUserParam) result.AddUserParam->BeforeExp = ExpOfForm2(result.AddUserParam->BeforeExp);
    if (result.UserParam) result.UserParam->LevelExp = ExpOfForm2(result.UserParam->LevelExp);
  }
  for (auto& counter : player.counters)  // a redraw counted when it was kept
    if (counter->key == "gacha/gacha_choice_10") counter->key = "gacha/kept/gacha_choice";
}

const Codec& PlayerCodec() { return CodecOf<Ref<Player>>::value; }
Player CopyOf(const Player& player) { return *Decode<Player>(Encode(New<Player>(player))); }
std::string ToJson(const Player& player) {
  std::string text = EncodeJson(New<StoredForm>(PlayerForm));
  text.back() = ',';
  return text + EncodeJson(New<Player>(player)).substr(1);
}
Player PlayerFromJson(std::string_view json) {
  std::uint32_t form = KnownFormOf(json);
  Player player = *DecodeJson<Player>(json);
  Convert(player, form);
  return player;
}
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
StoredPlayers PlayersFromJson(std::string_view json) {
  std::uint32_t form = KnownFormOf(json);
  StoredPlayers all = *DecodeJson<StoredPlayers>(json);
  for (auto& player : all.players) Convert(*player, form);
  all.form = PlayerForm;
  return all;
}

}  // namespace sandbox
}  // namespace velden
