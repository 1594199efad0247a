#include "client/wanderer/wanderer.h"

#include <map>

#include "client/testing/road.h"
#include "client/testing/sound_watch.h"
#include "client/wanderer/beginnings.h"
#include "client/wanderer/curiosity.h"
#include "client/wanderer/ledger.h"
#include "client/wanderer/sight.h"
#include "client/wanderer/way_back_watch.h"
#include "combat/battle.h"
#include "engine/objects/log_print.h"
#include "engine/platform/platform.h"
#include "engine/testing/album.h"
#include "engine/testing/layout_faults.h"
#include "engine/testing/rest.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/input_field.h"
#include "launch/launcher.h"
#include "master/loading.h"
#include "net/error_popup.h"
#include "net/web_request_manager.h"
#include "quest/play/battle_scene.h"

namespace velden {
namespace {

constexpr double WalkFrame = 1.0 / 30;
constexpr double LongestWait = 120;  // seconds
constexpr const char* Birthday = "19900101";

constexpr const char* MissingWays[] = {"there is no scene", "the sandbox has no rule", "the sandbox can't answer"};

enum class Mishap {
  NONE,
  REFUSED,
  SERVER_ERROR,
  BUSY,
  UNHEARD,
  ANSWER_LOST,
  ANSWER_CUT,
  ANSWER_LATE,
  TIMED_OUT,
  DONE_BUT_REFUSED
};
constexpr const char* MishapNames[] = {
    "",           "is refused",          "breaks the servers",  "meets a busy gateway",
    "is unheard", "loses its answer",    "gets half an answer", "is answered late",
    "times out",  "is done, but refused"};

class Wanderer : public Road {
 public:
  explicit Wanderer(const WalkPlan& plan) : _plan(plan), _beginning(BeginningOf(plan.seed)) {
    _random.Seed(plan.seed);
    _walk.seed = plan.seed;
    expectsMasterError = true;  // the walk reports it as a fault
    ShowBattles();
  }

  Walk Go() {
    Begin();
    while (_walk.touches < _plan.touches) {
      if (_plan.beforeTouch) _plan.beforeTouch(app->stage);
      std::vector<Touchable> touchables = WaitForTouchables();
      if (touchables.empty() || ReportLongStay(touchables))
        Restart("is started again");
      else if (_isAtRest && _wayBackWatch.TakeUntriedPlace())
        TryBackKey();
      else if (!PressTheAttack(touchables))
        TouchSomething(touchables);
      WaitAfterTouch();
      CheckScreen();
      DrawIncident();
    }
    ReportLoggedFaults();
    Stop();
    _walk.seenScreens = _screens.seen();
    _walk.unseenScreens = _screens.unseen();
    return std::move(_walk);
  }

 private:
  void TestBody() override {}
  bool IsSeasoned() const { return bool(_beginning.player); }
  bool OneIn(int count) { return _random.Range(0, count) == 0; }  // true once in `count` times on average
  const String& SceneName() const { return app->stage.world.activeScene().name; }
  void RunFrames(int frames) { app->stage.Step(frames, WalkFrame); }

  void Note(const std::string& step) {
    _walk.steps.push_back(Format("{0} [{1}] {2}", _walk.touches, SceneName(), step).str());
    Log::Debug("wanderer: " + _walk.steps.back());
  }
  void ReportFault(const std::string& what) {
    if (std::ranges::count(_walk.faults, what, &WalkFault::what)) return;
    _walk.faults.push_back({what, _walk.steps.size()});
    Log::Debug("wanderer: FAULT " + what);
    Album::TakePicture(Format("wander-{0}-{1}", _plan.seed, _walk.faults.size()).str());
  }

  // ---- the app's life

  void Begin() {
    StartWatched([this] {
      ChangeDevice();
      player = {};
      if (IsSeasoned())
        StartAs(_beginning.player);
      else
        Start();
    });
    _account = app->server.game.player.id;
  }
  void Restart(const char* why) {
    Note(Format("the app {0}", why).str());
    StartWatched([this] { Start(); });
  }
  void StartWatched(const Action<>& start) {
    if (app) ReportLoggedFaults();
    start();
    Launcher::state->hasDebugTools = true;  // keeps the log on
    if (_plan.printsLog) SetLogPrinted(true);
    Log::OnMessage().Add([this](LogKind, const String& text) {
      if (text.StartsWith("wanderer: ")) return;
      auto isTold = [&](const char* words) { return text.Contains(words); };
      if (TellsOfMissingContent(text.view()) || std::ranges::any_of(MissingWays, isTold))
        _missingContent.push_back(text.str());
    });
    Interface::SetScreenSize(Album::Width, OneIn(2) ? Album::Height : Album::TallHeight);
    app->server.OnOthers([this](const FakeCall& call) { return Answer(call); });
    _screens.Watch();
    _soundWatch.emplace();
    _wayBackWatch.Forget();
    _isAtRest = false;
    _ledger.ForgetWhatClientKnows();
    _curiosity.ForgetLast();
    _mishap = Mishap::NONE;
    _knownControls.clear();
    _touchesSinceNew = 0;
  }

