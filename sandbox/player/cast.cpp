#include "sandbox/player/cast.h"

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
constexpr std::uint32_t KeptLikes = 100;

enum Occasion : std::uint64_t { NAME, RIDER, TAVRIN, EMBLEM, COMMENT, LIKED, LOGIN, LIKE_DAY };

template <std::size_t Size>
const char* OneOf(const char* const (&texts)[Size], std::uint32_t chance) {
  return texts[chance % Size];
}

String CommentOf(Who who) {
  constexpr const char* Comments[] = {"",
                                      "よろしくお願いします！",
                                      "毎日まったり遊んでいます。",
                                      "フォローはお気軽にどうぞ！",
                                      "いいねは毎日お返しします。",
                                      "塔のてっぺんを目指しています。",
                                      "うちのタヴリンがいちばんかわいい。",
                                      "風の谷で釣りをしています。\n夜にいることが多いです。",
                                      "守護竜戦、がんばりましょう！",
                                      "のんびり育成中。"};
  return OneOf(Comments, Chance(who, COMMENT, 10'000));
}

std::uint32_t NumberIn(std::string_view text) {  // 0: it is none
  std::uint32_t number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

template <class Rows>
const auto& RowOf(const Rows& rows, Who who, Occasion occasion) {
  return *rows[Chance(who, occasion, static_cast<std::uint32_t>(rows.Count()))];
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

std::vector<Who> Related(const Player& player, EnumRelation way) {
  std::vector<Who> others;
  for (auto& relation : player.relations)
    if (relation->kind & Number(way) && relation->kind != Number(EnumRelation::BLOCK)) others.push_back(relation->who);
  std::ranges::reverse(others);
  return others;
}

}  // namespace

std::uint32_t Chance(Who who, std::uint64_t occasion, std::uint32_t below) {
  std::uint64_t mixed = (who + occasion * 0x9E3779B97F4A7C15ull + 1) * 0xBF58476D1CE4E5B9ull;
  mixed = (mixed ^ mixed >> 31) * 0x94D049BB133111EBull;
  return static_cast<std::uint32_t>((mixed ^ mixed >> 32) % below);
}

// ---- who they are

String UserIdOf(Who who) { return UserIdHeader + ToText(who); }

Who FindUser(const Player& player, const String& userId) {
  if (userId == player.id) return Self;
  std::uint32_t who = NumberIn(userId.StartsWith(UserIdHeader) ? userId.view().substr(std::strlen(UserIdHeader)) : "");
  Require(who >= 1 && who <= CastSize && userId == UserIdOf(who), "プレイヤーが見つかりません。");
  return who;
}

Who FindFriend(const String& friendId) {
  std::uint32_t number = NumberIn(friendId.view());
  return number > FirstFriendId && number <= FirstFriendId + CastSize ? number - FirstFriendId : 0;
}

String NameOf(Who who) {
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
  std::uint32_t chance = Chance(who, NAME, 1 << 30);
  return String(OneOf(Titles, chance)) + OneOf(Names, chance >> 4) + OneOf(Tails, chance >> 20);
}

// It falls quickly among the best, and to a beginner's at the end.
std::uint32_t PowerOf(Who who) {
  constexpr double Best = 112'000, Fall = 0.21;
  return static_cast<std::uint32_t>(Best * std::pow(who, -Fall) * (1 - 0.95 * who / CastSize));
}

Person PersonOf(const Player& player, Who who) {
  if (who == Self) return Myself(player);
  constexpr std::uint32_t MaxLevel = 100;
  constexpr std::uint64_t Awake = 6 * 3600, Longest = 40;  // most play every day, a few come back after weeks
  Person person{.userId = UserIdOf(who),
                .friendId = ToText(FirstFriendId + who),
                .name = NameOf(who),
                .comment = CommentOf(who),
                .power = PowerOf(who),
                .relation = RelationTo(player, who)};
  person.level = std::clamp(person.power / 1'000, 1u, MaxLevel);
  const auto& riders = MasterRiderCategory::Instance().Records();
  person.rider = RowOf(riders, who, RIDER).Id;
  person.tavrin = RowOf(riders, who, TAVRIN).MasterTavrinId;
  person.emblem = RowOf(MasterItemEmblem::Instance().Records(), who, EMBLEM).Id;
  if (who == odd::WithoutEmblem) person.emblem = NoId;
  if (player.meetsOddPlayers && who == odd::WithoutTag) person.rider = person.tavrin = NoId;
  if (player.meetsOddPlayers && who == odd::WithUnknownRider)
    person.rider = person.tavrin = person.emblem = NotYetKnown;

  std::uint64_t today = Current(Period::DAY).start / Day;
  auto days = static_cast<std::uint32_t>(today % 5'000);  // a few more come every day
  person.likes = days * (1 + Chance(who, LIKED, 4)) / 2 + Chance(who, LIKED, 499) + HasLikedToday(player, who);
  std::uint64_t pause = Chance(who, LOGIN, 4) ? Awake : Day * (1 + Chance(who, LOGIN, Longest));
  person.lastLoginAt = Now() - (Now() + Chance(who, LOGIN, Day)) % pause;
  return person;
}

// ---- groups

std::uint32_t RankOf(const Player& player) {
  Who above = 0;
  for (std::uint32_t step = 1 << 14; step; step /= 2)
    if (above + step <= CastSize && PowerOf(above + step) > player.bestPower) above += step;
  return above + 1;
}

Who WhoRanks(const Player& player, std::uint32_t rank) {
  std::uint32_t own = RankOf(player);
  return rank == own ? Self : rank < own ? rank : rank - 1;
}

std::vector<Who> SomeOf(std::uint32_t seed, std::uint32_t count) {
  std::vector<Who> some{odd::LongestName, odd::WithoutEmblem, odd::WithoutTag, odd::WithUnknownRider};
  for (std::uint64_t draw = 0; some.size() < count; ++draw)
    if (Who who = 1 + Chance(seed, draw, CastSize); !std::ranges::count(some, who)) some.push_back(who);
  some.resize(count);
  return some;
}

// ---- between them and the player

EnumRelation RelationTo(const Player& player, Who who) {
  if (who == Self) return EnumRelation::OWN;
  auto* relation = player.relations.Find([&](auto& held) { return held->who == who; });
  return relation ? static_cast<EnumRelation>((*relation)->kind) : EnumRelation::NONE;
}

void Relate(Player& player, Who who, EnumRelation relation) {
  auto* held = player.relations.Find([&](auto& other) { return other->who == who; });
  if (held)
    (*held)->kind = Number(relation);
  else
    Append(player.relations, {who, Number(relation)});
  player.relations.RemoveAll([](auto& other) { return !other->kind; });
}

std::vector<Who> FollowsOf(const Player& player) { return Related(player, EnumRelation::FOLLOW); }
std::vector<Who> FollowersOf(const Player& player) { return Related(player, EnumRelation::FOLLOWER); }

bool HasLikedToday(const Player& player, Who who) {
  return player.givenLikes.Any([&](auto& like) { return like->who == who && like->at >= Current(Period::DAY).start; });
}

void ReceiveLikes(Player& player) {
  constexpr std::uint64_t Remembered = 14;
  constexpr std::uint32_t OneInSoManyDays = 16;
  std::uint64_t now = Now(), today = Current(Period::DAY).start;
  std::vector<Like> came;
  for (std::uint64_t ago = 0; ago < Remembered; ++ago)
    for (Who who : FollowersOf(player)) {
      std::uint64_t day = today - ago * Day;
      if (Chance(who, LIKE_DAY + day, OneInSoManyDays)) continue;
      std::uint64_t at = day + Chance(who, day, Day);
      if (player.likesAt && at > player.likesAt && at <= now) came.push_back({who, at});
    }
  std::ranges::sort(came, {}, &Like::at);
  for (auto& like : came) Append(player.likes, like);
  while (player.likes.Count() > static_cast<int>(KeptLikes)) player.likes.RemoveAt(0);
  player.likeCount += static_cast<std::uint32_t>(came.size());
  player.likesAt = now;
}

}  // namespace velden::sandbox
