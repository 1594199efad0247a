// One session of the app. It starts on the device as the last session left it when it was killed, checks what it shows
// and what the player has, and plays until it is killed itself. The sandbox runs in the same process, and keeps the
// player in a file.
#pragma once
#include <cstdio>
#include <filesystem>
#include <optional>

#include "api/tower/raid_groups.h"
#include "client/kills/killer.h"
#include "client/testing/belongings.h"
#include "client/testing/road.h"
#include "client/wanderer/ledger.h"
#include "combat/core/battle_common.h"
#include "engine/assets/content.h"
#include "engine/platform/platform.h"
#include "engine/ui/text_element.h"
#include "frame/popups/popup.h"
#include "frame/scenes/fade.h"
#include "launch/launcher.h"
#include "master/loading.h"
#include "quest/play/battle_scene.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/server_side.h"
#include "state/quest/tally.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"

namespace velden {

class Session {
 public:
  virtual ~Session() = default;
  virtual void PrepareDevice() = 0;            // creates the device and the player, once
  virtual void Run(const KillPlan& plan) = 0;  // plays until the app is killed
};

// Plays with the touches of a road.
template <class RoadType>
class SessionOn : public Session, public RoadType {
 public:
  SessionOn(SurvivingState& survivingState, std::filesystem::path home, std::uint32_t seed)
      : _survivingState(survivingState), _home(std::move(home)) {
    _random.Seed(seed);
    if (!_random.Range(0, 4)) Road::ShowBattles();  // which take much longer
  }

  void PrepareDevice() override {
    StartOnDevice();
    Servers().Change([](SandboxPlayer& player) { player = PlayerInTower(20); });
    PutAccountOnDevice(Servers().player);
    PutDownloadsOnDevice(std::filesystem::absolute(Content::BuildFolder() / "published"));
    MarkDeviceAsMeasured();
    MarkNoticesAsSeen();
    MarkTowerAsVisited();
    SaveLocal(LapHelpMark{.IsHelpChecked = true});
    _survivingState.player.Set(sandbox::ToJson(Servers().player));
  }

  void Run(const KillPlan& plan) override {
    _killer.emplace(plan);
    StartOnDevice();
    CheckServers();
    PrepareStart();
    _survivingState.player.Set(sandbox::ToJson(Servers().player));
    _survivingState.callInProgress.Set("");
    _survivingState.messages.Set("");
    stage().world.onActiveSceneChanged.Add([this](const Scene&, const Scene&) { _killer->NoteEvent(Trigger::SCENE); });
    Road::app->server.OnOthers([this](const FakeCall& call) { return Answer(call); });
    String data = Platform::Current().paths.persistent;
    _killer->WatchFiles({data.str(), (data + "/" + LocalSaveManager::UserSaveFolderName).str()});
    if (plan.isArmedFromStart) Arm("start");
    try {
      ArriveAndPlay();
    } catch (const std::exception& error) {
      std::string seen;
      for (auto& text : stage().Texts()) seen += text + " | ";
      ReportFault(Format("{0} in {1}, which shows {2}", error.what(), SceneName(), seen).str());
    }
    kill(getpid(), SIGKILL);
  }

