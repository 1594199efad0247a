// A player with everything that breaks layouts: long names, markup, full pouches, ids that no table knows.
#include "api/box/items.h"
#include "api/box/presents.h"
#include "api/observation/observation_calls.h"
#include "api/quest/arena_battle.h"
#include "api/shared/relation.h"
#include "api/tower/raid_groups.h"
#include "basics/id.h"
#include "master/highest.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/system/user.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/clock.h"
#include "sandbox/player/limits.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/players.h"
#include "sandbox/rule.h"
#include "sandbox/server_side.h"
#include "state/level_caps.h"
#include "state/roster/growth_rules.h"

namespace velden {
namespace {

using namespace sandbox;

constexpr auto LongestName = "ファイヤードラゴンズ", NameWithMarkup = "<b>ムーー</b>", NameWithEmoji = "ー<i>ミャー🐱";

void NameOddly(SandboxPlayer& player) {
  constexpr const char* Names[] = {NameWithMarkup, NameWithEmoji, LongestName};
  player.name = NameWithEmoji;
  SetRelation(player, odd::NameWithMarkup, EnumRelation::PAIR);
  player.comment = "<color=red>ヤッホー！</color>😊\n{0} %s <size=200>ラーメン大好き</size>";
  for (std::size_t i = 0; auto& tavrin : player.tavrins) tavrin->nickName = Names[i++ % std::size(Names)];
  for (std::size_t i = 0; auto& party : player.parties) party->name = Names[i++ % std::size(Names)];
}

void RaiseToTheTop(SandboxPlayer& player) {
  for (auto& rider : player.riders) {
    auto row = MasterRider::Instance().Get(rider->id);
    rider->maxLevel = HighestOf<MasterRiderLevelExp>(row->MasterRiderLevelExpId, &MasterRiderLevelExpRecord::Level);
    rider->level = rider->maxLevel;
    rider->trust = GrowthRules::TrustCap(row->MasterRiderCategoryId);
  }
  for (auto& tavrin : player.tavrins) tavrin->level = tavrin->maxLevel = LevelCaps::MaxTavrinLevel();
  while (player.Level() < Highest(MasterUserLevelExp::Instance().Records(), &MasterUserLevelExpRecord::Id))
    player.GiveExp(MasterUserLevelExp::Instance().Get(player.Level())->Exp);
  player.GiveStamina(ConstantOf(EnumDefine::STAMINA_LIMIT));
  player.likeCount = 9'999'999;
}

// One thing of each kind that the tables no longer know. The servers leave some of these out of their answers; the
// client must cope with the rest.
void GiveGoneContent(SandboxPlayer& player) {
  constexpr auto Gone = "last_years";
  constexpr std::uint64_t LastYear = 1'750'000'000, FarFuture = 4'000'000'000;
  using enum EnumItemType;
  for (auto type : {MISC, EVENT_POINT, GACHA_TICKET, QUEST_TICKET, STAMINA, MEMORY_STONE, CURRENCY, RIDER_GEM,
                    TAVRIN_GEM, RIDER_SCALE, TRUST_GIFT, CITY_BLESS, GEM_MEDAL, ACCESSORY_LEVEL_UP_ITEM,
                    ACCESSORY_PASSIVE_CHANGE, TAVRIN_EGG}) {
    player.items.Add(New<Item>(type, Gone, 5u));
    player.receivedPresents.Add(
        New<CommonBoxPresentReceived>(ToText(type), Number(type), Gone, 3u, "昨年の風見祭", LastYear));
  }
  std::uint64_t soon = sandbox::Now() + 7 * sandbox::Day;  // so that they head the list
  for (auto type : {MISC, RIDER, ACCESSORY, EMBLEM})
    player.presents.Add(New<CommonBoxPresent>("gone" + ToText(type), Number(type), Gone, 1u, "昨年の風見祭", soon));
  player.riders.Add(New<Rider>(Gone));
  player.tavrins.Add(New<Tavrin>(player.tavrins[0]->owner, Gone));
  player.accessories.Add(New<Accessory>("gone_accessory", Gone, NoId));
  player.accessories[0]->passiveSkill = Gone;
  player.proficiencies.Add(New<Proficiency>(Gone, 5u));
  player.partySkills.Add(New<LearnedPartySkill>(Gone, 1u));
  player.passes.Add(New<SpecialPass>(Gone, FarFuture));
  auto order = New<Order>(*player.orders[0]);  // fulfilled: an open one is dropped with its quest
  order->questId = Gone;
  order->clears = order->goal;
  player.orders.Add(order);
  player.emblems.Add(New<CommonBoxEmblem>(Gone, true));
  player.emblem = player.favoriteTavrin = Gone;

  sandbox::Party& party = *player.parties[0];  // things that he has chosen
  player.parties[1]->tags[0]->rider = Gone;
  player.parties[1]->tags[1]->tavrin = Gone;
  party.memoryStone = party.partySkill = Gone;
  Tag& tag = *party.tags[0];
  tag.riderSkill = tag.tavrinSkill1 = tag.tavrinSkill2 = tag.tagSkill = tag.cityBless = Gone;

  // Things that he has begun.
  player.heldDraw =
      New<GachaDraw>(Gone, Gone, List<String>{player.riders[0]->id, Gone}, Records<Item>{New<Item>(MISC, Gone)});
  player.observations[0]->PartyArray[0]->MasterRiderId = Gone;
  player.run = New<BattleRun>(BattleRun{.category = EnumQuestCategory::STORY_QUEST, .questId = Gone, .uniqueId = Gone});
  TowerRun& tower = *player.towers[0];
  tower.supporters.Add(odd::WithUnknownRider);
  tower.groupBoss = New<CommonRaidBossInfo>(CommonRaidBossInfo{.MasterRaidBossId = Gone, .MaxHp = 1, .CurrentHp = 1});
  tower.steps.Add(New<TowerStep>(TowerStep{.find = New<Item>(MISC, Gone)}));
  player.arenas.Add(
      New<ArenaRun>(ArenaRun{.node = TournamentMonthsAgo(0).node, .month = TournamentMonthsAgo(0).month}));
  player.arenas[player.arenas.Count() - 1]->bests.Add(New<ArenaBest>(Gone, New<CommonBattleArenaScoreInfo>()));
}

}  // namespace

void GiveAllThatFits(SandboxPlayer& player) {
  constexpr std::uint32_t HighestLimit = 999'999'999, Enough = 9'999;  // for items without a limit
  for (auto& item : player.items)
    if (item->type != EnumItemType::ORB) {
      std::uint32_t room = RoomFor(player, item->type, item->id);
      item->amount += room > HighestLimit ? Enough : room;
    }
  player.Give({{EnumItemType::ACCESSORY, "red_scarf", RoomFor(player, EnumItemType::ACCESSORY, "red_scarf")}});
  constexpr std::uint32_t OrbsOfOtherPlatform = 1'234;
  for (const char* id : {"2--1", "2--2"}) player.items.Add(New<Item>(EnumItemType::ORB, id, OrbsOfOtherPlatform));
  player.Give({Orbs(RoomFor(player, EnumItemType::ORB, "1"))});
}

SandboxPlayer PlayerWithOddities() {
  constexpr std::uint32_t FloorPastTheTop = 137, Progress = 1'234, OrderRate = 12'345;
  SandboxPlayer player = PlayerInTower(FloorPastTheTop, Progress);
  ServerSide side;
  player.hasQuestsWithoutDates = player.meetsOddPlayers = true;
  for (auto& order : player.orders) order->rate = OrderRate;
  RaiseToTheTop(player);
  GiveAllThatFits(player);
  NameOddly(player);
  NoteBestPower(player);
  GiveGoneContent(player);
  return player;
}

}  // namespace velden
