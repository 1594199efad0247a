#include "client/wanderer/beginnings.h"

#include "api/box/items.h"
#include "api/quest/arena_battle.h"
#include "engine/objects/world.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/players.h"
#include "sandbox/rules/missions.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

constexpr std::uint32_t AlmostThere = 9000;
constexpr std::int64_t Day = 86'400'000;

SandboxPlayer Climber(std::uint32_t floor, std::uint32_t progress) {
  SandboxPlayer player = PlayerInTower(floor, progress);
  sandbox::ServerSide side;
  MeetGroupBoss(player, *player.towers[0]);
  return player;
}
// In the last days of a tower, whose final ranking follows.
SandboxPlayer LateClimber() {
  constexpr std::int64_t DayBeforeItsEnd = 1'931'800'000'000;
  World::Current().startedAt = DayBeforeItsEnd;
  return Climber(12, AlmostThere);
}
// Among the best of the arena, whose results come in two days.
SandboxPlayer Champion() {
  constexpr std::uint32_t HighScore = 150'000;
  World::Current().startedAt += 5 * Day;
  SandboxPlayer player = SeasonedPlayer();
  sandbox::ServerSide side;
  auto tournament = sandbox::TournamentAgo(0);
  auto& run = EnterRun(player, tournament);
  for (auto& quest : QuestFamily::Of(EnumQuestCategory::BATTLE_ARENA_QUEST).GetQuestsOfNode(tournament.node))
    run.bests.Add(New<sandbox::ArenaBest>(quest->Id, New<CommonBattleArenaScoreInfo>(HighScore)));
  return player;
}
// Has points that are about to expire, a new emblem, the beginner's last mission to receive, and no ticket.
SandboxPlayer Latecomer() {
  constexpr std::uint32_t AllButOne = 39;
  World::Current().startedAt += 38 * Day;
  SandboxPlayer player = SeasonedPlayer();
  sandbox::ServerSide side;
  player.Give({{EnumItemType::ZUVE_POINT, "season_2026_3", 50}});
  player.emblems[0]->IsChecked = false;
  player.items.RemoveAll([](auto& held) { return held->type == EnumItemType::QUEST_TICKET; });
  SetBeginnerMissionsReceived(player, AllButOne);
  return player;
}

const std::vector<std::string_view> ToTheDragons{"_towerRaidButtonForHome", "_crossingButton", "_raidButton",
                                                 "_battleButton", "_raidPartyButton"};
const std::vector<std::string_view> ToTheRest{"_battleArenaButton",     "_rankingButton", "_beginnerMissionBtn",
                                              "_observeShortcutButton", "_copyButton",    "_pasteButton",
                                              "_dataMigrateButton",     "_prepareButton", "_passwordInputField",
                                              "_confirmInputField",     "_nextButton",    "_entryButton"};
const std::vector<Beginning> Seasoned{
    {SeasonedPlayer, {}},
    {PlayerWithOddities, {}},
    {[] { return Climber(30, AlmostThere); }, ToTheDragons},
    {Champion, ToTheRest},
    {[] { return Climber(101, 0); }, ToTheDragons},
    {LateClimber, ToTheDragons},
    {Latecomer, ToTheRest},
};

}  // namespace

const Beginning& BeginningOf(std::uint32_t seed) {
  static const Beginning newPlayer;
  return seed % 2 ? Seasoned[seed / 2 % Seasoned.size()] : newPlayer;
}

}  // namespace velden
