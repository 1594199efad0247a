// The other players of the game: player n of 30,000 is worked out from n, the strongest first. 0 is the player himself.
// Any record that shows somebody is filled by ViewOf:
//
//   for (PersonNo who : FollowsOf(player)) Append(out.FollowsArray, ViewOf<CommonOtherSummary>(player, who));
//   Append(out.RankingListArray, ViewOf<CommonTowerTopClimberListContent>(player, who, {.Rank = 1, .ClimbedAt = at}));
//
// What one sees of a player follows from his place in that row. Most play every day. Only those do anything: they like
// and follow, fight beside the player, climb, and stand in the rankings of a season.
//
// Only what has happened between them and the player is stored (`relations`, `likes` and `givenLikes` of the player).
// What they do in the meantime follows from FixedRandom and the clock when somebody asks.
#pragma once
#include <vector>

#include "sandbox/player/player.h"

namespace velden {

struct CommonRaidRentalPartyInfo;
enum class EnumRelation : std::int32_t;

namespace sandbox {

using PersonNo = std::uint32_t;
inline constexpr PersonNo Self = 0, OtherPlayerCount = 30'000;

// Those that a screen may stumble over. All are among the strongest hundred. The last two are as others are, but for a
// player who `meetsOddPlayers`.
namespace odd {
inline constexpr PersonNo LongestName = 7, NameWithMarkup = 11, WithoutEmblem = 16, WithoutTag = 23,
                          WithUnknownRider = 31;
}
inline constexpr auto NotYetKnown = "not_yet_known";  // no table names it

struct Person {
  String userId, friendId, name, comment;
  std::uint32_t level = 1, power = 0, likes = 0;
  String rider, tavrin, emblem;  // the rider by its category
  std::uint64_t lastLoginAt = 0;
  EnumRelation relation{};
};
Person PersonOf(const Player& player, PersonNo who);
PersonNo FindUser(const Player& player, const String& userId);  // refuses the call where there is no such player
PersonNo FindFriend(const String& friendId);                    // one of the others; 0: there is none
String UserIdOf(PersonNo who);                                  // this and the next two: of one of the others
String NameOf(PersonNo who);
std::uint32_t PowerOf(PersonNo who);  // the seasoned player's is that of about the 650th

template <class View>
View ViewOf(const Player& player, PersonNo who, View view = {}) {
  Person person = PersonOf(player, who);
  if constexpr (requires { view.UserId; }) view.UserId = person.userId;
  if constexpr (requires { view.PlayerName; }) view.PlayerName = person.name;
  if constexpr (requires { view.Name; }) view.Name = person.name;
  if constexpr (requires { view.CommentMessage; }) view.CommentMessage = person.comment;
  if constexpr (requires { view.PlayerLevel; }) view.PlayerLevel = person.level;
  if constexpr (requires { view.UserLevel; }) view.UserLevel = person.level;
  if constexpr (requires { view.RiderCategoryId; }) view.RiderCategoryId = person.rider;
  if constexpr (requires { view.TavrinId; }) view.TavrinId = person.tavrin;
  if constexpr (requires { view.MasterEmblemId; }) view.MasterEmblemId = person.emblem;
  if constexpr (requires { view.EmblemId; }) view.EmblemId = person.emblem;
  if constexpr (requires { view.MaxTotalCombatPower; }) view.MaxTotalCombatPower = person.power;
  if constexpr (requires { view.TotalLikedCount; }) view.TotalLikedCount = person.likes;
  if constexpr (requires { view.LastLoginAt; }) view.LastLoginAt = person.lastLoginAt;
  if constexpr (requires { view.Relation; }) view.Relation = static_cast<std::uint32_t>(person.relation);
  return view;
}

std::vector<String> EmblemsOf(PersonNo who);  // as his strength allows; he wears one of them

// ---- groups

std::uint32_t RankOf(const Player& player);                       // by power among all, from 1
PersonNo PersonAtRank(const Player& player, std::uint32_t rank);  // that of a rank, up to OtherPlayerCount + 1

bool PlaysDaily(PersonNo who);  // the best do
std::vector<PersonNo> DailyPlayers(PersonNo first, PersonNo last);
std::vector<PersonNo> BestPlayers();
// A few dozen whom the player meets everywhere: they are about as strong as he is, and stay the same until his rank has
// halved.
std::vector<PersonNo> CircleOf(const Player& player);

// Drawn from these for an occasion, the strongest first. Who `meetsOddPlayers` finds four of them before all others.
std::vector<PersonNo> SomeOf(const Player& player, std::vector<PersonNo> people, std::uint64_t occasion,
                             std::uint32_t count);

// ---- between them and the player

EnumRelation RelationTo(const Player& player, PersonNo who);
void Relate(Player& player, PersonNo who, EnumRelation relation);
std::vector<PersonNo> FollowsOf(const Player& player);  // whom he follows; these lists begin with the newest
std::vector<PersonNo> FollowersOf(const Player& player);

bool HasLikedToday(const Player& player, PersonNo who);
// What others have done since the last time. Of those whom he follows some follow back, and now and then somebody of
// his circle begins to. Followers like him, and some of those whom he liked the day before. The last hundred likes are
// kept.
void AddNewLikesAndFollowers(Player& player);

// ---- what they do

// The same for the same person and occasion, below `below`.
std::uint32_t FixedRandom(PersonNo who, std::uint64_t occasion, std::uint32_t below);

// Lent to the player for a raid: whole tags of riders, tavrins, skills and accessories that the tables know, but for
// one rider and one accessory of WithUnknownRider. Every sixth has only two.
Ref<CommonRaidRentalPartyInfo> SupportPartyOf(PersonNo who);

}  // namespace sandbox
}  // namespace velden
