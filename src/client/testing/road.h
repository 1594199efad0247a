// For tests: the whole client against the game's servers, from its first frame on, by touches alone.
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

  // A new start of the app, on the device as the last one has left it. What the server knows stays as well.
  void Start(const String& firstScene = "Launch");
  void Stop();  // fails the test where a row was missing from a table, unless `expectsMasterError`
  bool expectsMasterError = false;

  void ChangeDevice();  // stops; the next start is on a new, empty one

  enum class Device {
    PLAYED_ON,     // has the game's data, was measured, and no notice is waiting
    ACCOUNT_ONLY,  // the title downloads, and shows the news
  };
  // The first start of a player who has an account: StartAs(SeasonedPlayer).
  void StartAs(const std::function<SandboxPlayer()>& makePlayer, Device device = Device::PLAYED_ON);

  static void FollowSomebodyOnTheFloor(SandboxPlayer& player);  // of the tower where the player is

  void StartDaysLater(int days);  // with that day's news and notices seen
  void StartNextDay();            // with its notices
  void ArriveAtHome();            // from the title, which a player past the tutorial has just started
  void EnterHome();               // the same, but leaves what the arrival shows
  void SettleAtHome();            // waits for the home screen, and closes the notice that its arrival shows

  using Caller = std::source_location;  // of the caller, for the failure's message
  void OpenMenu();                      // from home
  void GoByFooter(const char* door, Caller where = Caller::current());

  // Battles are fought without their screen, in a fraction of the time, unless the road asks for it.
  static void ShowBattles();
  // Waits for a battle, switches automatic play on, and returns once it is decided and the servers are being told.
  void FightBattle();
  void PageThroughResult();  // of a quest or the arena: skips and confirms all, until the result can be left
  // From a battle quest's detail that is open or opening into the scene "Battle", past the warning of a weak party.
  void StartOpenedQuest();
  void PressStartOfOpenedQuest();        // the same, without waiting for it
  void StartOpenedQuestWithoutAnswer();  // its answer is lost, and the player doesn't send it again

  void Touch(const char* target, Caller where = Caller::current());    // once a touch reaches it
  void WaitFor(const char* target, Caller where = Caller::current());  // until it can be seen and touched
  void WaitForScene(const char* scene, Caller where = Caller::current());
  void WaitUntil(const Func<bool>& condition, double atMost = 60, Caller where = Caller::current());
  bool IsTouchable(const char* target) const;
  bool IsMusicPlaying(const char* clip) const;  // "title", and it is not fading out
  void Look(const std::string& name, Caller where = Caller::current()) {
    app->stage.Look(name, where);  // judges the screen's layout, and takes its picture for scripts/album
  }
  // Waits like WaitUntil, and leaves a strip of frames in the album.
  void Film(const std::string& name, const Func<bool>& isOver);

  // Replaces what stands in a text field, and ends the edit.
  void Write(const char* field, const std::string& text, Caller where = Caller::current());

  void BreakCall(const std::string& endpoint);        // "user/profile": refused from now on, with an OK popup
  void LeaveUnanswered(const std::string& endpoint);  // from now on nobody answers
  void RetryLater(const std::string& endpoint);  // leaves the question whether to retry open for a while, and retries
  void LoseAnswer(const std::string& endpoint);  // done, but refused for the client: "リトライ" or "キャンセル"
  // Loses the answer to a call that `act` sends, and cancels where the player is asked whether to retry.
  void LoseAnswerAndCancel(const std::string& endpoint, const std::function<void()>& act);
  void MendCall(const std::string& endpoint);
  void SpendWithoutButton(Ref<AnyCall> call);   // sends a payment that no button leads to now
  int CountCalls(std::string_view path) const;  // sent since the start, to all paths that begin so
  template <class Input>
  std::vector<Ref<Input>> Sent() const {  // with each call of its endpoint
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
  SandboxPlayer player;  // while the app doesn't run; else see app->server.game.player

 private:
  void PowerOn();
  void PassDays(int days);

  std::optional<TemporaryFolder> _device{std::in_place};
  bool _hadMasterError = false;             // kept here, since the title resets the error
  std::int64_t _clock = 1'790'000'000'000;  // goes on from start to start
};

}  // namespace velden
