// The players that he follows, his followers, searches for players, and likes in both directions.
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

Array<Ref<CommonOtherSummary>> ViewsOf(const Player& player, const std::vector<PlayerNo>& others) {
  auto views = Array<Ref<CommonOtherSummary>>::OfLength(static_cast<int>(others.size()));
  for (int i = 0; PlayerNo who : others) views[i++] = New<CommonOtherSummary>(ViewOf<CommonOtherSummary>(player, who));
  return views;
}

// `side` is FOLLOW or FOLLOWER. A PAIR has both.
bool Has(EnumRelation relation, EnumRelation side) { return Number(relation) & Number(side); }

// Ends one side of the relation, and returns the remaining relation.
std::uint32_t EndRelation(Player& player, const String& userId, EnumRelation side) {
  PlayerNo who = PlayerByUserId(player, userId);
  EnumRelation relation = RelationTo(player, who);
  Require(relation <= EnumRelation::PAIR && Has(relation, side), "すでに解除されています。",
          EnumErrorCode::FRIEND_INVALID_RELATION);
  SetRelation(player, who, static_cast<EnumRelation>(Number(relation) - Number(side)));
  return Number(RelationTo(player, who));
}

// Each player once, the latest first.
std::vector<PlayerNo> LikersSince(const Player& player, std::uint64_t time) {
  std::vector<PlayerNo> likers;
  for (int i = player.likes.Count() - 1; i >= 0 && player.likes[i]->at > time; --i)
    if (PlayerNo who = player.likes[i]->who; !std::ranges::count(likers, who)) likers.push_back(who);
  return likers;
}

}  // namespace

// ---- lists

VELDEN_RULE(FriendFollows) { out.FollowsArray = ViewsOf(player, FollowedPlayers(player)); }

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
  std::vector<PlayerNo> blocked;
  for (auto& relation : player.relations)
    if (relation->kind == Number(EnumRelation::BLOCK)) blocked.push_back(relation->who);
  out.BlocksArray = ViewsOf(player, blocked);
}

VELDEN_RULE(FriendFollowsRanking) {
  std::vector<PlayerNo> ranked = FollowedPlayers(player);
  ranked.push_back(Self);
  auto powerOf = [&](PlayerNo who) { return who == Self ? player.bestPower : PowerOf(who); };
  std::ranges::sort(ranked, std::greater(), powerOf);
  for (std::uint32_t rank = 1; PlayerNo who : ranked)
    Append(out.RankingInfosArray, ViewOf<CommonCombatPowerRankingInfo>(player, who, {.Rank = rank++}));
}

// ---- searches

VELDEN_RULE(FriendSearchFriendId) {
  if (in.FriendId == FriendId) out.SearchResultsArray = ViewsOf(player, {Self});
  if (PlayerNo who = PlayerByFriendId(in.FriendId)) out.SearchResultsArray = ViewsOf(player, {who});
}

// Names that match exactly come first.
VELDEN_RULE(FriendSearchName) {
  std::vector<PlayerNo> found, alike;
  for (PlayerNo who = Self; who <= OtherPlayerCount; ++who) {
    String name = who == Self ? player.name : NameOf(who);
    if (name.Contains(in.Name.view())) (name == in.Name ? found : alike).push_back(who);
  }
  found.insert(found.end(), alike.begin(), alike.end());
  if (found.size() > MostFound) found.resize(MostFound);
  out.SearchResultsArray = ViewsOf(player, found);
}

// The players nearest in power who have played lately.
VELDEN_RULE(FriendSearchRecommends) {
  constexpr int Offered = 20;
  constexpr std::uint64_t Lately = 3 * Day;
  std::vector<PlayerNo> found;
  int rank = static_cast<int>(PowerRankOf(player)), steps = 2 * static_cast<int>(OtherPlayerCount);
  for (int step = 0; step < steps && found.size() < Offered; ++step) {
    int who = step % 2 ? rank + step / 2 : rank - 1 - step / 2;
    if (who < 1 || who > static_cast<int>(OtherPlayerCount)) continue;
    PlayerProfile profile = ProfileOf(player, static_cast<PlayerNo>(who));
    bool isNew = profile.relation == EnumRelation::NONE || profile.relation == EnumRelation::FOLLOWER;
    if (isNew && profile.lastLoginAt + Lately > Now()) found.push_back(static_cast<PlayerNo>(who));
  }
  out.SearchResultsArray = ViewsOf(player, found);
}

// ---- relations

VELDEN_RULE(FriendFollow) {
  PlayerNo who = PlayerByUserId(player, in.TargetUserId);
  EnumRelation relation = RelationTo(player, who);
  Require(relation <= EnumRelation::PAIR, "このユーザーはフォローできません。",
          EnumErrorCode::FRIEND_CAN_NOT_BE_FOLLOWED);
  Require(!Has(relation, EnumRelation::FOLLOW), "すでにフォローしています。", EnumErrorCode::FRIEND_ALREADY_FOLLOWED);
  Require(FollowedPlayers(player).size() < MostFollows, "これ以上フォローできません。",
          EnumErrorCode::FRIEND_TOO_MANY_FOLLOWED);
  SetRelation(player, who, static_cast<EnumRelation>(Number(relation) + Number(EnumRelation::FOLLOW)));
  NoteDeed(player, Deed::FRIEND_FOLLOW_COUNT);
  out.Relation = Number(RelationTo(player, who));
}

VELDEN_RULE(FriendUnFollow) { out.Relation = EndRelation(player, in.TargetUserId, EnumRelation::FOLLOW); }
VELDEN_RULE(FriendKickFollower) { out.Relation = EndRelation(player, in.TargetUserId, EnumRelation::FOLLOWER); }

// ---- likes

// Each player can be liked once a day, and nobody can like himself. The answer includes players who were already liked,
// since this device may not know that yet.
VELDEN_RULE(LikeExecute) {
  constexpr int MostAtOnce = 100;
  Require(in.TargetUserIdsArray.Count() <= MostAtOnce, "一度に贈れる「いいね」の数を超えています。",
          EnumErrorCode::FRIEND_TOO_MANY_LIKES_AT_ONCE);
  player.givenLikes.RemoveAll([](auto& like) { return like->at + Day < Current(Period::DAY).start; });
  auto liked = List<String>::Empty();
  int before = player.givenLikes.Count();
  for (auto& userId : in.TargetUserIdsArray) {
    PlayerNo who = PlayerByUserId(player, userId);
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