  void DrawIncident() {
    if (IsSeasoned() && app->server.game.player.id != _account) {
      Note("the account is gone: the walk begins anew");
      Begin();
    } else if (Platform::Current().hasQuit) {
      Restart("has quit");
    } else if (OneIn(300)) {
      Restart("is killed");
    } else if (OneIn(120)) {
      Pause();
    } else if (_mishap == Mishap::NONE && OneIn(40)) {
      _mishap = static_cast<Mishap>(_random.Range(1, static_cast<int>(std::size(MishapNames))));
      _callsBeforeMishap = _random.Range(0, 4);
    }
  }
  void Pause() {
    constexpr std::int64_t Hour = 60 * 60 * 1000;
    int hours = OneIn(3) ? _random.Range(1, 60) : 0;
    Note(Format("the app is paused for {0} hours", hours).str());
    app->stage.Pause();
    app->stage.world.startedAt += hours * Hour;
    app->stage.Resume();
  }

  // ---- the network

  FakeAnswer Answer(const FakeCall& call) {
    bool isStruck = _mishap != Mishap::NONE && !call.path.starts_with("api/kpi/") && _callsBeforeMishap-- == 0;
    Mishap mishap = isStruck ? std::exchange(_mishap, Mishap::NONE) : Mishap::NONE;
    if (isStruck) {
      Note(call.path + " " + MishapNames[static_cast<int>(mishap)]);
      _ledger.ForgetWhatClientKnows();
    }
    switch (mishap) {
      case Mishap::REFUSED:
        return {.status = 400,
                .body = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 3})"};
      case Mishap::SERVER_ERROR:
        return {.status = 500};
      case Mishap::BUSY:
        return {.status = 504};
      case Mishap::UNHEARD:
        return {.fault = FakeAnswer::DROPPED};
      default:
        break;
    }
    FakeAnswer answer = _ledger.Answer(app->server, call, /*willArrive=*/!isStruck || mishap == Mishap::ANSWER_LATE);
    if (mishap == Mishap::ANSWER_LATE) answer.delay = 3;
    if (mishap == Mishap::ANSWER_LOST) answer.fault = FakeAnswer::DROPPED;
    if (mishap == Mishap::ANSWER_CUT) answer.fault = FakeAnswer::CUT_SHORT;
    if (mishap == Mishap::TIMED_OUT) answer.fault = FakeAnswer::SILENT;
    if (mishap == Mishap::DONE_BUT_REFUSED)  // a retry is the same call, unless the player cancels it
      return {.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "混み合っています。", "action": 2})"};
    if (answer.status != 200) Note(call.path + " is refused by the rules: " + answer.body);
    return answer;
  }

  // ---- touching

  std::vector<Touchable> WaitForTouchables() {
    for (double waited = 0; waited < LongestWait; waited += 4 * WalkFrame) {
      if (auto found = FindTouchables(); !found.empty()) return found;
      if (Platform::Current().hasQuit) return {};
      RunFrames(4);
    }
    ReportFault(Format("nothing can be touched for two minutes in {0}", SceneName()).str());
    return {};
  }

  // Reports a fault, and gives true, if the last touches have brought no new controls in the same scene. Stories and
  // automatic battles are exempt, because they go on with the same controls.
  bool ReportLongStay(const std::vector<Touchable>& touchables) {
    if (std::exchange(_knownScene, SceneName()) != SceneName()) _knownControls.clear();
    bool isNew = SceneName() == "ScenarioQuest" || IsWatchingBattle();
    for (const Touchable& touchable : touchables) isNew |= _knownControls.insert(touchable.name).second;
    _touchesSinceNew = isNew ? 0 : _touchesSinceNew + 1;
    if (_touchesSinceNew < _plan.longestStay) return false;
    ReportFault(Format("nothing leads away from {0}", touchables.back().name).str());
    return true;
  }

