#include "sandbox/player/other_players.h"

#include <charconv>
#include <cmath>

#include "api/shared/relation.h"
#include "basics/id.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "sandbox/rule.h"
#include "sandbox/rules/user.h"

namespace velden::sandbox {
namespace {

constexpr auto UserIdHeader = "player_";
constexpr std::uint32_t FirstFriendId = 200'000'000;
constexpr PlayerNo LastOfTheBest = 200;

enum Occasion : std::uint64_t { NAME, RIDER, TAVRIN, EMBLEM, COMMENT, LIKED, LOGIN, LIKE, LIKE_BACK, FOLLOW, VISIT };

template <std::size_t Size>
const char* OneOf(const char* const (&texts)[Size], std::uint32_t chance) {
  return texts[chance % Size];
}

String CommentOf(PlayerNo who) {
  constexpr const char* Comments[] = {"",
                                      "よろしくお願いします！",
                                      "毎日まったり遊んでいます。",
                                      "フォローはお気軽にどうぞ！",
                                      "いいね、いつもありがとう！",
                                      "塔のてっぺんを目指しています。",
                                      "うちのタヴリンがいちばんかわいい。",
                                      "風の谷で釣りをしています。\n夜にいることが多いです。",
                                      "守護竜戦、がんばりましょう！",
                                      "のんびり育成中。"};
  return OneOf(Comments, FixedRandom(who, COMMENT, 10'000));
}

std::uint32_t NumberIn(std::string_view text) {  // 0: it isn't a number
  std::uint32_t number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

template <class Rows>
const auto& RowFor(const Rows& rows, PlayerNo who, Occasion occasion) {
  return *rows[FixedRandom(who, occasion, static_cast<std::uint32_t>(rows.Count()))];
}

PlayerProfile OwnProfile(const Player& player) {
  return {.userId = player.id,
          .friendId = FriendId,
          .name = player.name,
          .comment = player.comment,
          .level = player.Level(),
          .power = player.bestPower,
          .likes = player.likeCount,
          .rider = player.favoriteRider,
          .tavrin = player.favoriteTavrin,
          .emblem = player.emblem,
          .lastLoginAt = Now(),
          .relation = EnumRelation::OWN};
}

// `side` is FOLLOW or FOLLOWER. A PAIR counts as both.
std::vector<PlayerNo> Related(const Player& player, EnumRelation side) {
  std::vector<PlayerNo> others;
  for (auto& relation : player.relations)
    if (relation->kind & Number(side) && relation->kind != Number(EnumRelation::BLOCK)) others.push_back(relation->who);
  std::ranges::reverse(others);
  return others;
}

}  // namespace

std::uint32_t FixedRandom(PlayerNo who, std::uint64_t occasion, std::uint32_t below) {
  std::uint64_t mixed = (who + occasion * 0x9E3779B97F4A7C15ull + 1) * 0xBF58476D1CE4E5B9ull;
  mixed = (mixed ^ mixed >> 31) * 0x94D049BB133111EBull;
  return static_cast<std::uint32_t>((mixed ^ mixed >> 32) % below);
}

// ---- who they are

String UserIdOf(PlayerNo who) { return UserIdHeader + ToText(who); }

PlayerNo PlayerByUserId(const Player& player, const String& userId) {
  if (userId == player.id) return Self;
  std::uint32_t who = NumberIn(userId.StartsWith(UserIdHeader) ? userId.view().substr(std::strlen(UserIdHeader)) : "");
  Require(who >= 1 && who <= OtherPlayerCount && userId == UserIdOf(who), "ユーザーが見つかりません。");
  return who;
}

PlayerNo PlayerByFriendId(const String& friendId) {
  std::uint32_t number = NumberIn(friendId.view());
  return number > FirstFriendId && number <= FirstFriendId + OtherPlayerCount ? number - FirstFriendId : 0;
}

String NameOf(PlayerNo who) {
  if (who == odd::LongestName) return "ファイヤードラゴンズ";
  if (who == odd::NameWithMarkup) return "<b>ムギ</b>";
  constexpr const char* Titles[] = {"",       "",     "",         "",     "",     "",       "",     "朝焼けの",
                                    "旅する", "眠い", "はらぺこ", "森の", "月夜", "のんき", "北の", "小さな"};
  constexpr const char* Names[] = {"ナツメ", "コハル", "ルカ",     "トワ",   "しずく", "ミナト", "ユズ",   "シオン",
                                   "くるみ", "レオン", "アキラ",   "すばる", "イブキ", "もみじ", "カナタ", "ソラ",
                                   "ほたる", "ハヤト", "リンネ",   "ツバメ", "おこめ", "クロエ", "なずな", "ヒバリ",
                                   "ギンジ", "マロン", "ことり",   "ノエル", "さくら", "ゼン",   "ひなた", "フウカ",
                                   "Luna",   "Kei",    "SORA",     "Noah",   "風丸",   "凪",     "月島",   "紅葉",
                                   "竜之介", "星野",   "ラーメン", "たぬき", "メロン", "こむぎ", "すずめ", "クジラ"};
  constexpr const char* Tails[] = {"", "", "", "", "", "", "", "", "丸", "っち", "子", "2号", "★", "♪", "７", "ー"};
  std::uint32_t chance = FixedRandom(who, NAME, 1 << 30);
  return String(OneOf(Titles, chance)) + OneOf(Names, chance >> 4) + OneOf(Tails, chance >> 20);
}

// Power falls quickly among the best, down to a beginner's for the last.
std::uint32_t PowerOf(PlayerNo who) {
  constexpr double Best = 112'000, Fall = 0.21;
  return static_cast<std::uint32_t>(Best * std::pow(who, -Fall) * (1 - 0.95 * who / OtherPlayerCount));
}

// Two emblems are only for the best of a season. Each further step of rarity is for half as many players.
std::vector<String> EmblemsOf(PlayerNo who) {
  constexpr const char* OfTheBest[] = {"arena_hundred", "first_climber"};
  std::vector<String> emblems;
  if (who == odd::WithoutEmblem) return emblems;
  for (std::uint64_t lot = Occasion::EMBLEM << 8; auto& row : MasterItemEmblem::Instance().Records()) {
    bool isForTheBest = std::ranges::count(OfTheBest, row.Id), isFirst = emblems.empty();
    bool isInReach = who <= (isForTheBest ? LastOfTheBest : OtherPlayerCount >> (row.MasterItemRarityId - 1));
    if (isFirst || (isInReach && (isForTheBest || FixedRandom(who, ++lot, 2)))) emblems.push_back(row.Id);
  }
  return emblems;
}

PlayerProfile ProfileOf(const Player& player, PlayerNo who) {
  if (who == Self) return OwnProfile(player);
  constexpr std::uint32_t MaxLevel = 100;
  constexpr std::uint64_t PauseOfDaily = 6 * 3600, MostDaysAway = 40;  // between two logins
  PlayerProfile profile{.userId = UserIdOf(who),
                        .friendId = ToText(FirstFriendId + who),
                        .name = NameOf(who),
                        .comment = CommentOf(who),
                        .power = PowerOf(who),
                        .relation = RelationTo(player, who)};
  profile.level = std::clamp(profile.power / 1'000, 1u, MaxLevel);
  const auto& riders = MasterRiderCategory::Instance().Records();
  profile.rider = RowFor(riders, who, Occasion::RIDER).Id;
  profile.tavrin = RowFor(riders, who, Occasion::TAVRIN).MasterTavrinId;
  auto emblems = EmblemsOf(who);
  profile.emblem =
      emblems.empty() ? NoId : emblems[FixedRandom(who, Occasion::EMBLEM, static_cast<std::uint32_t>(emblems.size()))];
  if (player.meetsOddPlayers && who == odd::WithoutTag) profile.rider = profile.tavrin = NoId;
  if (player.meetsOddPlayers && who == odd::WithUnknownRider)
    profile.rider = profile.tavrin = profile.emblem = NotYetKnown;

  std::uint64_t today = Current(Period::DAY).start / Day;
  auto days = static_cast<std::uint32_t>(today % 5'000);  // each day adds a few likes
  profile.likes = days * (1 + profile.level / 20) + FixedRandom(who, LIKED, 499) + HasLikedToday(player, who);
  std::uint64_t pause = PlaysDaily(who) ? PauseOfDaily : Day * (2 + FixedRandom(who, LOGIN, MostDaysAway));
  profile.lastLoginAt = Now() - (Now() + FixedRandom(who, LOGIN, Day)) % pause;
  return profile;
}

// ---- groups

std::uint32_t PowerRankOf(const Player& player) {
  PlayerNo above = 0;
  for (std::uint32_t step = 1 << 14; step; step /= 2)
    if (above + step <= OtherPlayerCount && PowerOf(above + step) > player.bestPower) above += step;
  return above + 1;
}

PlayerNo PlayerAtRank(const Player& player, std::uint32_t rank) {
  std::uint32_t own = PowerRankOf(player);
  return rank == own ? Self : rank < own ? rank : rank - 1;
}

bool PlaysDaily(PlayerNo who) { return who <= LastOfTheBest || FixedRandom(who, LOGIN, 4); }

std::vector<PlayerNo> DailyPlayers(PlayerNo first, PlayerNo last) {
  std::vector<PlayerNo> players;
  for (PlayerNo who = first; who <= last; ++who)
    if (PlaysDaily(who)) players.push_back(who);
  return players;
}

std::vector<PlayerNo> BestPlayers() { return DailyPlayers(1, LastOfTheBest); }

std::vector<PlayerNo> CircleOf(const Player& player) {
  constexpr PlayerNo Size = 80;
  PlayerNo first = Size / 2, rank = PowerRankOf(player);
  while (2 * first <= rank) first *= 2;
  return DailyPlayers(first, first + Size - 1);
}

std::vector<PlayerNo> SomeOf(const Player& player, std::vector<PlayerNo> people, std::uint64_t occasion,
                             std::uint32_t count) {
  std::vector<PlayerNo> some;
  if (player.meetsOddPlayers) some = {odd::LongestName, odd::WithoutEmblem, odd::WithoutTag, odd::WithUnknownRider};
  std::erase_if(people, [&](PlayerNo who) { return std::ranges::count(some, who); });
  std::ranges::sort(people, {}, [=](PlayerNo who) { return FixedRandom(who, occasion, UINT32_MAX); });
  people.resize(std::min(people.size(), count - some.size()));
  std::ranges::sort(people);
  some.insert(some.end(), people.begin(), people.end());
  return some;
}

// ---- between them and the player

EnumRelation RelationTo(const Player& player, PlayerNo who) {
  if (who == Self) return EnumRelation::OWN;
  auto* relation = player.relations.Find([&](auto& held) { return held->who == who; });
  return relation ? static_cast<EnumRelation>((*relation)->kind) : EnumRelation::NONE;
}

void SetRelation(Player& player, PlayerNo who, EnumRelation relation) {
  auto* held = player.relations.Find([&](auto& other) { return other->who == who; });
  if (held)
    **held = {who, Number(relation)};
  else
    Append(player.relations, {who, Number(relation), relation == EnumRelation::FOLLOW ? Now() : 0});
  player.relations.RemoveAll([](auto& other) { return !other->kind; });
}

std::vector<PlayerNo> FollowedPlayers(const Player& player) { return Related(player, EnumRelation::FOLLOW); }
std::vector<PlayerNo> FollowersOf(const Player& player) { return Related(player, EnumRelation::FOLLOWER); }

bool HasLikedToday(const Player& player, PlayerNo who) {
  return player.givenLikes.Any([&](auto& like) { return like->who == who && like->at >= Current(Period::DAY).start; });
}

// Each newly followed player decides once, on the next day, whether he follows back. A follower who was removed later
// doesn't return.
template <class HasVisited>
static void WinFollowers(Player& player, std::uint64_t day, HasVisited hasVisited) {
  constexpr std::uint32_t OneOfSoManyFollowed = 3, OneInSoManyDays = 3;
  for (auto& relation : player.relations)
    if (relation->followedAt && relation->followedAt < day && hasVisited(relation->who)) {
      relation->followedAt = 0;
      if (relation->kind == Number(EnumRelation::FOLLOW) && !FixedRandom(relation->who, FOLLOW, OneOfSoManyFollowed))
        relation->kind = Number(EnumRelation::PAIR);
    }
  auto circle = CircleOf(player);
  PlayerNo who = circle[FixedRandom(Self, FOLLOW + day, static_cast<std::uint32_t>(circle.size()))];
  if (hasVisited(who) && RelationTo(player, who) == EnumRelation::NONE &&
      !FixedRandom(who, FOLLOW + day, OneInSoManyDays))
    SetRelation(player, who, EnumRelation::FOLLOWER);
}

static std::vector<PlayerNo> LikersOf(const Player& player, std::uint64_t day) {
  constexpr std::uint32_t OneInSoManyDays = 12, OneOfSoManyLiked = 3;
  std::vector<PlayerNo> likers = FollowersOf(player);
  std::erase_if(likers, [=](PlayerNo who) { return FixedRandom(who, LIKE + day, OneInSoManyDays); });
  for (auto& like : player.givenLikes) {
    bool isOfTheDayBefore = like->at < day && like->at + Day >= day;
    if (isOfTheDayBefore && !FixedRandom(like->who, LIKE_BACK + day, OneOfSoManyLiked) &&
        !std::ranges::count(likers, like->who))
      likers.push_back(like->who);
  }
  return likers;
}

void AddNewLikesAndFollowers(Player& player) {
  constexpr std::uint64_t DaysMadeUpFor = 14;
  constexpr int KeptLikes = 100;
  std::uint64_t now = Now(), today = Current(Period::DAY).start, since = player.likesAt ? player.likesAt : now;
  std::vector<Like> likes;
  for (std::uint64_t day = today - (DaysMadeUpFor - 1) * Day; day <= today; day += Day) {
    auto visitOf = [=](PlayerNo who) { return day + FixedRandom(who, VISIT + day, Day); };
    auto hasVisited = [&](PlayerNo who) { return PlaysDaily(who) && visitOf(who) > since && visitOf(who) <= now; };
    WinFollowers(player, day, hasVisited);
    for (PlayerNo who : LikersOf(player, day))
      if (hasVisited(who)) likes.push_back({who, visitOf(who)});
  }
  std::ranges::sort(likes, {}, &Like::at);
  for (auto& like : likes) Append(player.likes, like);
  while (player.likes.Count() > KeptLikes) player.likes.RemoveAt(0);
  player.likeCount += static_cast<std::uint32_t>(likes.size());
  player.likesAt = now;
}

}  // namespace velden::sandbox
