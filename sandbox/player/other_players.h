// The 30,000 other players of the game. All about player n is computed from n; 1 is the strongest, and 0 the player
// himself. Any record that shows somebody is filled by ViewOf:
//
//   for (PlayerNo who : FollowedPlayers(player)) Append(out.FollowsArray, ViewOf<CommonOtherSummary>(player, who));
//   Append(out.RankingListArray, ViewOf<CommonTowerTopClimber>(player, who, {.Rank = 1, .ClimbedAt = at}));
//
// Most play every day. Only those do anything: they like and follow, fight beside the player, climb, and appear in a
// season's rankings.
//
// Only what has happened between them and the player is stored (`relations`, `likes` and `givenLikes` of the player).
// Whatever else they do is computed from FixedRandom and the clock when it is needed.
#pragma once
#include <vector>

#include "sandbox/player/player.h"

namespace velden {

struct CommonRaidSupportParty;
enum class EnumRelation : std::int32_t;

namespace sandbox {

using PlayerNo = std::uint32_t;
inline constexpr PlayerNo Self = 0, OtherPlayerCount = 30'000;

// Players that may trip up a screen, all among the strongest hundred. The last two are odd only for a player who
// `meetsOddPlayers`.
namespace odd {
inline constexpr PlayerNo LongestName = 7, NameWithMarkup = 11, WithoutEmblem = 16, WithoutTag = 23,
                          WithUnknownRider = 31;
}
inline constexpr auto NotYetKnown = "not_yet_known";  // no table names it

struct PlayerProfile {
  String userId, friendId, name, comment;
  std::uint32_t level = 1, power = 0, likes = 0;
  String rider, tavrin, emblem;  // `rider` is a person
  std::uint64_t lastLoginAt = 0;
  EnumRelation relation{};
};
PlayerProfile ProfileOf(const Player& player, PlayerNo who);
PlayerNo PlayerByUserId(const Player& player, const String& userId);  // refuses the call if there is none
PlayerNo PlayerByFriendId(const String& friendId);                    // never the player himself; 0: none
String UserIdOf(PlayerNo who);                                        // this and the next two: not for Self
String NameOf(PlayerNo who);
std::uint32_t PowerOf(PlayerNo who);  // SeasonedPlayer() is about as strong as the 650th

template <class View>
View ViewOf(const Player& player, PlayerNo who, View view = {}) {
  PlayerProfile profile = ProfileOf(player, who);
  if constexpr (requires { view.UserId; }) view.UserId = profile.userId;
  if constexpr (requires { view.PlayerName; }) view.PlayerName = profile.name;
  if constexpr (requires { view.Name; }) view.Name = profile.name;
  if constexpr (requires { view.CommentMessage; }) view.CommentMessage = profile.comment;
  if constexpr (requires { view.PlayerLevel; }) view.PlayerLevel = profile.level;
  if constexpr (requires { view.UserLevel; }) view.UserLevel = profile.level;
  if constexpr (requires { view.RiderCategoryId; }) view.RiderCategoryId = profile.rider;
  if constexpr (requires { view.TavrinId; }) view.TavrinId = profile.tavrin;
  if constexpr (requires { view.MasterEmblemId; }) view.MasterEmblemId = profile.emblem;
  if constexpr (requires { view.EmblemId; }) view.EmblemId = profile.emblem;
  if constexpr (requires { view.MaxTotalCombatPower; }) view.MaxTotalCombatPower = profile.power;
  if constexpr (requires { view.TotalLikedCount; }) view.TotalLikedCount = profile.likes;
  if constexpr (requires { view.LastLoginAt; }) view.LastLoginAt = profile.lastLoginAt;
  if constexpr (requires { view.Relation; }) view.Relation = static_cast<std::uint32_t>(profile.relation);
  return view;
}

std::vector<String> EmblemsOf(PlayerNo who);  // the stronger he is, the more; he wears one of them

// ---- groups

std::uint32_t PowerRankOf(const Player& player);                  // by power, from 1
PlayerNo PlayerAtRank(const Player& player, std::uint32_t rank);  // up to OtherPlayerCount + 1

bool PlaysDaily(PlayerNo who);  // all of the best and most of the others do
std::vector<PlayerNo> DailyPlayers(PlayerNo first, PlayerNo last);
std::vector<PlayerNo> BestPlayers();
// The few dozen players whom he meets everywhere. They are about as strong as he is, and stay the same until his rank
// has halved.
std::vector<PlayerNo> CircleOf(const Player& player);

// Draws `count` of these people, the strongest first, and always the same for the same occasion. For a player who
// `meetsOddPlayers`, four odd ones come first.
std::vector<PlayerNo> SomeOf(const Player& player, std::vector<PlayerNo> people, std::uint64_t occasion,
                             std::uint32_t count);

// ---- between them and the player

EnumRelation RelationTo(const Player& player, PlayerNo who);
void SetRelation(Player& player, PlayerNo who, EnumRelation relation);
std::vector<PlayerNo> FollowedPlayers(const Player& player);  // here and in the next, the newest first
std::vector<PlayerNo> FollowersOf(const Player& player);

bool HasLikedToday(const Player& player, PlayerNo who);
// Adds what others have done since the last call. Some of the players he follows follow back, and now and then somebody
// from his circle starts to follow him. Likes come from followers, and from some of the players he liked the day
// before; the last hundred are kept.
void AddNewLikesAndFollowers(Player& player);

// ---- what they do

// A number from 0 up to, but not including, `below`: always the same for the same player and occasion.
std::uint32_t FixedRandom(PlayerNo who, std::uint64_t occasion, std::uint32_t below);

// Lent to the player for a raid: complete tags, in which the tables know everything except one rider and one accessory
// of WithUnknownRider. Every sixth party has only two tags.
Ref<CommonRaidSupportParty> SupportPartyOf(PlayerNo who);
std::uint32_t SupportPowerOf(const String& tower, PlayerNo who);  // counts only tags that the tables know

}  // namespace sandbox
}  // namespace velden