  // Often does what the screen is for, above all when that has just become possible. Curiosity alone would seldom get
  // through a choice and its confirmations.
  void TouchSomething(const std::vector<Touchable>& touchables) {
    BeginTouch();
    auto wayOn = std::ranges::find(touchables, Touchable::Role::WAY_ON, &Touchable::role);
    std::string offered = wayOn == touchables.end() ? "" : wayOn->name;
    bool isNews = std::exchange(_offeredWayOn, offered) != offered;
    if (!offered.empty() && OneIn(isNews ? 2 : 6)) {
      _curiosity.NoteTaken(ChoiceOf(*wayOn));
      return TryControl(*wayOn);
    }

    if (const Touchable* door = NextDoorOfErrand(touchables)) {
      _curiosity.NoteTaken(ChoiceOf(*door));
      return TryControl(*door);
    }

    std::vector<Curiosity::Choice> choices;
    for (const Touchable& each : touchables) choices.push_back(ChoiceOf(each));
    choices.push_back({.name = "back", .isWayOut = true});
    std::size_t chosen = _curiosity.Choose(choices, Restlessness(), _random);
    chosen < touchables.size() ? TryControl(touchables[chosen]) : PressBack();
  }
  void BeginTouch() {
    ++_walk.touches;
    bool isWaiting = ErrorPopup::Current() || WebRequestManager::state->orderedRun;
    if (!isWaiting) _ledger.NoteConfirmation();  // neither a retry nor a second touch confirms anything anew
  }
  void PressBack() {
    Note("back");
    app->stage.PressBack();
  }
  void TryBackKey() {
    BeginTouch();
    std::string fault = _wayBackWatch.TryKey(app->stage, [this] {
      PressBack();
      WaitForRest(app->stage, 40, WalkFrame);
    });
    if (!fault.empty()) ReportFault(fault);
  }

  // The next control on the way of the current errand. Null if there is none, or if the wanderer may do as he likes:
  // between two rounds of errands, and in place of those that are done.
  const Touchable* NextDoorOfErrand(const std::vector<Touchable>& touchables) {
    constexpr int TouchesForEach = 150;
    std::size_t turn = _walk.touches / TouchesForEach % (_beginning.errands.size() + 1);
    if (std::exchange(_errandTurn, turn) != turn) _errandStep = 0;
    if (!turn) return nullptr;
    const Errand& errand = _beginning.errands[turn - 1];
    if (!_screens.unseen().contains(std::string(errand.screen)) || OneIn(5)) return nullptr;

    std::map<std::size_t, std::vector<const Touchable*>> doors;  // by their place on the way, from 1
    for (const Touchable& each : touchables)
      for (std::size_t i = 0; i < errand.way.size(); ++i)
        if (each.name.find(errand.way[i]) != each.name.npos) doors[i + 1].push_back(&each);
    if (doors.empty()) return nullptr;
    auto next = doors.upper_bound(_errandStep);
    if (next == doors.end()) --next;
    if (OneIn(8)) next = std::next(doors.begin(), _random.Range(0, static_cast<int>(doors.size())));
    _errandStep = next->first;
    return next->second[_random.Range(0, static_cast<int>(next->second.size()))];
  }

  static Curiosity::Choice ChoiceOf(const Touchable& touchable) {
    const GameObject* parent = touchable.object->parent();
    return {touchable.name, parent ? parent->Path().str() : "", touchable.role == Touchable::Role::WAY_OUT};
  }

  // Each seed prefers different scenes, and stays there long enough to explore them thoroughly.
  double Restlessness() const {
    constexpr double Kinds[] = {0.1, 0.35, 1};
    return Kinds[(std::hash<std::string>{}(SceneName().str()) / 7 + _plan.seed) % std::size(Kinds)];
  }

  void TryControl(const Touchable& touchable) {
    if (touchable.takesDrags && (!touchable.takesTaps || OneIn(2))) return Drag(touchable);
    bool isHeld = OneIn(5), isDouble = !isHeld && OneIn(6);
    Note((isHeld ? "hold " : isDouble ? "tap twice " : "tap ") + touchable.name);
    Press(touchable.pixel, isHeld ? 36 : 0);
    if (isDouble) Press(touchable.pixel, 0);
    if (auto* field = touchable.object ? touchable.object->Get<InputField>() : nullptr; field && field->IsFocused())
      Type(touchable.object->name);
  }
  // The tutorial's battles have no automatic play, and begin again after every kill.
  bool PressTheAttack(const std::vector<Touchable>& touchables) {
    if (!BattleCommon::Battle || !BattleCommon::Battle->isTutorial || OneIn(4)) return false;
    std::vector<const Touchable*> attacks;
    for (const Touchable& each : touchables)
      if (String name = each.name; name.Contains("/_FightBtn") || name.Contains("/_enemyCard"))
        attacks.push_back(&each);
    if (attacks.empty()) return false;
    ++_walk.touches;
    _curiosity.ForgetLast();
    TryControl(*attacks[_random.Range(0, static_cast<int>(attacks.size()))]);
    return true;
  }
  void Press(Vector2 pixel, int frames) {
    app->stage.PressAt(pixel);
    RunFrames(frames);
    app->stage.Release();
  }
  void Drag(const Touchable& touchable) {
    Note("drag " + touchable.name);
    float x = _random.Range(-400.f, 400.f), y = _random.Range(-400.f, 700.f);
    app->stage.PressAt(touchable.pixel);
    app->stage.Move({x, y}, _random.Range(2, 10));
    app->stage.Release();
  }
  void Type(const String& field) {
    constexpr const char* Texts[] = {"",
                                     "たびびと",
                                     "<b>A</b>",
                                     "{0}%s\\n",
                                     Birthday,
                                     "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW",
                                     "風見の谷の空をわたる竜騎たちの長いながい旅のおはなし"};
    if (field != "_confirmInputField") _lastTyped = Texts[_random.Range(0, static_cast<int>(std::size(Texts)))];
    if (field == "_passwordInputField" && OneIn(2)) _lastTyped = "kazami27";
    Note(Format("type \"{0}\"", _lastTyped).str());
    app->stage.PressKey(KeyCommand::SELECT_ALL);
    app->stage.PressKey(KeyCommand::BACKSPACE);
    app->stage.Type(_lastTyped);
    if (!OneIn(4)) app->stage.PressKey(KeyCommand::ENTER);
  }

