// Automatic battles at top speed, with their screen but without drawing: how long a player waits for the end, and what
// a frame costs. Measured at 60 frames a second, and at 20, which the game lowers to at that speed.
//
//   bench_fights NAME [SPEED [RATE]]   only this one, at speed 0 to 3, with RATE frames a second
//
// With VELDEN_RECORD, the sound is recorded.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <ctime>

#include "battle/testing/battle_stage.h"
#include "combat/rules/turn_counter.h"
#include "master/enums/quests.h"
#include "sound/audio.h"

namespace velden {
namespace {

constexpr std::uint32_t EndlessHp = 50'000'000;  // lets a raid's dragon survive to the last turn

// Counts only this thread's time, not what else the machine does.
double ProcessorMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

struct Fight {
  const char* name;
  EnumQuestCategory category;
  const char* id;       // the id of a quest or a raid's dragon
  std::uint32_t level;  // the level of the riders and tavrins who fight
  bool isSolo = false;  // a raid without a friend's party
};

class FightBench : public BattleStage {
 public:
  void TestBody() override {}
  void Measure(const Fight& fight, SPEED_TYPE speed, double secondsPerFrame) {
    SetParty({{"rider_aoi", "★3_homura", fight.level},
              {"rider_ren", "★3_shizuku", fight.level},
              {"rider_mio", "★5_hikari", fight.level}});
    if (fight.category == EnumQuestCategory::NONE) {
      SetRaid(fight.id, 60, EndlessHp, fight.isSolo);
      if (!fight.isSolo)
        LendParty({{"rider_suzu", "★4_hayate", fight.level},
                   {"rider_gaku", "★4_iwao", fight.level},
                   {"rider_kuro", "★5_yoru", fight.level}});
    } else {
      SetQuest(fight.category, fight.id);
    }
    frameSeconds = secondsPerFrame;
    QuestPlay& play = Begin({.speed = speed, .inGamePace = true});
    Audio::GetAudioMixerManager()->SetSceneSnapshot(AudioMixerManager::SNAPSHOT_TYPE::BATTLE_BASE, 0);
    std::vector<double> frames;
    while (!play.conductor.Ending()) {
      double start = ProcessorMilliseconds();
      play.Step();
      frames.push_back(ProcessorMilliseconds() - start);
    }
    double sum = 0;
    for (double frame : frames) sum += frame;
    std::ranges::sort(frames);
    std::printf("%-12s %2d turns, %3d actions, %6zu frames, %4.0f s; a frame takes %.2f ms, the worst %.1f\n",
                fight.name, play.conductor.GetBattle().turns.Turn, play.actionCount, frames.size(),
                static_cast<double>(frames.size()) * secondsPerFrame, sum / static_cast<double>(frames.size()),
                frames.back());
    End();
  }
};

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  using namespace velden;
  using enum EnumQuestCategory;
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  const Fight fights[] = {
      {"raid_fire", NONE, "ember_guardian", 60},
      {"raid_frost", NONE, "frost_guardian", 60},
      {"guardian", NONE, "ember_guardian", 60, /*isSolo=*/true},
      {"valley", STORY_QUEST, "第1章_バトルクエスト_2_N", 10},
      {"forest", STORY_QUEST, "第2章_バトルクエスト_2_N", 30},
      {"cave_boss", STORY_QUEST, "第2章_バトルクエスト_3_N", 35},
      {"shore_boss", STORY_QUEST, "第3章_バトルクエスト_4_N", 40},
      {"daily", DAILY_QUEST, "daily_book_hard", 35},
      {"challenge", CHALLENGE_QUEST, "ruins_fire_2", 60},
      {"disaster", DRAGON_HEAVEN_DISASTER_QUEST, "dragon_awake_2", 50},
      {"arena", BATTLE_ARENA_QUEST, "arena_middle_3", 50},
      {"arena_high", BATTLE_ARENA_QUEST, "arena_higher_3", 70},
  };
  auto argument = [&](int index, int otherwise) { return count > index ? std::atoi(arguments[index]) : otherwise; };
  auto speed = static_cast<SPEED_TYPE>(argument(2, static_cast<int>(SPEED_TYPE::SPEED_MAX)));
  for (int framesPerSecond : {argument(3, 60), 20}) {
    for (const Fight& fight : fights)
      if (count < 2 || !std::strcmp(fight.name, arguments[1]))
        FightBench().Measure(fight, speed, 1.0 / framesPerSecond);
    if (count > 1) return 0;
  }
}
