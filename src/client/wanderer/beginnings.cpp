#include "client/wanderer/beginnings.h"

#include "api/box/items.h"
#include "api/quest/arena_battle.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/world.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/players.h"
#include "sandbox/rules/missions.h"
#include "sandbox/server_side.h"

namespace velden {
namespace {

constexpr std::uint32_t AlmostFullProgress = 9000;
constexpr std::int64_t DayMilliseconds = 86'400'000;

// One level away from the next blessing of each city that is open to him.
SandboxPlayer Trainer() {
  SandboxPlayer player = SeasonedPlayer();
  for (auto [rider, level] : {std::pair("rider_aoi", 10),
                              {"rider_suzu", 20},
                              {"rider_dan", 19},  // of one city
                              {"rider_ren", 10},
                              {"rider_gaku", 20},
                              {"rider_mio", 19}})
    sandbox::RiderOf(player, rider).level = level;
  return player;
}
// His group has beaten its dragon without him, after he had fought it too. The floor's own dragon is almost beaten.
SandboxPlayer Climber(std::uint32_t floor, std::uint32_t progress) {
  constexpr std::uint32_t Damage = 1000;
  SandboxPlayer player = PlayerInTower(floor, progress);
  sandbox::ServerSide side;
  sandbox::TowerRun& run = *player.towers[0];
  MeetGroupBoss(player, run);
  AttackGroupBoss(player, run, Damage);
  run.groupBoss->CurrentHp = 0;
  if (FloorDragonOf(run)) MeetFloorBoss(run)->CurrentHp = 1;
  return player;
}
// In the last days of a tower, whose final ranking follows.
SandboxPlayer LateClimber() {
  constexpr std::int64_t DayBeforeItsEnd = 1'931'800'000'000;
  World::Current().startedAt = DayBeforeItsEnd;
  return Climber(12, AlmostFullProgress);
}
// Among the best of the arena, whose results have just come.
SandboxPlayer Champion() {
  constexpr std::uint32_t HighScore = 150'000;
  World::Current().startedAt += 7 * DayMilliseconds;
  SandboxPlayer player = SeasonedPlayer();
  sandbox::ServerSide side;
  auto tournament = sandbox::TournamentMonthsAgo(0);
  auto& run = FindOrAddRun(player, tournament);
  for (auto& quest : QuestFamily::Of(EnumQuestCategory::BATTLE_ARENA_QUEST).GetQuestsOfNode(tournament.node))
    run.bests.Add(New<sandbox::ArenaBest>(quest->Id, New<CommonBattleArenaScoreInfo>(HighScore)));
  return player;
}
// Has points that are about to expire, a new emblem, the beginner's last mission to receive, and neither a ticket nor a
// request to face a disaster.
SandboxPlayer Latecomer() {
  constexpr std::uint32_t AllButOne = 39;
  World::Current().startedAt += 38 * DayMilliseconds;
  SandboxPlayer player = SeasonedPlayer();
  sandbox::ServerSide side;
  player.Give({{EnumItemType::ZUVE_POINT, "season_2026_3", 50}});
  player.emblems[0]->IsChecked = false;
  player.items.RemoveAll([](auto& held) {
    return held->type == EnumItemType::QUEST_TICKET || held->type == EnumItemType::SUBJUGATION_REQUEST;
  });
  SetBeginnerMissionsReceived(player, AllButOne);
  return player;
}

const std::vector<Errand> CommonErrands{
    {"PartyPasteModal", {"Bar/_partyButton", "_copyButton", "RightButton", "_pasteButton"}},
    {"GachaResultProbPopup", {"Bar/_gachaButton", "gacha_steps", "_gachaExButton", "GachaZuveModal/", "_probBtn"}},
    {"DataMigrateReady",
     {"Bar/_homeButton", "_menuButton", "_dataMigrateButton", "_prepareButton", "_passwordInputField",
      "_confirmInputField", "_nextButton", "_entryButton"}},
};
const std::vector<Errand> Shopping{
    {"AccessoryMaxModal",
     {"Bar/_shopButton", "期間限定ショップ", "_verticalController 期間限定", "_confirmButton 購入する", "_btnConfirm"}},
};
const std::vector<Errand> Raising{
    {"BuildupBreedBlessLevelupModal",
     {"Bar/_buildupButton", "_breedBuildupButton", "Riders/_riderThumbnailListController",
      "PartyRiderList/SafeArea/Body/Buttons/_okButton", "_blockRider/_riderThumbnailController",
      "BuildupTavrinSelect/SafeArea/Body/Buttons/_okButton", "BuildupStepRow Lv", "強化する",
      "Window/Buttons/_okButton"}},
};
const std::vector<Errand> Dragons{
    {"[RaidResult]", {"_towerRaidButton", "_raidButton"}},
    {"FollowBonusModal", {"_raidButton", "_followButton"}},
    {"[RaidBattleResult]", {"_towerRaidButton", "_crossingButton", "バトル開始", "_autoBtn OFF"}},
    {"TowerTagAddModal", {"_towerRaidButton", "_crossingButton", "バトル開始", "_autoBtn OFF"}},
};
const std::vector<Errand> Arena{
    {"Top100CelebrationModal", {"_hamburgerButton", "_battleArenaButton", "BattleArenaFinal/"}},
    {"BattleArenaRankingReward", {"_battleArenaButton", "_rankingButton", "_rankingRewardButton"}},
};
const std::vector<Errand> Leftovers{
    {"ZuvePointTimeLimitModal", {"Bar/_homeButton", "_presentButton"}},
    {"HonorificGetListModal", {"Bar/_homeButton", "_presentButton"}},
    {"GameMissionDetailModalBeginnerClear", {"_beginnerMissionBtn"}},
    {"TicketNothingModal",
     {"Bar/_questButton", "チャレンジ", "content/Category0", "しじまの間", "_questList/viewport",
      "_ticketStartButton"}},
    {"RecoveryDodevoDidivaDisaster",
     {"_hamburgerButton", "_dodevoDidivaDisasterButton", "content/Category0", "討伐クエスト", "_questList/viewport"}},
};

Beginning BeginAs(SandboxPlayer (*player)(), const std::vector<Errand>& own) {
  Beginning beginning{player, own};
  beginning.errands.insert(beginning.errands.end(), CommonErrands.begin(), CommonErrands.end());
  return beginning;
}
const std::vector<Beginning> Seasoned{
    BeginAs(Trainer, Raising),
    BeginAs(PlayerWithOddities, Shopping),
    BeginAs([] { return Climber(30, AlmostFullProgress); }, Dragons),
    BeginAs(Champion, Arena),
    BeginAs([] { return Climber(101, 0); }, Dragons),
    BeginAs(LateClimber, Dragons),
    BeginAs(Latecomer, Leftovers),
};

}  // namespace

const Beginning& BeginningOf(std::uint32_t seed) {
  static const Beginning newPlayer;
  return seed % 2 ? Seasoned[seed / 2 % Seasoned.size()] : newPlayer;
}

}  // namespace velden