 protected:
  virtual const char* Name() const = 0;
  virtual void Play() = 0;  // plays for a while, from the home screen on
  virtual void PrepareStart() { ReplenishAndRemember(); }
  virtual void ArriveAndPlay() {
    Arrive();
    CheckArrival();
    if (SceneName() == "Home") {
      Arm(Name());
      return Play();
    }
    Arm("resumed");
    if (SceneName() == "Battle") Road::FightBattle();
    PassResult();
  }
  void ReplenishAndRemember() {  // after the start he must still have all this
    using enum EnumItemType;
    Servers().Change([](SandboxPlayer& player) {
      auto fill = [&](EnumItemType type, const char* id, std::uint32_t least) {
        if (std::uint32_t held = player.AmountOf(type, id); held < least) player.Give({{type, id, least - held}});
      };
      fill(ORB, "1", 20'000);
      fill(CURRENCY, "クレル", 3'000'000);
      fill(MISC, "rider_book", 2'000);
      fill(STAMINA, "stamina_bread", 10);
      player.counters.RemoveAll([](auto& counter) {
        return counter->key.Contains("shop") || counter->key.Contains("gacha") || counter->key == "skips";
      });
      for (auto& rider : player.riders)  // she may have been drawn again, in a later edition
        if (rider->id.StartsWith("rider_aoi")) *rider = {.id = rider->id, .level = 8, .maxLevel = 40};
      if (!player.run && player.Stamina().amount < 100) player.GiveStamina(100);
      if (player.Stamina().amount > 500) player.TakeStamina(400);
      sandbox::TowerRun& run = *player.towers[0];
      if (!player.raid && run.raids) run.raids->amount = 100;
      auto dragon = MeetGroupBoss(player, run);
      dragon->CurrentHp = dragon->MaxHp;
    });
    _hasRecord = LocalSaveManager::Exists(BattleCommon::InterruptionFileName);
    _before = sandbox::CopyOf(Servers().player);
    _staminaBefore = StaminaOf(_before);
  }
  void PassResult() {
    Road::WaitUntil([this] {
      for (const char* next : {"閉じる", "_btnSkip", "_skipButton", "クエスト一覧", "_okButton", "PopupOk/_button1"})
        if (Road::IsTouchable(next)) {
          stage().Tap(next);
          stage().Wait(0.3);
          break;
        }
      return !SceneName().view().ends_with("Result") && SceneName() != "Battle";
    });
    stage().Wait(1);
  }
  void AnswerWindowsUntil(const Func<bool>& condition) {
    Road::WaitUntil([&] { return !AnswerWindow() && condition(); }, 60);
  }
  static std::string TextsOf(const GameObject& window) {
    std::string all;
    for (auto* text : window.GetInChildren<TextElement>())
      if (text->gameObject().activeInHierarchy()) all += " " + text->text->str();
    return all;
  }
  bool AnswerWindow() {  // false: there is none
    const char* choice = _random.Range(0, 4) ? "はい" : "いいえ";
    for (const char* answer : {choice, "いいえ", "OK", "閉じる", "ダウンロード", "タイトル", "リトライ"}) {
      if (!Road::IsTouchable(answer)) continue;
      NoteMessage(SceneName().str() + (Popup::IsAnyOpen() ? TextsOf(*Popup::Top()) : "") + " -> " + answer);
      Road::Touch(answer);
      stage().Wait(0.3);
      return true;
    }
    return false;
  }
  void Arm(const char* activity) {
    _survivingState.activity.Set(activity);
    _killer->Arm();
  }
  void ReportFault(const std::string& what) {
    ++_survivingState.faults;
    std::printf("FAULT %s\n", what.c_str());
    std::fflush(stdout);
  }
  void NoteMessage(std::string message) {
    std::ranges::replace(message, '\n', ' ');
    _survivingState.messages.Set(std::string(_survivingState.messages.Get()) + message + "\n");
  }
  Stage& stage() { return Road::app->stage; }
  GameServers& Servers() { return Road::app->server.game; }
  const String& SceneName() { return stage().world.activeScene().name; }
  Random _random;

 private:
  void TestBody() override {}

  // ---- starting the app on the device of the session that was killed

  void StartOnDevice() {
    this->Start();
    constexpr std::int64_t Hour = 3'600'000;
    _survivingState.unixMilliseconds += _random.Range(0, 60) ? 5000 : 11 * Hour;
    stage().world.startedAt = _survivingState.unixMilliseconds;
    stage().world.random.Seed(_random.Next());
    Launcher::state->hasDebugTools = true;          // keeps the log on
    Platform::Current().device.processorCount = 1;  // threads that wait for each other would keep this machine busy
    AppPaths& paths = Platform::Current().paths;
    paths.persistent = (_home / "data").string();
    paths.cache = (_home / "cache").string();
    std::filesystem::create_directories(paths.persistent.str());
    Servers().KeepPlayerIn(paths.persistent + "/sandbox_player.json");
  }
  // The servers must still know all that they answered before the kill. If a call was done but not answered, it must
  // have been paid for, and have brought something.
  void CheckServers() {
    SandboxPlayer& kept = Servers().player;
    if (_survivingState.player.Get().empty() || sandbox::ToJson(kept) == _survivingState.player.Get()) return;
    std::string call(_survivingState.callInProgress.Get());
    if (call.empty()) return ReportFault("the servers have forgotten what they had answered");
    Ledger ledger;
    std::size_t end = call.find('\n');
    ledger.Book({.method = "POST", .path = call.substr(0, end), .body = call.substr(end + 1)},
                sandbox::PlayerFromJson(_survivingState.player.Get()), kept);
    for (const std::string& fault : ledger.faults) ReportFault(fault);
  }

  FakeAnswer Answer(const FakeCall& call) {
    if (call.method == "GET") _killer->NoteEvent(Trigger::DOWNLOAD);
    if (call.method != "POST" || call.path.find("/kpi/") != call.path.npos) return Road::app->server.Answer(call);
    _survivingState.callInProgress.Set(call.path + "\n" + call.body);
    _killer->NoteEvent(Trigger::CALL);
    if (IsPayment(call.path)) _killer->NoteEvent(Trigger::PAYMENT);
    FakeAnswer answer = Road::app->server.Answer(call);
    if (answer.status != 200) NoteMessage(call.path + " is refused with " + answer.body);
    _survivingState.unixMilliseconds = stage().world.UnixMilliseconds();
    _survivingState.player.Set(sandbox::ToJson(Servers().player));
    _survivingState.callInProgress.Set("");
    return answer;
  }

  // ---- back home, or into the battle

  void Arrive() {
    AnswerWindowsUntil([this] { return Road::IsTouchable("画面をタッチしてスタート"); });
    Road::Touch("画面をタッチしてスタート");
    AnswerWindowsUntil([this] {
      if (SceneName() == "LoginBonus") stage().PressBack();
      BattleConductor* battle = BattleCommon::BattleConductor;
      return !FadeInOut::Instance()->IsFadingOrCovered() &&
             ((SceneName() == "Home" && Road::IsTouchable("_partyButton")) || SceneName().view().ends_with("Result") ||
              (SceneName() == "Battle" && battle && battle->Phase() != BATTLE_PHASE::NONE));
    });
    if (SceneName() != "Home") return;
    for (int calmFrames = 0; calmFrames < 20; ++calmFrames)
      if (AnswerWindow())
        calmFrames = 0;
      else
        stage().Step();
  }
  void CheckArrival() {
    for (const std::string& exception : stage().Logged(LogKind::EXCEPTION)) ReportFault(exception);
    if (*MasterLoading::hasErrors) ReportFault("a table or a row is missing");
    CheckNothingWasTaken();
    if (SceneName() == "Home") {
      if (std::string wrong = WrongBelongings(Servers()); !wrong.empty()) ReportFault(wrong);
      if (Servers().player.run) ReportFault("a battle is still open at home");
    }
    std::string_view messages = _survivingState.messages.Get();
    bool isFighting = (_before.run && !_before.run->result) || (_before.raid && !_before.raid->result);
    if (isFighting && _hasRecord && messages.find("再開しますか") == messages.npos)
      ReportFault(Format("a battle isn't offered again: {0}", messages).str());
    for (const char* bad : {"壊れて", "破損", "失敗", "refused", "リトライ"})
      if (messages.find(bad) != messages.npos) ReportFault(Format("the start says {0}", messages).str());
  }
  // A start must take nothing from the player. A battle that can't be resumed gives its price back.
  void CheckNothingWasTaken() {
    const SandboxPlayer& now = Servers().player;
    for (auto& item : _before.items)
      if (std::uint32_t remaining = now.AmountOf(item->type, item->id); remaining < item->amount)
        ReportFault(Format("the start has taken {0} of {1} {2}", item->amount - remaining, item->type, item->id).str());
    Stamina remaining = StaminaOf(now);
    std::string_view messages = _survivingState.messages.Get();
    if (messages.find("この端末に中断データがない") != messages.npos) {
      if (_before.run) _staminaBefore.quests += _before.run->price->stamina;
      if (_before.raid) _staminaBefore.raids += _before.raid->staminaPaid;
    }
    if (remaining.quests < _staminaBefore.quests || remaining.raids < _staminaBefore.raids)
      ReportFault(Format("the start leaves {0} and {1} of the stamina, not {2} and {3}: {4}", remaining.quests,
                         remaining.raids, _staminaBefore.quests, _staminaBefore.raids, messages)
                      .str());
  }
  struct Stamina {
    std::uint32_t quests = 0, raids = 0;
  };
  static Stamina StaminaOf(const SandboxPlayer& player) {
    sandbox::ServerSide side;
    const auto& raids = player.towers[0]->raids;
    return {player.Stamina().amount, raids ? sandbox::StaminaNow(*raids).amount : 0};
  }

  SurvivingState& _survivingState;
  const std::filesystem::path _home;
  std::optional<Killer> _killer;
  SandboxPlayer _before;
  Stamina _staminaBefore;
  bool _hasRecord = false;  // the device has the file for resuming a battle
};

}  // namespace velden
