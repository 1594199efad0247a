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
constexpr PersonNo LastOfTheBest = 200;

enum Occasion : std::uint64_t { NAME, RIDER, TAVRIN, EMBLEM, COMMENT, LIKED, LOGIN, LIKE, LIKE_BACK, FOLLOW, VISIT };

template <std::size_t Size>
const char* OneOf(const char* const (&texts)[Size], std::uint32_t chance) {
  return texts[chance % Size];
}

String CommentOf(PersonNo who) {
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

std::uint32_t NumberIn(std::string_view text) {  // 0: it is none
  std::uint32_t number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

template <class Rows>
const auto& RowFor(const Rows& rows, PersonNo who, Occasion occasion) {
  return *rows[FixedRandom(who, occasion, static_cast<std::uint32_t>(rows.Count()))];
}

Person Myself(const Player& player) {
  return {.userId = player.id,
          .friendId = GameId,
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

std::vector<PersonNo> Related(const Player& player, EnumRelation way) {
  std::vector<PersonNo> others;
  for (auto& relation : player.relations)
    if (relation->kind & Number(way) && relation->kind != Number(EnumRelation::BLOCK)) others.push_back(relation->who);
  std::ranges::reverse(others);
  return others;
}

}  // namespace

std::uint32_t FixedRandom(PersonNo who, std::uint64_t occasion, std::uint32_t below) {
  std::uint64_t mixed = (who + occasion * 0x9E3779B97F4A7C15ull + 1) * 0xBF58476D1CE4E5B9ull;
  mixed = (mixed ^ mixed >> 31) * 0x94D049BB133111EBull;
  return static_cast<std::uint32_t>((mixed ^ mixed >> 32) % below);
}

// ---- who they are

String UserIdOf(PersonNo who) { return UserIdHeader + ToText(who); }

PersonNo FindUser(const Player& player, const String& userId) {
  if (userId == player.id) return Self;
  std::uint32_t who = NumberIn(userId.StartsWith(UserIdHeader) ? userId.view().substr(std::strlen(UserIdHeader)) : "");
  Require(who >= 1 && who <= OtherPlayerCount && userId == UserIdOf(who), "ユーザーが見つかりません。");
  return who;
}

PersonNo FindFriend(const String& friendId) {
  std::uint32_t number = NumberIn(friendId.view());
  return number > FirstFriendId && number <= FirstFriendId + OtherPlayerCount ? number - FirstFriendId : 0;
}

String NameOf(PersonNo who) {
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

// It falls quickly among the best, and to a beginner's at the end.
std::uint32_t PowerOf(PersonNo who) {
  constexpr double Best = 112'000, Fall = 0.21;
  return static_cast<std::uint32_t>(Best * std::pow(who, -Fall) * (1 - 0.95 * who / OtherPlayerCount));
}

// The two that only the best of a season get are theirs alone. Each step of rarity is for half as many as the last.
std::vector<String> EmblemsOf(PersonNo who) {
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

Person PersonOf(const Player& player, PersonNo who) {
  if (who == Self) return Myself(player);
  constexpr std::uint32_t MaxLevel = 100;
  constexpr std::uint64_t Awake = 6 * 3600, Longest = 40;  // the others come back after weeks
  Person person{.userId = UserIdOf(who),
                .friendId = ToText(FirstFriendId + who),
                .name = NameOf(who),
                .comment = CommentOf(who),
                .power = PowerOf(who),
                .relation = RelationTo(player, who)};
  person.level = std::clamp(person.power / 1'000, 1u, MaxLevel);
  const auto& riders = MasterRiderCategory::Instance().Records();
  person.rider = RowFor(riders, who, Occasion::RIDER).Id;
  person.tavrin = RowFor(riders, who, Occasion::TAVRIN).MasterTavrinId;
  auto emblems = EmblemsOf(who);
  person.emblem =
      emblems.empty() ? NoId : emblems[FixedRandom(who, Occasion::EMBLEM, static_cast<std::uint32_t>(emblems.size()))];
  if (player.meetsOddPlayers && who == odd::WithoutTag) person.rider = person.tavrin = NoId;
  if (player.meetsOddPlayers && who == odd::WithUnknownRider)
    person.rider = person.tavrin = person.emblem = NotYetKnown;

  std::uint64_t today = Current(Period::DAY).start / Day;
  auto days = static_cast<std::uint32_t>(today % 5'000);  // a few more come every day
  person.likes = days * (1 + person.level / 20) + FixedRandom(who, LIKED, 499) + HasLikedToday(player, who);
  std::uint64_t pause = PlaysDaily(who) ? Awake : Day * (2 + FixedRandom(who, LOGIN, Longest));
  person.lastLoginAt = Now() - (Now() + FixedRandom(who, LOGIN, Day)) % pause;
  return person;
}

// ---- groups

std::uint32_t RankOf(const Player& player) {
  PersonNo above = 0;
  for (std::uint32_t step = 1 << 14; step; step /= 2)
    if (above + step <= OtherPlayerCount && PowerOf(above + step) > player.bestPower) above += step;
  return above + 1;
}

PersonNo PersonAtRank(const Player& player, std::uint32_t rank) {
  std::uint32_t own = RankOf(player);
  return rank == own ? Self : rank < own ? rank : rank - 1;
}

bool PlaysDaily(PersonNo who) { return who <= LastOfTheBest || FixedRandom(who, LOGIN, 4); }

std::vector<PersonNo> DailyPlayers(PersonNo first, PersonNo last) {
  std::vector<PersonNo> players;
  for (PersonNo who = first; who <= last; ++who)
    if (PlaysDaily(who)) players.push_back(who);
  return players;
}

std::vector<PersonNo> BestPlayers() { return DailyPlayers(1, LastOfTheBest); }

std::vector<PersonNo> CircleOf(const Player& player) {
  constexpr PersonNo Size = 80;
  PersonNo first = Size / 2, rank = RankOf(player);
  while (2 * first <= rank) first *= 2;
  return DailyPlayers(first, first + Size - 1);
}

std::vector<PersonNo> SomeOf(const Player& player, std::vector<PersonNo> people, std::uint64_t occasion,
                             std::uint32_t count) {
  std::vector<PersonNo> some;
  if (player.meetsOddPlayers) some = {odd::LongestName, odd::WithoutEmblem, odd::WithoutTag, odd::WithUnknownRider};
  std::erase_if(people, [&](PersonNo who) { return std::ranges::count(some, who); });
  std::ranges::sort(people, {}, [=](PersonNo who) { return FixedRandom(who, occasion, UINT32_MAX); });
  people.resize(std::min(people.size(), count - some.size()));
  std::ranges::sort(people);
  some.insert(some.end(), people.begin(), people.end());
  return some;
}

// ---- between them and the player

EnumRelation RelationTo(const Player& player, PersonNo who) {
  if (who == Self) return EnumRelation::OWN;
  auto* relation = player.relations.Find([&](auto& held) { return held->who == who; });
  return relation ? static_cast<EnumRelation>((*relation)->kind) : EnumRelation::NONE;
}

void Relate(Player& player, PersonNo who, EnumRelation relation) {
  auto* held = player.relations.Find([&](auto& other) { return other->who == who; });
  if (held)
    **held = {who, Number(relation)};
  else
    Append(player.relations, {who, Number(relation), relation == EnumRelation::FOLLOW ? Now() : 0});
  player.relations.RemoveAll([](auto& other) { return !other->kind; });
}

std::vector<PersonNo> FollowsOf(const Player& player) { return Related(player, EnumRelation::FOLLOW); }
std::vector<PersonNo> FollowersOf(const Player& player) { return Related(player, EnumRelation::FOLLOWER); }

bool HasLikedToday(const Player& player, PersonNo who) {
  return player.givenLikes.Any([&](auto& like) { return like->who == who && like->at >= Current(Period::DAY).start; });
}

// Whom he has begun to follow decides once, the day after: who is removed later doesn't come back by himself.
template <class HasCome>
static void WinFollowers(Player& player, std::uint64_t day, HasCome hasCome) {
  constexpr std::uint32_t OneOfSoManyFollowed = 3, OneInSoManyDays = 3;
  for (auto& relation : player.relations)
    if (relation->followedAt && relation->followedAt < day && hasCome(relation->who)) {
      relation->followedAt = 0;
      if (relation->kind == Number(EnumRelation::FOLLOW) && !FixedRandom(relation->who, FOLLOW, OneOfSoManyFollowed))
        relation->kind = Number(EnumRelation::PAIR);
    }
  auto circle = CircleOf(player);
  PersonNo who = circle[FixedRandom(Self, FOLLOW + day, static_cast<std::uint32_t>(circle.size()))];
  if (hasCome(who) && RelationTo(player, who) == EnumRelation::NONE && !FixedRandom(who, FOLLOW + day, OneInSoManyDays))
    Relate(player, who, EnumRelation::FOLLOWER);
}

static std::vector<PersonNo> LikersOf(const Player& player, std::uint64_t day) {
  constexpr std::uint32_t OneInSoManyDays = 12, OneOfSoManyLiked = 3;
  std::vector<PersonNo> likers = FollowersOf(player);
  std::erase_if(likers, [=](PersonNo who) { return FixedRandom(who, LIKE + day, OneInSoManyDays); });
  for (auto& like : player.givenLikes) {
    bool isOfTheDayBefore = like->at < day && like->at + Day >= day;
    if (isOfTheDayBefore && !FixedRandom(like->who, LIKE_BACK + day, OneOfSoManyLiked) &&
        !std::ranges::count(likers, like->who))
      likers.push_back(like->who);
  }
  return likers;
}

void AddNewLikesAndFollowers(Player& player) {
  constexpr std::uint64_t Remembered = 14;
  constexpr int KeptLikes = 100;
  std::uint64_t now = Now(), today = Current(Period::DAY).start, since = player.likesAt ? player.likesAt : now;
  std::vector<Like> likes;
  for (std::uint64_t day = today - (Remembered - 1) * Day; day <= today; day += Day) {
    auto visitOf = [=](PersonNo who) { return day + FixedRandom(who, VISIT + day, Day); };
    auto hasCome = [&](PersonNo who) { return PlaysDaily(who) && visitOf(who) > since && visitOf(who) <= now; };
    WinFollowers(player, day, hasCome);
    for (PersonNo who : LikersOf(player, day))
      if (hasCome(who)) likes.push_back({who, visitOf(who)});
  }
  std::ranges::sort(likes, {}, &Like::at);
  for (auto& like : likes) Append(player.likes, like);
  while (player.likes.Count() > KeptLikes) player.likes.RemoveAt(0);
  player.likeCount += static_cast<std::uint32_t>(likes.size());
  player.likesAt = now;
}

}  // namespace velden::sandbox
