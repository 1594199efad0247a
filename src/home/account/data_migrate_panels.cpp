// The six panels of the account transfer. The old device goes from the top through the password and its confirmation
// to the code; the new one types both on the last panel.
#include <algorithm>

#include "api/account/account.h"
#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "basics/typed_code.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/input_field.h"
#include "frame/popups/loading_disp.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "home/account/data_migrate_controller.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {
namespace {

// Null: it will do.
const char* FaultOfPassword(const String& password, const String& confirmation) {
  // Tests ASCII ranges alone, so full-width digits and letters fail.
  auto isAllowed = [](char c) { return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); };
  // The first fault found is the one told: length, then characters, then equality. "abc12" has 5
  // characters and fails here, "abc-123" passes with 7 and fails on the hyphen; 6 and 12 are both
  // still allowed.
  if (password.Length() < 6 || password.Length() > 12) return "入力されたパスワードが\n6文字～12文字\nではありません。";
  if (!std::ranges::all_of(password.view(), isAllowed)) return "入力されたパスワードが\n半角英数字\nではありません。";
  if (password != confirmation) return "入力された2つのパスワードに\n違いがあります。";
  return nullptr;
}

}  // namespace

// A side branch of the top panel: it has no way on, so OnClosed ignores the flag and reopens the
// top panel.
class DataMigrateGuideController : public DataMigratePanel {
 public:
  DataMigrateGuideController() : DataMigratePanel(Se::SND_SYSTEM_WINDOW_OPEN) {}
  void Created() override {
    OnClick(_backButton, [this] { Cancel(); });
  }

 private:
  void OnClosed(bool) override { Modal()._topDialog->RequestOpen(); }
  Layout<Button> _backButton{this, "_backButton"};
};
VELDEN_COMPONENT(DataMigrateGuideController)

class DataMigrateReadyController : public DataMigratePanel {
 public:
  DataMigrateReadyController() : DataMigratePanel(Se::SND_SYSTEM_MONEY) {}
  // Called by the confirmation panel just before it opens this one, as the code exists only after
  // the server's answer.
  void Init(const String& password, const String& code) {
    _passwordText->text = password;
    _codeText->text = code;
  }
  void Created() override {
    OnClick(_closeButton, [this] { Cancel(); });
  }

 private:
  // By now the code is issued, so the modal reports true even though the button runs Cancel.
  void OnClosed(bool) override { Modal().ModalDestroy(true); }
  Layout<TextElement> _passwordText{this, "_passwordText"}, _codeText{this, "_codeText"};
  Layout<Button> _closeButton{this, "_closeButton"};
};
VELDEN_COMPONENT(DataMigrateReadyController)

class DataMigrateConfirmController : public DataMigratePanel {
 public:
  DataMigrateConfirmController() : DataMigratePanel(Se::SND_SYSTEM_INFOMENU) {}
  // The text element also serves as storage: AskForCode sends this text, and OnClosed hands it on
  // to the ready panel.
  void Init(const String& password) { _passwordText->text = password; }
  void Created() override {
    OnClick(_entryButton, &DataMigrateConfirmController::AskForCode);
    OnClick(_cancelButton, [this] { Cancel(); });
  }

 private:
  // On success the code is kept in _migrationCode until the closing animation has ended and
  // OnClosed passes it on. After a failure the panel stays open with its password, so the player
  // can press again.
  Task AskForCode() {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    // Held by its scope until the task ends, on the failing path as well.
    LoadingHold loading;
    auto code = AccountRequest::IssueTransferCode(_passwordText->text);
    if (!co_await WebRequestManager::OrderExecute(this, {AccountRequest().AccountAuthLoginRequest(), code})) co_return;
    _migrationCode = code.Answer()->MigrationCode;
    RequestNext();
  }
  void OnClosed(bool isNext) override {
    // The ready panel gets its texts before it opens. The way back opens the password panel
    // without its Init, which would empty both fields.
    if (isNext) Modal()._readyDialog->Get<DataMigrateReadyController>()->Init(_passwordText->text, _migrationCode);
    (isNext ? Modal()._readyDialog : Modal()._prepareDialog)->RequestOpen();
  }

  Layout<TextElement> _passwordText{this, "_passwordText"};
  Layout<Button> _entryButton{this, "_entryButton"}, _cancelButton{this, "_cancelButton"};
  String _migrationCode = "";
};
VELDEN_COMPONENT(DataMigrateConfirmController)

class DataMigratePrepareController : public DataMigratePanel {
 public:
  DataMigratePrepareController() : DataMigratePanel(Se::SND_SYSTEM_INFOMENU) {}
  // Called on the way in from the top panel, so that a password from an earlier round does not
  // stay in the fields.
  void Init() {
    _passwordInputField->SetText("");
    _confirmInputField->SetText("");
  }
  void Created() override {
    OnClick(_nextButton, &DataMigratePrepareController::CheckPassword);
    OnClick(_cancelButton, [this] { Cancel(); });
  }

 private:
  // Purely local: no request is sent. After a fault the panel stays open and the typed text is
  // left as it is.
  void CheckPassword() {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    if (const char* fault = FaultOfPassword(_passwordInputField->Text(), _confirmInputField->Text()))
      Tell("エラー", fault);
    else
      RequestNext();
  }
  void OnClosed(bool isNext) override {
    // The password is copied to the confirmation panel after this one has closed, and only on the
    // way forward.
    if (isNext) Modal()._confirmDialog->Get<DataMigrateConfirmController>()->Init(_passwordInputField->Text());
    (isNext ? Modal()._confirmDialog : Modal()._topDialog)->RequestOpen();
  }

