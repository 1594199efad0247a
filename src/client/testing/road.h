// For tests: plays the whole client against the game's servers, from the first frame on, by touches alone.
//
//   TEST_F(Road, LeadsANewPlayerIntoTheGame) {
//     Start();
//     Touch("画面をタッチしてスタート");
//     ...
//     WaitForScene("Loading");
//   }
#pragma once
#include <gtest/gtest.h>

#include <optional>

#include "engine/testing/stage.h"
#include "engine/testing/temporary_folder.h"
#include "net/codec/codec.h"
#include "sandbox/players.h"
#include "sandbox/sandbox_server.h"

namespace velden {

struct AnyCall;

class Road : public testing::Test {
 protected:
  Road();
  ~Road() override;

  // Starts the app on the device as the last run left it. The servers remember everything, too.
  void Start(const String& firstScene = "Launch");
  void Stop();  // fails the test if a table lacked a row, unless `expectsMasterError`
  bool expectsMasterError = false;

  void ChangeDevice();  // stops the app; the next start is on a new, empty device

  enum class Device {
    PLAYED_ON,     // has the game's data, has been measured, and has no notices waiting
    ACCOUNT_ONLY,  // the title downloads the data, and shows the news
  };
  // The first start for a player who has an account: StartAs(SeasonedPlayer).
  void StartAs(const std::function<SandboxPlayer()>& makePlayer, Device device = Device::PLAYED_ON);

  static void FollowSomebodyOnTheFloor(SandboxPlayer& player);  // the floor of the tower where the player is

  void StartDaysLater(int days);  // with that day's news and notices seen
  void StartNextDay();            // with its notices still to be shown
  void ArriveAtHome();            // from the title, for a player who has finished the tutorial
  void EnterHome();               // the same, but doesn't close what the arrival shows
  void SettleAtHome();            // waits for the home screen, and closes the notice that it shows on arrival

  using Caller = std::source_location;  // the caller's line, for the failure's message
  void OpenMenu();                      // from home
  void GoByFooter(const char* door, Caller where = Caller::current());

  // Shows the screen of battles. Otherwise they are fought without it, in a fraction of the time.
  static void ShowBattles();
  // Waits for a battle, switches automatic play on, and returns once it is decided and the servers are being told.
  void FightBattle();
  void PageThroughResult();  // for a quest or the arena: skips and confirms everything, until the result can be left
  // Starts the battle quest whose detail is open or opening, in spite of a weak party, and waits for the scene
  // "Battle".
  void StartOpenedQuest();
  void PressStartOfOpenedQuest();        // the same, without waiting for the scene
  void StartOpenedQuestWithoutAnswer();  // the answer is lost, and the player doesn't try again

  void Touch(const char* target, Caller where = Caller::current());    // as soon as a touch reaches it
  void WaitFor(const char* target, Caller where = Caller::current());  // until it can be seen and touched
  void WaitForScene(const char* scene, Caller where = Caller::current());
  void WaitUntil(const Func<bool>& condition, double atMost = 60, Caller where = Caller::current());
  bool IsTouchable(const char* target) const;
  bool IsMusicPlaying(const char* clip) const;  // "title"; false while it fades out
  void Look(const std::string& name, Caller where = Caller::current()) {
    app->stage.Look(name, where);  // judges the screen's layout, and takes its picture for scripts/album
  }
  // Waits like WaitUntil, and leaves a strip of frames in the album.
  void Film(const std::string& name, const Func<bool>& isOver);

  // Replaces the text in a text field, and ends the edit.
  void Write(const char* field, const std::string& text, Caller where = Caller::current());

  void BreakCall(const std::string& endpoint);        // "user/profile": refused from now on, with an OK popup
  void LeaveUnanswered(const std::string& endpoint);  // from now on it gets no answer
  void RetryLater(const std::string& endpoint);       // waits a while before touching "リトライ"
  void LoseAnswer(const std::string& endpoint);       // done, but the client sees a failure: "リトライ" or "キャンセル"
  // Loses the answer to a call that `act` sends, and cancels when the player is asked whether to retry.
  void LoseAnswerAndCancel(const std::string& endpoint, const std::function<void()>& act);
  void MendCall(const std::string& endpoint);
  void SpendWithoutButton(Ref<AnyCall> call);   // sends a payment that no button leads to now
  int CountCalls(std::string_view path) const;  // sent since the start to all paths that begin with `path`
  template <class Input>
  std::vector<Ref<Input>> Sent() const {  // with all calls to its endpoint
    std::vector<Ref<Input>> sent;
    for (const FakeCall& call : app->server.calls)
      if (call.path == std::string("api/") + Input::Endpoint) sent.push_back(Decode<Input>(call.body));
    return sent;
  }

  struct App {
    explicit App(const std::filesystem::path& device);
    Stage stage;
    SandboxServer server;
  };
  std::optional<App> app;
  SandboxPlayer player;  // while the app isn't running; otherwise use app->server.game.player

 private:
  void PowerOn();
  void PassDays(int days);

  std::optional<TemporaryFolder> _device{std::in_place};
  bool _hadMasterError = false;             // kept here, since the title resets the error
  std::int64_t _clock = 1'790'000'000'000;  // goes on from one start to the next
};

}  // namespace velden
