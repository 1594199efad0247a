// For tests of rules: the client's own request builders against the sandbox, without screens.
//
//   LogIn(SeasonedPlayer());
//   ASSERT_TRUE(Send({UserRequest::BuyStaminaWithOrbs(1)}));
//   Reload();
//   EXPECT_EQ(QuestStamina::Now().amount, ...);
#pragma once
#include <gtest/gtest.h>

#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/quest/quest_request.h"
#include "api/user/user_request.h"
#include "engine/assets/content.h"
#include "engine/testing/task_result.h"
#include "frame/testing/game_stage.h"
#include "master/testing/links.h"
#include "net/any_call.h"
#include "net/connection.h"
#include "net/web_request_manager.h"
#include "sandbox/players.h"
#include "sandbox/sandbox_server.h"
#include "state/velden_manager.h"

namespace velden {

class SandboxTest : public testing::Test {
 protected:
  SandboxTest() {
    // Monday, 2026-09-21, 14:13 UTC. For client and sandbox alike, a day begins at five in the machine's time zone.
    stage.world.startedAt = 1'790'000'000'000;
    Connection::state->apiHost = server.Url("api/");
  }

  // Afterwards the client has loaded its tables and the player's state.
  void LogIn(const SandboxPlayer& who) {
    player = who;
    PutAccountOnDevice(player);
    FillAllFromContent();
    ASSERT_TRUE(Send({AccountRequest::LogInAs(LoadAccount())}));
    Reload();
  }
  void Reload() {
    ASSERT_TRUE(Send({UserRequest::Resources({.Header = true,
                                              .BoxItem = true,
                                              .BoxEgg = true,
                                              .BoxCityBless = true,
                                              .BoxEmblem = true,
                                              .GameMissionInfo = true,
                                              .NewPresent = true,
                                              .TavrinProficiency = true}),
                      PartyRequest::Parties(EnumPartyType::QUEST), QuestRequest::Lists()}));
  }

  // In order, without error popups.
  RunOutcome Run(List<Ref<AnyCall>> calls) {
    TaskResult<RunOutcome> run(screen, WebRequestManager::RunInOrder(std::move(calls), /*showsErrors=*/false));
    stage.WaitUntil([&] { return run.IsOver(); });
    return *run;
  }
  [[nodiscard]] bool Send(List<Ref<AnyCall>> calls) { return Run(std::move(calls)); }
  int RefusalOf(const Ref<AnyCall>& call) { return Run({call}).errorCode; }  // the error code; 0: it was answered
  // Sends a call that no request builder makes, and returns its answer.
  template <class Output, class Input>
  Ref<Output> Answer(const Input& input) {
    Ref<Output> answer;
    EXPECT_TRUE(Send({MakeAnyCall<Output>(input, [&](const Ref<Output>& came) { answer = came; })}));
    return answer;
  }
  template <class Input>
  int RefusalOfInput(const Input& input) {
    return RefusalOf(MakeUnreadCall(input));
  }
  void LetPass(std::int64_t seconds) { stage.world.startedAt += seconds * 1000; }

  GameStage stage;
  const TemporaryHome& home = stage.home;
  SandboxServer server{Content::BuildFolder() / "published"};
  SandboxPlayer& player = server.game.player;
  VeldenState& state = *VeldenManager::state;  // the client's
  Component* screen = stage.world.Create<Component>("Screen");
};

}  // namespace velden
