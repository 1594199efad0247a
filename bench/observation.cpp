// The screens of observation teams in the whole client, by touches: the work until they take touches, and a frame of
// the list while every team counts down. The servers' own work is counted too.
#include <algorithm>
#include <cstdio>

#include "api/observation/observation_calls.h"
#include "bench/processor_time.h"
#include "client/testing/road.h"
#include "engine/draw/draw_list.h"
#include "engine/ui/canvas.h"

namespace velden {
namespace {

class ObservationBench : public Road {
 public:
  void TestBody() override {
    constexpr int Rounds = 7, Frames = 600;
    StartAs(SeasonedPlayer);
    app->server.game.Change([](SandboxPlayer& player) {
      for (auto& quest : {"第3章_バトルクエスト_1_N", "第3章_バトルクエスト_2_N"})
        player.quests.Add(New<sandbox::ClearedQuest>(EnumQuestCategory::STORY_QUEST, quest, 1u));
      auto& teams = player.observations;
      for (const char* observationId : {"area_nest", "area_peak", "area_lighthouse"}) {
        auto team = New<CommonObservationTeam>(*teams[0]);  // with the same tags in each
        team->MasterObservationId = observationId;
        teams.Add(team);
      }
      for (auto& team : teams) {
        team->State = static_cast<std::uint32_t>(EnumObservationState::STARTED);
        team->EndAt = sandbox::Now() + 4 * 3600;
      }
    });
    ArriveAtHome();
    Touch("_buildupButton");
    std::vector<double> listTimes, teamTimes, frames;
    for (int round = 0; round < Rounds; ++round) {
      WaitFor("_observationButton");
      listTimes.push_back(ProcessorMilliseconds([this] {
        Touch("_observationButton");
        WaitFor("ObservationTop/_helpButton");
      }));
      teamTimes.push_back(ProcessorMilliseconds([this] {
        Touch("風見の草原");
        WaitFor("ObservationList/_observeButton");
      }));
      app->stage.Wait(0.5);
      app->stage.PressBack();
      WaitFor("ObservationTop/_helpButton");
      if (round + 1 < Rounds) app->stage.PressBack();
    }
    app->stage.Wait(1);
    for (int frame = 0; frame < Frames; ++frame)
      frames.push_back(ProcessorMilliseconds([this] {
        app->stage.Step();
        DrawList drawing;
        Interface::Draw(drawing, 1080, 2400);
      }));
    for (auto* times : {&listTimes, &teamTimes, &frames}) std::ranges::sort(*times);
    std::printf("to open the list: %.1f ms, a team: %.1f ms (medians)\n", listTimes[Rounds / 2], teamTimes[Rounds / 2]);
    std::printf("a frame of the list: %.3f ms (median), %.3f ms (99th percentile)\n", frames[Frames / 2],
                frames[Frames * 99 / 100]);
  }
};

}  // namespace
}  // namespace velden

int main() { velden::ObservationBench().TestBody(); }
