// The player whom no screen has been drawn for.
#include "master/highest.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/system/user.h"
#include "master/tavrins/tavrin_growth.h"
#include "sandbox/player/limits.h"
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
  player.comment = "<color=red>ヤッホー！</color>😊\n{0} %s <size=200>ラーメン大好き</size>";
  for (std::size_t i = 0; auto& tavrin : player.tavrins) tavrin->nickName = Names[i++ % std::size(Names)];
  for (std::size_t i = 0; auto& party : player.parties) party->name = Names[i++ % std::size(Names)];
}

void FillEveryPouch(SandboxPlayer& player) {
  constexpr std::uint32_t HighestLimit = 999'999'999, Enough = 9'999;  // of what has no limit
  for (auto& item : player.items)
    if (item->type != EnumItemType::ORB) {
      std::uint32_t room = RoomFor(player, item->type, item->id);
      item->amount += room > HighestLimit ? Enough : room;
    }
  player.Give({{EnumItemType::ACCESSORY, "red_scarf", RoomFor(player, EnumItemType::ACCESSORY, "red_scarf")}});
  constexpr std::uint32_t FromTheOtherPlatform = 1'234;
  for (const char* id : {"2--1", "2--2"}) player.items.Add(New<Item>(EnumItemType::ORB, id, FromTheOtherPlatform));
  player.Give({Orbs(RoomFor(player, EnumItemType::ORB, "1"))});
}

void RaiseToTheTop(SandboxPlayer& player) {
  for (auto& rider : player.riders) {
    auto row = MasterRider::Instance().Get(rider->id);
    rider->maxLevel = HighestOf<MasterRiderLevelExp>(row->MasterRiderLevelExpId, &MasterRiderLevelExpRecord::Level);
    rider->level = rider->maxLevel;
    rider->trust = GrowthRules::GetRiderTrustMaxLevel(row->MasterRiderCategoryId);
  }
  for (auto& tavrin : player.tavrins) tavrin->level = tavrin->maxLevel = LevelCaps::GetTavrinMaxLevel();
  while (player.Level() < Highest(MasterUserLevelExp::Instance().Records(), &MasterUserLevelExpRecord::Id))
    player.GiveExp(MasterUserLevelExp::Instance().Get(player.Level())->Exp);
  player.GiveStamina(Define(EnumDefine::STAMINA_LIMIT));
  player.likeCount = 9'999'999;
}

}  // namespace

SandboxPlayer PlayerWithOddities() {
  constexpr std::uint32_t PastTheTop = 137, Progress = 1'234, OrdersRate = 12'345;
  SandboxPlayer player = PlayerInTower(PastTheTop, Progress);
  ServerSide side;
  player.hasQuestsWithoutDates = true;
  for (auto& order : player.orders) order->rate = OrdersRate;
  RaiseToTheTop(player);
  FillEveryPouch(player);
  NameOddly(player);
  NoteBestPower(player);
  return player;
}

}  // namespace velden
