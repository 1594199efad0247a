#include "battle/testing/battle_stage.h"

#include "battle/trial/battle_trial.h"
#include "engine/platform/worker.h"
#include "launch/launcher.h"

namespace velden {

constexpr auto StageScene = "Battle";

BattleStage::BattleStage() {
  stage.canvas->KeepAcrossScenes();
  stage.world.scenePath = [](const String& name) { return "scenes/DesignCheck/" + name; };
  stage.world.buildScene = nullptr;
  Launcher::Launch(StageScene);
  stage.Step();
  BattleTrial::LoadContent();
  Log::SetEnabled(true);  // the launch has switched it off
  QuestManager::Create();
  SetParty({{"rider_aoi", "★3_homura", 30}, {"rider_ren", "★3_shizuku", 30}, {"rider_mio", "★5_hikari", 30}});
}

BattleStage::~BattleStage() { End(); }

QuestPlay& BattleStage::Begin(PlayOptions options) {
  End();
  options.isShown = true;
  _play.emplace(options);
  _play->passFrame = [this] { PassFrame(); };
  _play->RunUntil([this] {
    bool hasBegun = _play->conductor.Phase() > BATTLE_PHASE::LOADING && _play->conductor.StepsOfPhase() > 1;
    return hasBegun && !BattleCommon::IsViewBusy(Lane::CAMERA);
  });
  return *_play;
}

void BattleStage::End() {
  if (!_play) return;
  stage.world.LoadScene(StageScene);
  stage.Step();
  _play.reset();
}

void BattleStage::PassFrame() {
  Worker::WaitForAll();
  stage.Step(1, frameSeconds);
  if (afterEachStep) afterEachStep();
}

void BattleStage::Film(const std::string& name, double seconds, const std::function<void()>& play) {
  auto before = afterEachStep;
  afterEachStep = [&, next = stage.world.time, number = 1000]() mutable {
    if (before) before();
    if (stage.world.time < next) return;
    next = stage.world.time + seconds - 0.001;
    Album::TakePicture("frames/" + name + "." + std::to_string(number++).substr(1));
  };
  play();
  afterEachStep = before;
}

void BattleStage::Look(const std::string& name, std::source_location where) {
  float timeScale = std::exchange(stage.world.timeScale, 0);
  stage.Look(name, where);
  stage.world.timeScale = timeScale;
}

}  // namespace velden
