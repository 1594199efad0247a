#include "models/timeline/monster_motion_player.h"

#include <algorithm>

#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "models/character/monster_blinking.h"
#include "models/motion_paths.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/state_change_track.h"

namespace velden {

VELDEN_COMPONENT(MonsterMotionPlayer)

namespace {

enum class MonsterEyes : std::uint8_t { BLINK, CLOSED, OPEN };
struct MonsterMotion {
  const char* number;
  bool isLoop = false;
  MonsterEyes eyes = MonsterEyes::BLINK;
};
constexpr MonsterMotion MonsterMotions[] = {
    {.number = "0011", .isLoop = true},                               // WAIT
    {.number = "0400"},                                               // ATTACK
    {.number = "2001"},                                               // DAMAGE_S
    {.number = "2002"},                                               // DAMAGE_L
    {.number = "2101", .eyes = MonsterEyes::CLOSED},                  // DIE
    {.number = "2102", .eyes = MonsterEyes::CLOSED},                  // DEAD
    {.number = "2210"},                                               // REFRESH
    {.number = "0003", .eyes = MonsterEyes::OPEN},                    // WIN
    {.number = "0012", .isLoop = true},                               // ANOMALY_WAIT
    {.number = "2211"},                                               // ANOMALY_PARALYSIS_START
    {.number = "2212", .isLoop = true},                               // ANOMALY_PARALYSIS_LOOP
    {.number = "2210"},                                               // ANOMALY_PARALYSIS_END
    {.number = "2216"},                                               // ANOMALY_SLEEP_START
    {.number = "2217", .isLoop = true, .eyes = MonsterEyes::CLOSED},  // ANOMALY_SLEEP_LOOP
    {.number = "2218"},                                               // ANOMALY_SLEEP_END
    {.number = "2011"},                                               // WINCE_START
    {.number = "2201", .isLoop = true},                               // WINCE_LOOP
    {.number = "2202"},                                               // WINCE_END
    {.number = "0005"},                                               // ST_CHANGE_ON
    {.number = "0006"},                                               // ST_CHANGE_END
    {.number = "2111", .eyes = MonsterEyes::CLOSED},                  // ST_CHANGE_DIE
};
static_assert(std::size(MonsterMotions) == static_cast<std::size_t>(MonsterMotionPlayer::MONSTER_MOTION_ID::MAX));

// These wake from paralysis with the same motion as from sleep.
constexpr std::string_view WakingMonsters[] = {"0068", "0069", "0070", "0071", "0074", "0075", "0076", "0077"};

}  // namespace

void MonsterMotionPlayer::FirstFrame() { _blenders.emplace_back(MotionBlendFile::PathForMonster(&gameObject())); }

Until MonsterMotionPlayer::LoadMotions(bool isOnPlayersSide, std::uint64_t lifeSpan) {
  blinking = Get<MonsterBlinking>();
  _isOnPlayersSide = isOnPlayersSide;
  std::vector<String> paths;
  for (const MonsterMotion& motion : MonsterMotions)
    paths.push_back(Common::MotionPaths::MonsterMotionPath(monsterId, motion.number));
  if (std::ranges::count(WakingMonsters, monsterId.view()))
    paths[static_cast<std::size_t>(MONSTER_MOTION_ID::ANOMALY_PARALYSIS_END)] =
        paths[static_cast<std::size_t>(MONSTER_MOTION_ID::ANOMALY_SLEEP_END)];

  auto onArrival = [this, paths](std::int32_t index, bool isThere) {
    auto id = static_cast<MONSTER_MOTION_ID>(index);
    if (!isThere) {
      Log::Debug("モーションが見つかりませんでした。　Index : " + NameOf(id));
      Log::Debug("path : " + paths[index]);
    }
    if (id != MONSTER_MOTION_ID::WAIT) return;
    PlayMotion(id);
    DrawStartTime();
  };
  return LoadTimelines(paths, lifeSpan, onArrival);
}

Ptr<StagedAction> MonsterMotionPlayer::PlayMotion(MONSTER_MOTION_ID id, Action<> whenFinished, bool isMute) {
  auto index = static_cast<std::size_t>(id);
  MonsterMotion motion = index < std::size(MonsterMotions) ? MonsterMotions[index] : MonsterMotion{};
  if (blinking && motion.eyes == MonsterEyes::BLINK) blinking->StartBlinking();
  if (blinking && motion.eyes != MonsterEyes::BLINK) blinking->HoldLids(motion.eyes == MonsterEyes::CLOSED);
  CreateTimeline(static_cast<std::int32_t>(id), motion.isLoop, isMute, std::move(whenFinished));
  return CurrentTimeline();
}

Ptr<StagedAction> MonsterMotionPlayer::PlayMotion(MONSTER_MOTION_ID id, std::int32_t stateIndex,
                                                  Action<> whenFinished) {
  Ptr<StagedAction> timeline = PlayMotion(id, std::move(whenFinished));
  if (auto* states = timeline ? timeline->Get<StateChangeFollower>() : nullptr)
    states->SetRestoreIndex(StateChangeFollower::TargetType::MONSTER, stateIndex);
  return timeline;
}

}  // namespace velden
