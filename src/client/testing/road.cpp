#include "client/testing/road.h"

#include <algorithm>

#include "api/shared/relation.h"
#include "engine/app/finder.h"
#include "engine/assets/content.h"
#include "engine/audio/audio_source.h"
#include "engine/draw/picture.h"
#include "engine/draw/picture_size.h"
#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "engine/platform/workers_in_step.h"
#include "engine/testing/album.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/selectable.h"
#include "frame/input/input_locks.h"
#include "frame/scenes/fade.h"
#include "frame/screens/send_change.h"
#include "launch/launcher.h"
#include "master/loading.h"
#include "quest/play/battle_scene.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rules/tower_others.h"
#include "sandbox/server_side.h"
#include "sound/audio.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {
namespace {

namespace fs = std::filesystem;

// A screen that is covered by another stays in the scene, and may have the same names.
GameObject* FirstInReach(const World& world, const char* target) {
  for (GameObject* found : FindShown(world, target))
    if (WhyNoTouch(*found).IsNull()) return found;
  return nullptr;
}

// What scripts/publish has packed.
fs::path Published() { return fs::absolute(Content::BuildFolder() / "published"); }

Task SpendOn(Ref<AnyCall> call) { co_await SendChange({call}).IgnoringResult(); }

}  // namespace

Road::Road() {
  AssetBundleManager::readsContent = false;
  warnsOfDecodingInFrames = true;
  BattleScene::hasScreen = false;
  Picture::keepsPixels = Album::IsWanted();
}
Road::~Road() {
  Stop();
  AssetBundleManager::readsContent = true;
  warnsOfDecodingInFrames = false;
  BattleScene::hasScreen = true;
  Picture::keepsPixels = true;
}

Road::App::App(const fs::path& device) : server(Published()) {
  KeepWorkersInStep();
  Log::OnMessage().Add(
      [](LogKind, const String& text) { EXPECT_FALSE(text.StartsWith(DecodingInFrameWarning)) << text.str(); });
  AppPaths& paths = Platform::Current().paths;
  paths = {(device / "data").string(), (device / "cache").string(), (Published() / "shipped").string()};
  setenv("VELDEN_RESOURCE_URL", server.Url("DLData/Production").c_str(), 1);
}

void Road::PowerOn() {
  Stop();
  app.emplace(_device->path);
  app->stage.world.startedAt = _clock;
  app->server.game.player = player;
}
void Road::Start(const String& firstScene) {
  PowerOn();
  Launcher::Launch(firstScene);
}
void Road::StartAs(const std::function<SandboxPlayer()>& makePlayer, Device device) {
  PowerOn();
  app->server.game.player = makePlayer();
  PutAccountOnDevice(app->server.game.player);
  if (device == Device::PLAYED_ON) {
    PutDownloadsOnDevice(Published());
    MarkDeviceAsMeasured();
    MarkNoticesAsSeen();
  }
  Start();
}
void Road::Stop() {
  if (app) {
    bool wasError = std::exchange(_hadMasterError, false) || *MasterLoading::hasErrors;
    EXPECT_TRUE(expectsMasterError || !wasError) << "a table or a row was missing";
    player = app->server.game.player;
    _clock = app->stage.world.UnixMilliseconds();
  }
  app.reset();
}

void Road::ChangeDevice() {
  Stop();
  _device.emplace();
}

void Road::FollowSomebodyOnTheFloor(SandboxPlayer& player) {
  sandbox::ServerSide side;
  sandbox::TowerRun next = *player.towers[0];
  ++next.floor;
  for (sandbox::PlayerNo who = 200;; who += 1 + who / 50) {  // weaker players are lower in the tower
    if (RelationTo(player, who) != EnumRelation::NONE) continue;
    SetRelation(player, who, EnumRelation::FOLLOW);
    if (FriendsIfPassed(player, next).Length()) return;
    SetRelation(player, who, EnumRelation::NONE);
  }
}

void Road::StartDaysLater(int days) {
  PassDays(days);
  MarkNoticesAsSeen();
  Start();
}
void Road::StartNextDay() {
  PassDays(1);
  MarkNewsAsSeen();
  Start();
}
void Road::PassDays(int days) {
  Stop();
  _clock += days * static_cast<std::int64_t>(sandbox::Day) * 1000;
  PowerOn();
}

void Road::WaitUntil(const Func<bool>& condition, double atMost, Caller where) {
  app->stage.WaitUntil(
      [&] {
        Worker::WaitForAll();
        _hadMasterError |= *MasterLoading::hasErrors;
        return condition();
      },
      atMost, where);
}
bool Road::IsMusicPlaying(const char* clip) const {
  return std::ranges::any_of(Audio::GetAudioManager()->StreamVoices(), [&](auto& voice) {
    return voice.isInUse && voice.state == AUDIO_STREAM_STATE::PLAY && voice.audioSource->clip->name == clip;
  });
}

bool Road::IsTouchable(const char* target) const {
  GameObject* found = FirstInReach(app->stage.world, target);
  if (!found || !app->stage.IsShown(*found)) return false;  // it may still be about to fade in
  for (GameObject* object = found; object; object = object->parent())
    if (auto* control = object->Get<Selectable>()) return control->IsInteractable();
  return true;
}
void Road::WaitFor(const char* target, Caller where) {
  try {
    WaitUntil([&] { return IsTouchable(target); });
  } catch (const std::runtime_error&) {
    auto found = FindShown(app->stage.world, target);
    String why = found.empty() ? "it is not there" : WhyNoTouch(*found.front());
    if (why.IsNull()) why = app->stage.IsShown(*found.front()) ? "it is gray" : "it can't be seen";
    Stage::Fail(where, Format("\"{0}\" takes no touch: {1}", target, why));
  }
}
void Road::Touch(const char* target, Caller where) {
  WaitFor(target, where);
  app->stage.Tap(*FirstInReach(app->stage.world, target));
}
void Road::WaitForScene(const char* scene, Caller where) {
  WaitUntil([&] { return app->stage.world.activeScene().name == scene; }, 60, where);
}