  Layout<InputField> _passwordInputField{this, "_passwordInputField"}, _confirmInputField{this, "_confirmInputField"};
  Layout<Button> _nextButton{this, "_nextButton"}, _cancelButton{this, "_cancelButton"};
};
VELDEN_COMPONENT(DataMigratePrepareController)

class DataMigrateMigrateController : public DataMigratePanel {
 public:
  DataMigrateMigrateController() : DataMigratePanel(Se::SND_SYSTEM_INFOMENU) {}
  void Created() override {
    OnClick(_migrateButton, &DataMigrateMigrateController::Migrate);
    OnClick(_cancelButton, [this] { Cancel(); });
  }

 private:
  // A failure leaves the panel open for another try. Success is noted in _isMigrateCompletion,
  // told in a popup and only then followed by closing.
  Task Migrate() {
    PlaySe(Se::SND_SYSTEM_KETTEI);
    LoadingHold loading;
    auto request = AccountRequest().UserMigrationExecuteRequest(TypedCode(_passwordInputField->Text()),
                                                                TypedCode(_codeInputField->Text()));
    if (!co_await WebRequestManager::OrderExecute(this, {request})) co_return;
    // Ends the loading display before the popup, which waits for the player; the scope alone would
    // keep it up until the task ends.
    loading.Release();
    // Closing goes through RequestClose after success and after cancelling alike, so OnClosed
    // cannot tell them apart by its argument and reads this flag.
    _isMigrateCompletion = true;
    co_await TellAndWait("データ引き継ぎ完了", "データ引き継ぎが完了しました。", Se::SND_SYSTEM_KETTEI, {});
    RequestClose();
    // The game-wide state is still the old account's: from the menu, the way leads through the title.
    if (World::Current().activeScene().name == SceneName::Menu)
      LoadScene(nullptr, SceneName::MaintenanceCheck,
                {.isInHistory = true, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
  }
  void OnBackKey() override { RequestClose(); }
  void OnClosed(bool) override {
    if (_isMigrateCompletion)
      Modal().ModalDestroy(true);
    else
      Modal()._topDialog->RequestOpen();
  }

  Layout<InputField> _passwordInputField{this, "_passwordInputField"}, _codeInputField{this, "_codeInputField"};
  Layout<Button> _migrateButton{this, "_migrateButton"}, _cancelButton{this, "_cancelButton"};
  bool _isMigrateCompletion = false;
};
VELDEN_COMPONENT(DataMigrateMigrateController)

class DataMigrateTopController : public DataMigratePanel {
 public:
  DataMigrateTopController() : DataMigratePanel(Se::SND_SYSTEM_INFOMENU) {}
  void Created() override {
    OnClick(_prepareButton, [this] { GoOnTo(nullptr); });
    OnClick(_migrateButton, [this] { GoOnTo(Modal()._migrateDialog); });
    OnClick(_guideButton, [this] { GoOnTo(Modal()._guideDialog); });
    OnClick(_closeButton, [this] { Cancel(); });
  }

 private:
  // Only notes the target; it opens from OnClosed, after this panel has played its way out. Null
  // stands for the preparation, which needs a look at the stored account first.
  void GoOnTo(Ptr<DataMigratePanel> panel) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _nextOpenDialog = panel;
    RequestNext();
  }
  // Leaving without a choice ends the modal with false. The stored account is looked up for the
  // preparation alone; the guide and the takeover open without it.
  void OnClosed(bool isNext) override {
    if (!isNext)
      Modal().ModalDestroy(false);
    else if (_nextOpenDialog)
      _nextOpenDialog->RequestOpen();
    else if (LoadAccount())
      Modal().StartTask(ShowCaution());  // this panel is switched off
    else
      Modal().StartTask(ShowNoAccount());
  }
  Task ShowCaution() {
    co_await TellAndWait("引き継ぎ時の注意点",
                         "プラットフォーム間で引き継ぎの場合\n引き継ぎ前のプラットフォームで入手した\n"
                         "オーブは使用できなくなります。\nご注意ください。 \n\n※オーブを入手したプラットフォームに\n"
                         "戻ってきた場合は所持個数が元に戻り、\n使用が可能になります。",
                         Se::SND_SYSTEM_KETTEI, {});
    Modal()._prepareDialog->RequestOpen();
    Modal()._prepareDialog->Get<DataMigratePrepareController>()->Init();
  }
  Task ShowNoAccount() {
    co_await TellAndWait("引継ぎデータがありません",
                         "この端末に引継ぎ準備を行うデータが\n存在しません。\n\n"
                         "ゲームを開始することで、\nデータ引継ぎ準備を行うことができます。",
                         Se::SND_SYSTEM_KETTEI, {});
    // Back to the top panel, since there is nothing to prepare yet but the other choices remain.
    RequestOpen();
  }

  Layout<Button> _prepareButton{this, "_prepareButton"}, _migrateButton{this, "_migrateButton"};
  Layout<Button> _guideButton{this, "_guideButton"}, _closeButton{this, "_closeButton"};
  Ptr<DataMigratePanel> _nextOpenDialog;  // none: a popup decides what follows
};
VELDEN_COMPONENT(DataMigrateTopController)

}  // namespace velden
