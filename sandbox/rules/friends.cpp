// Whom the player follows, who follows him, whom he can find, and likes both ways.
#include "api/friend/friend_calls.h"
#include "api/ranking/combat_power.h"
#include "api/shared/other_player.h"
#include "api/shared/page_info.h"
#include "api/shared/relation.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/other_players.h"
#include "sandbox/rules/user.h"

namespace velden::sandbox {
namespace {

constexpr int MostFollows = 100, MostFound = 100;

Array<Ref<CommonOtherSummary>> ViewsOf(const Player& player, const std::vector<PersonNo>& others) {
  auto views = Array<Ref<CommonOtherSummary>>::OfLength(static_cast<int>(others.size()));
  for (int i = 0; PersonNo who : others) views[i++] = New<CommonOtherSummary>(ViewOf<CommonOtherSummary>(player, who));
  return views;
}

bool Has(EnumRelation relation, EnumRelation way) { return Number(relation) & Number(way); }

// Takes one way out of the relation, and gives what is left.
std::uint32_t EndRelation(Player& player, const String& userId, EnumRelation way) {
  PersonNo who = FindUser(player, userId);
  EnumRelation relation = RelationTo(player, who);
  Require(relation <= EnumRelation::PAIR && Has(relation, way), "すでに解除されています。",
          EnumErrorCode::FRIEND_INVALID_RELATION);
  Relate(player, who, static_cast<EnumRelation>(Number(relation) - Number(way)));
  return Number(RelationTo(player, who));
}

// Each once, the latest first.
std::vector<PersonNo> LikersSince(const Player& player, std::uint64_t time) {
  std::vector<PersonNo> likers;
  for (int i = player.likes.Count() - 1; i >= 0 && player.likes[i]->at > time; --i)
    if (PersonNo who = player.likes[i]->who; !std::ranges::count(likers, who)) likers.push_back(who);
  return likers;
}

}  // namespace

// ---- lists

VELDEN_RULE(FriendFollows) { out.FollowsArray = ViewsOf(player, FollowsOf(player)); }

VELDEN_RULE(FriendFollowers) {
  constexpr std::uint32_t PerPage = 50;
  auto all = FollowersOf(player);
  auto count = static_cast<std::uint32_t>(all.size());
  std::uint32_t page = std::clamp(in.Page, 1u, std::max(1u, (count + PerPage - 1) / PerPage));
  auto first = all.begin() + (page - 1) * PerPage;
  out.FollowersArray = ViewsOf(player, {first, first + std::min(PerPage, count - (page - 1) * PerPage)});
  *out.PageInfo = {.Count = count,
                   .Next = static_cast<std::int32_t>(page) + 1,
                   .Prev = static_cast<std::int32_t>(page) - 1,
                   .PerPage = PerPage};
}

VELDEN_RULE(FriendBlockList) {
  std::vector<PersonNo> blocked;
  for (auto& relation : player.relations)
    if (relation->kind == Number(EnumRelation::BLOCK)) blocked.push_back(relation->who);
  out.BlocksArray = ViewsOf(player, blocked);
}

VELDEN_RULE(FriendFollowsRanking) {
  std::vector<PersonNo> ranked = FollowsOf(player);
  ranked.push_back(Self);
  auto powerOf = [&](PersonNo who) { return who == Self ? player.bestPower : PowerOf(who); };
  std::ranges::sort(ranked, std::greater(), powerOf);
  for (std::uint32_t rank = 1; PersonNo who : ranked)
    Append(out.RankingInfosArray, ViewOf<CommonCombatPowerRankingInfo>(player, who, {.Rank = rank++}));
}

// ---- searches

VELDEN_RULE(FriendSearchFriendId) {
  if (in.FriendId == GameId) out.SearchResultsArray = ViewsOf(player, {Self});
  if (PersonNo who = FindFriend(in.FriendId)) out.SearchResultsArray = ViewsOf(player, {who});
}

// Those who are called just that come first.
VELDEN_RULE(FriendSearchName) {
  std::vector<PersonNo> found, alike;
  for (PersonNo who = Self; who <= OtherPlayerCount; ++who) {
    String name = who == Self ? player.name : NameOf(who);
    if (name.Contains(in.Name.view())) (name == in.Name ? found : alike).push_back(who);
  }
  found.insert(found.end(), alike.begin(), alike.end());
  if (found.size() > MostFound) found.resize(MostFound);
  out.SearchResultsArray = ViewsOf(player, found);
}

// Those nearest in power who have played lately.
VELDEN_RULE(FriendSearchRecommends) {
  constexpr int Offered = 20;
  constexpr std::uint64_t Lately = 3 * Day;
  std::vector<PersonNo> found;
  int rank = static_cast<int>(RankOf(player)), steps = 2 * static_cast<int>(OtherPlayerCount);
  for (int step = 0; step < steps && found.size() < Offered; ++step) {
    int who = step % 2 ? rank + step / 2 : rank - 1 - step / 2;
    if (who < 1 || who > static_cast<int>(OtherPlayerCount)) continue;
    Person person = PersonOf(player, static_cast<PersonNo>(who));
    bool isNew = person.relation == EnumRelation::NONE || person.relation == EnumRelation::FOLLOWER;
    if (isNew && person.lastLoginAt + Lately > Now()) found.push_back(static_cast<PersonNo>(who));
  }
  out.SearchResultsArray = ViewsOf(player, found);
}

// ---- relations

VELDEN_RULE(FriendFollow) {
  PersonNo who = FindUser(player, in.TargetUserId);
  EnumRelation relation = RelationTo(player, who);
  Require(relation <= EnumRelation::PAIR, "このユーザーはフォローできません。",
          EnumErrorCode::FRIEND_CAN_NOT_FOLLOWING);
  Require(!Has(relation, EnumRelation::FOLLOW), "すでにフォローしています。", EnumErrorCode::FRIEND_ALREADY_FOLLOW);
  Require(FollowsOf(player).size() < MostFollows, "これ以上フォローできません。",
          EnumErrorCode::FRIEND_OVER_MAX_FOLLOW);
  Relate(player, who, static_cast<EnumRelation>(Number(relation) + Number(EnumRelation::FOLLOW)));
  NoteDeed(player, Deed::FRIEND_FOLLOW_COUNT);
  out.Relation = Number(RelationTo(player, who));
}

VELDEN_RULE(FriendUnFollow) { out.Relation = EndRelation(player, in.TargetUserId, EnumRelation::FOLLOW); }
VELDEN_RULE(FriendKickFollower) { out.Relation = EndRelation(player, in.TargetUserId, EnumRelation::FOLLOWER); }

// ---- likes

// Counts each once a day, and never the player himself. The answer also names those whom he has liked on another
// device, which this one can't know.
VELDEN_RULE(LikeExecute) {
  constexpr int MostAtOnce = 100;
  Require(in.TargetUserIdsArray.Count() <= MostAtOnce, "一度に贈れる「いいね」の数を超えています。",
          EnumErrorCode::FRIEND_OVER_MAX_LIKE_AT_ONCE);
  player.givenLikes.RemoveAll([](auto& like) { return like->at + Day < Current(Period::DAY).start; });
  auto liked = List<String>::Empty();
  int before = player.givenLikes.Count();
  for (auto& userId : in.TargetUserIdsArray) {
    PersonNo who = FindUser(player, userId);
    if (who == Self || liked.Contains(userId)) continue;
    if (!HasLikedToday(player, who)) Append(player.givenLikes, {who, Now()});
    liked.Add(userId);
  }
  int given = player.givenLikes.Count() - before;
  if (given) NoteDeed(player, Deed::FRIEND_LIKE_COUNT, static_cast<std::uint32_t>(given));
  out.LikedUserIdsArray = liked.ToArray();
}

VELDEN_RULE(LikeLastLikes) {
  AddNewLikesAndFollowers(player);
  out.LikedUsersArray = ViewsOf(player, LikersSince(player, player.likesSeenAt));
  out.Count = static_cast<std::uint32_t>(out.LikedUsersArray.Count());
  player.likesSeenAt = Now();
}

VELDEN_RULE(LikeLikedUsers) {
  AddNewLikesAndFollowers(player);
  out.LikedUsersArray = ViewsOf(player, LikersSince(player, 0));
}

}  // namespace velden::sandbox