void Road::ArriveAtHome() {
  ASSERT_NO_FATAL_FAILURE(EnterHome());
  SettleAtHome();
}

void Road::EnterHome() {
  Touch("画面をタッチしてスタート");
  WaitUntil([this] {
    // The back key confirms a login bonus without waiting for its rewards.
    if (World::Current().activeScene().name == "LoginBonus") app->stage.PressBack();
    return *MasterLoading::hasErrors ||
           (World::Current().activeScene().name == "Home" && !FadeInOut::Instance()->IsFadingOrCovered());
  });
  ASSERT_FALSE(*MasterLoading::hasErrors);
}

void Road::SettleAtHome() {
  WaitUntil(
      [] { return World::Current().activeScene().name == "Home" && !FadeInOut::Instance()->IsFadingOrCovered(); });
  for (int calmFrames = 0; calmFrames < 3;) {
    if (!IsTouchable("_partyButton")) calmFrames = 0;
    WaitUntil([this] { return IsTouchable("_partyButton") || IsTouchable("閉じる") || IsTouchable("いいえ"); });
    for (const char* wayOut : {"閉じる", "いいえ"}) {
      if (!IsTouchable(wayOut)) continue;
      Touch(wayOut);
      app->stage.Wait(0.3);
    }
    app->stage.Step();
    ++calmFrames;
  }
}

void Road::OpenMenu() {
  Touch("_menuButton");
  WaitFor("_userProfileButton");
}

// Some screens keep the footer folded.
void Road::GoByFooter(const char* door, Caller where) {
  WaitUntil([&] { return IsTouchable(door) || IsTouchable("_hamburgerButton"); }, 60, where);
  if (!IsTouchable(door)) Touch("_hamburgerButton", where);
  Touch(door, where);
}

void Road::ShowBattles() { BattleScene::hasScreen = true; }

void Road::FightBattle() {
  BattleConductor*& battle = BattleCommon::BattleConductor;
  WaitUntil([&] { return battle && battle->Phase() != BATTLE_PHASE::NONE; });
  BattleConductor::Settings settings = battle->settings();
  if (!battle->IsAutoMode()) settings.AutoType = AUTO_TYPE::AUTO_SKILL;
  battle->SetSettings(settings);
  WaitUntil([&] { return !battle || battle->Ending(); }, 600);
}

void Road::Film(const std::string& name, const Func<bool>& isOver) {
  Vector2 size = Interface::ScreenSize();
  Interface::SetScreenSize(Album::Width, Album::Height);
  int frame = 0;
  WaitUntil([&] {
    if (frame++ % 12 == 0) Album::TakePicture("frames/" + name + "." + std::to_string(1000 + frame).substr(1));
    return isOver();
  });
  Interface::SetScreenSize(static_cast<int>(size.x), static_cast<int>(size.y));
}

void Road::Write(const char* field, const std::string& text, Caller where) {
  Touch(field, where);
  app->stage.PressKey(KeyCommand::SELECT_ALL);
  app->stage.PressKey(KeyCommand::BACKSPACE);
  app->stage.Type(text);
  app->stage.PressKey(KeyCommand::ENTER);
  app->stage.Step();
}

void Road::BreakCall(const std::string& endpoint) {
  constexpr auto Error = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})";
  app->server.On("api/" + endpoint, {.status = 400, .body = Error});
}
void Road::LeaveUnanswered(const std::string& endpoint) {
  app->server.On("api/" + endpoint, {.fault = FakeAnswer::DROPPED});
}
void Road::RetryLater(const std::string& endpoint) {
  WaitFor("リトライ");
  app->stage.Wait(5);
  MendCall(endpoint);
  Touch("リトライ");
}
void Road::LoseAnswer(const std::string& endpoint) {
  app->server.On("api/" + endpoint, [this](const FakeCall& sent) {
    FakeAnswer answer = app->server.Answer(sent);
    answer.status = 400;
    answer.body = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 2})";
    return answer;
  });
}
void Road::LoseAnswerAndCancel(const std::string& endpoint, const std::function<void()>& act) {
  SCOPED_TRACE(endpoint);
  LoseAnswer(endpoint);
  act();
  WaitFor("リトライ");
  Touch("キャンセル");
  MendCall(endpoint);
  WaitUntil([this] { return !app->stage.IsShown("リトライ") && !TouchCover::IsUp(); });
  app->stage.Wait(0.3);
}
void Road::MendCall(const std::string& endpoint) {
  app->server.On("api/" + endpoint, [this](const FakeCall& sent) { return app->server.Answer(sent); });
}

void Road::SpendWithoutButton(Ref<AnyCall> call) {
  app->stage.world.Create<Component>("Spender")->StartTask(SpendOn(call));
}

int Road::CountCalls(std::string_view path) const {
  return static_cast<int>(
      std::ranges::count_if(app->server.calls, [&](const FakeCall& call) { return call.path.starts_with(path); }));
}

}  // namespace velden