  // ---- between touches

  static bool IsWatchingBattle() {
    const BattleConductor* battle = BattleCommon::BattleConductor;
    return battle && battle->IsAutoMode() && !battle->Ending();
  }

  // Mostly waits until the screen is at rest. Sometimes the next touch comes in the middle of what the last one began.
  void WaitAfterTouch() {
    if (IsWatchingBattle() && OneIn(3)) {
      Note("watch");
      for (int second = 0; second < 90 && IsWatchingBattle(); ++second) app->stage.Step(10, 0.1);
    }
    _isAtRest = false;
    if (OneIn(5))
      RunFrames(_random.Range(0, 10));
    else
      _isAtRest = WaitForRest(app->stage, 40, WalkFrame) && !FindTouchables().empty();
  }

  void CheckScreen() {
    _screens.NoteShown();
    if (_isAtRest && !ScreenFaults().empty()) {  // pages take no touches while they settle
      RunFrames(15);
      _isAtRest = WaitForRest(app->stage, 40, WalkFrame);
    }
    if (_isAtRest) {
      for (const std::string& fault : ScreenFaults())
        if (fault.find(Birthday) == fault.npos)
          ReportFault(fault);  // a birthday that he has typed as his name needs no commas
      for (const std::string& fault : _soundWatch->Faults()) ReportFault(fault);
      for (const std::string& fault : _wayBackWatch.Faults()) ReportFault(fault);
      _ledger.CheckClient(app->stage, app->server.game);
    } else {
      _wayBackWatch.Forget();
    }
    ReportLoggedFaults();
    if (!*MasterLoading::hasErrors) return;
    ReportFault(Format("a table or a row is missing in {0}", SceneName()).str());
    Restart("is started again");
  }

  void ReportLoggedFaults() {
    for (const std::string& exception : app->stage.Logged(LogKind::EXCEPTION)) {
      app->stage.ExpectLog(LogKind::EXCEPTION, exception);
      ReportFault(exception);
    }
    for (const std::string& fault : std::exchange(_missingContent, {})) ReportFault(fault);
    for (const std::string& fault : std::exchange(_ledger.faults, {})) ReportFault(fault);
  }

  const WalkPlan& _plan;
  const Beginning& _beginning;
  Walk _walk;
  Random _random;
  Curiosity _curiosity;
  ScreenList _screens;
  std::optional<SoundWatch> _soundWatch;
  WayBackWatch _wayBackWatch;
  Ledger _ledger;
  String _account;
  Mishap _mishap = Mishap::NONE;
  int _callsBeforeMishap = 0;
  String _knownScene;
  std::set<std::string> _knownControls;  // by their names, in that scene
  int _touchesSinceNew = 0;
  std::string _offeredWayOn;                     // the name of the control that the screen is for, if it has one
  std::size_t _errandTurn = 0, _errandStep = 0;  // the current errand, or 0; how far he has come on its way
  std::string _lastTyped;
  bool _isAtRest = false;
  std::vector<std::string> _missingContent;
};

}  // namespace

std::string Walk::FaultReport() const {
  constexpr std::size_t LastSteps = 12;
  std::string text;
  for (const WalkFault& fault : faults) {
    text += Format("seed {0}: {1}\n", seed, fault.what).str();
    for (std::size_t i = fault.step - std::min(fault.step, LastSteps); i < fault.step; ++i)
      text += "    " + steps[i] + "\n";
  }
  return text;
}

Walk Wander(const WalkPlan& plan) { return Wanderer(plan).Go(); }

}  // namespace velden
