// A new player chooses a name, and a seasoned one takes his account to another device.
#include <gmock/gmock.h>

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "client/testing/road.h"
#include "engine/ui/input/input_field.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using testing::Contains;

class AccountRoad : public Road {
 protected:
  void ExpectPopup(const char* text) {
    WaitFor("OK");
    app->stage.Wait(0.3);
    EXPECT_THAT(app->stage.Texts(), Contains(text));
    Touch("OK");
  }
  void Redeem(const String& code, const char* password) {
    Write("_codeInputField", code.str());
    Write("_passwordInputField", password);
    Touch("引き継ぐ");
  }
  String Typed() { return app->stage.Get<InputField>("_inputField").Text(); }
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
};

TEST_F(AccountRoad, ANewPlayerChoosesAName) {
  constexpr std::uint32_t DownloadComplete = 1200;
  StartAs([] {
    SandboxPlayer player = NewPlayer();
    player.tutorialStep = DownloadComplete;
    return player;
  });
  Touch("画面をタッチしてスタート");
  WaitFor("_inputField");
  Look("name_input");
  EXPECT_FALSE(IsTouchable("決定"));

  Write("_inputField", "<size=999>");
  Touch("決定");
  ExpectPopup("禁則文字の使用");
  WaitFor("_inputField");
  EXPECT_EQ(Typed(), "");

  for (const char* call : {"user/set/name", "tutorial/step"}) {
    BreakCall(call);
    Write("_inputField", "　ソラ 　");
    Touch("決定");
    ExpectPopup("エラー");
    WaitFor("決定");
    EXPECT_EQ(Typed(), "ソラ") << call;
    EXPECT_EQ(PlayerOnServer().tutorialStep, DownloadComplete);
    MendCall(call);
  }
  Touch("決定");
  WaitForScene("Loading");
  EXPECT_EQ(PlayerOnServer().name, "ソラ");
  EXPECT_GT(PlayerOnServer().tutorialStep, DownloadComplete);
}

TEST_F(AccountRoad, AnAccountMovesToAnotherDevice) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  OpenMenu();
  Touch("_dataMigrateButton");
  WaitFor("_guideButton");
  Look("transfer_top");
  Touch("_guideButton");
  WaitFor("戻る");
  Look("transfer_guide");
  app->stage.PressBack();
  Touch("_prepareButton");
  ExpectPopup("引き継ぎ時の注意点");

  constexpr auto Rule = "パスワードは、半角英数字\n6～12文字で入力してください。";
  for (auto [password, again, fault] :
       {std::tuple{"abc12", "abc12", Rule},
        {"abcdef1234567", "abcdef1234567", Rule},
        {"abc_123", "abc_123", Rule},
        {"abc123", "ABC123", "2つのパスワードが違います。\nもう一度入力してください。"}}) {
    Write("_passwordInputField", password);
    Write("_confirmInputField", again);
    Touch("次へ");
    ExpectPopup(fault);
  }
  Write("_confirmInputField", "abc123");
  Look("transfer_password");
  Touch("次へ");
  BreakCall("user/migration/create");
  Touch("発行する");
  Touch("OK");
  MendCall("user/migration/create");
  Look("transfer_confirm");
  Touch("発行する");
  WaitUntil([this] {  // by a player who is tired of waiting
    if (!IsTouchable("閉じる")) app->stage.PressBack();
    return IsTouchable("閉じる");
  });
  Look("transfer_code");
  String code = app->stage.TextOf("_codeText"), oldPassword = LoadAccount()->Password;
  Touch("閉じる");
  WaitFor("_userProfileButton");

  ChangeDevice();
  Start();
  Touch("メニュー");
  Touch("_dataMigrateButton");
  Touch("_prepareButton");
  ExpectPopup("引き継ぎデータがありません");
  Touch("_migrateButton");
  Redeem(code, "wrong1");
  Touch("OK");
  EXPECT_FALSE(LoadAccount());
  Look("transfer_redeem");
  Redeem(code, "abc123");
  ExpectPopup("データ引き継ぎ完了");

  Touch("画面をタッチしてスタート");
  WaitUntil([] { return VeldenManager::state->_playerName == "カザミ"; });
  EXPECT_EQ(LoadAccount()->UserId, PlayerOnServer().id);
  EXPECT_NE(PlayerOnServer().password, oldPassword) << "the old device is locked out";
  EXPECT_EQ(PlayerOnServer().transferCode, "");
}

TEST_F(AccountRoad, ATransferWhoseAnswerWasLostIsMadeAgain) {
  StartAs([] {
    SandboxPlayer player = SeasonedPlayer();
    player.transferCode = "CODE";
    player.transferPassword = "abc123";
    return player;
  });
  ChangeDevice();
  Start();
  Touch("メニュー");
  Touch("_dataMigrateButton");
  Touch("_migrateButton");
  LoseAnswerAndCancel("user/migration/execute", [this] { Redeem("CODE", "abc123"); });
  EXPECT_FALSE(LoadAccount());
  Touch("引き継ぐ");
  ExpectPopup("データ引き継ぎ完了");
  Touch("画面をタッチしてスタート");
  WaitUntil([] { return VeldenManager::state->_playerName == "カザミ"; });
  EXPECT_EQ(PlayerOnServer().transferCode, "");
}

TEST_F(AccountRoad, ATransferFromTheMenuLeadsThroughTheTitle) {
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  PlayerOnServer().transferCode = "CODE";
  PlayerOnServer().transferPassword = "abc123";
  OpenMenu();
  Touch("_dataMigrateButton");
  Touch("_migrateButton");
  String oldPassword = LoadAccount()->Password;
  Redeem("\u00A0ＣＯＤＥ　 \u200B", " ａｂｃ123");  // as typed with a Japanese keyboard, and copied from a page
  WaitFor("いいえ");
  Look("transfer_question");
  Touch("いいえ");
  WaitFor("引き継ぐ");
  EXPECT_EQ(LoadAccount()->Password, oldPassword);
  Touch("引き継ぐ");
  Touch("はい");
  ExpectPopup("データ引き継ぎ完了");
  WaitFor("画面をタッチしてスタート");
  EXPECT_EQ(LoadAccount()->Password, PlayerOnServer().password);
}

}  // namespace
}  // namespace velden
