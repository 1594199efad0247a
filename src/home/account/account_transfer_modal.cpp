// The account transfer: its six panels, and the way through them.
#include "home/account/account_transfer_modal.h"

#include <algorithm>

#include "api/account/account.h"
#include "api/account/account_request.h"
#include "api/account/stored_account.h"
#include "basics/typed_code.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/input_field.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "net/web_request_manager.h"
#include "sound/se.h"

namespace velden {
namespace {

// What is wrong with the text; null: nothing.
const char* FaultOfPassword(const String& password, const String& confirmation) {
  constexpr auto Rule = "パスワードは、半角英数字\n6～12文字で入力してください。";
  auto isAllowed = [](char c) { return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z'); };
  if (password.Length() < 6 || password.Length() > 12) return Rule;
  if (!std::ranges::all_of(password.view(), isAllowed)) return Rule;
  if (password != confirmation) return "2つのパスワードが違います。\nもう一度入力してください。";
  return nullptr;
}

}  // namespace

enum class TransferStep { BACK, NEXT, GUIDE, PREPARE, REDEEM };  // the last three are chosen on the top panel

class AccountTransferPanel : public Component {
 public:
  TaskOf<TransferStep> Show();  // returns where the player goes, once the panel is hidden again

 protected:
  explicit AccountTransferPanel(std::int32_t openSe) : _openSe(openSe) {}
  void Leave(TransferStep step);
  void Cancel();
  virtual void OnBackKey() { Cancel(); }

 private:
  Task PlayUntil(String state, String endState);

  Part<CanvasGroup> _mainCanvasGroup{this, "_mainCanvasGroup"};
  Part<Animator> _mainAnimator{this, "_mainAnimator"};
  std::int32_t _openSe;
  std::optional<TransferStep> _step;  // none: the player hasn't chosen yet
};

TaskOf<TransferStep> AccountTransferPanel::Show() {
  PlaySe(_openSe);
  gameObject().SetActive(true);
  OpenList::EntryOf(gameObject()).back = [this] {
    if (_mainCanvasGroup->blocksRaycasts) OnBackKey();
  };
  _step.reset();
  co_await PlayUntil("In", "Stay");
  _mainCanvasGroup->blocksRaycasts = true;
  while (!_step) co_await NextFrame();
  co_await PlayUntil("Out", "Wait");
  gameObject().SetActive(false);
  co_return *_step;
}

// Ignores further touches, because Show goes on only in the next frame.
void AccountTransferPanel::Leave(TransferStep step) {
  _mainCanvasGroup->blocksRaycasts = false;
  _step = step;
}

// The animator reports its new state only in the next frame.
Task AccountTransferPanel::PlayUntil(String state, String endState) {
  _mainCanvasGroup->blocksRaycasts = false;
  _mainAnimator->ResetTriggers();
  _mainAnimator->Play(state);
  do co_await NextFrame();
  while (!_mainAnimator->IsIn(endState.view()) || _mainAnimator->IsInTransition());
}

void AccountTransferPanel::Cancel() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  Leave(TransferStep::BACK);
}

// ---- the panels

class AccountTransferMenuPanel : public AccountTransferPanel {
 public:
  AccountTransferMenuPanel() : AccountTransferPanel(Se::SND_SYSTEM_INFOMENU) {}
  void Created() override {
    OnClick(_prepareButton, [this] { GoOnTo(TransferStep::PREPARE); });
    OnClick(_migrateButton, [this] { GoOnTo(TransferStep::REDEEM); });
    OnClick(_guideButton, [this] { GoOnTo(TransferStep::GUIDE); });
    OnClick(_closeButton, [this] { Cancel(); });
  }

 private:
  void GoOnTo(TransferStep step) {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    Leave(step);
  }
  Part<Button> _prepareButton{this, "_prepareButton"}, _migrateButton{this, "_migrateButton"};
  Part<Button> _guideButton{this, "_guideButton"}, _closeButton{this, "_closeButton"};
};
VELDEN_COMPONENT(AccountTransferMenuPanel, "DataMigrateTopController")

class AccountTransferGuidePanel : public AccountTransferPanel {
 public:
  AccountTransferGuidePanel() : AccountTransferPanel(Se::SND_SYSTEM_WINDOW_OPEN) {}
  void Created() override {
    OnClick(_backButton, [this] { Cancel(); });
  }

 private:
  Part<Button> _backButton{this, "_backButton"};
};
VELDEN_COMPONENT(AccountTransferGuidePanel, "DataMigrateGuideController")

class AccountTransferPreparePanel : public AccountTransferPanel {
 public:
  AccountTransferPreparePanel() : AccountTransferPanel(Se::SND_SYSTEM_INFOMENU) {}
  void ClearInput() {
    _passwordInputField->SetText("");
    _confirmInputField->SetText("");
  }
  String Password() const { return _passwordInputField->Text(); }
  void Created() override {
    OnClick(_nextButton, &AccountTransferPreparePanel::GoOnWithPassword);
    OnClick(_cancelButton, [this] { Cancel(); });
  }

 private:
  void GoOnWithPassword() {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    if (const char* fault = FaultOfPassword(Password(), _confirmInputField->Text()))
      Tell("エラー", fault);
    else
      Leave(TransferStep::NEXT);
  }

  Part<InputField> _passwordInputField{this, "_passwordInputField"}, _confirmInputField{this, "_confirmInputField"};
  Part<Button> _nextButton{this, "_nextButton"}, _cancelButton{this, "_cancelButton"};
};
VELDEN_COMPONENT(AccountTransferPreparePanel, "DataMigratePrepareController")

class AccountTransferConfirmPanel : public AccountTransferPanel {
 public:
  AccountTransferConfirmPanel() : AccountTransferPanel(Se::SND_SYSTEM_INFOMENU) {}
  void ShowPassword(const String& password) { _passwordText->text = password; }
  const String& Code() const { return _migrationCode; }  // known once this panel has led to the next one
  void Created() override {
    OnClick(_entryButton, &AccountTransferConfirmPanel::AskForCode);
    OnClick(_cancelButton, [this] { Cancel(); });
  }

 private:
  Task AskForCode() {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    LoadingHold loading;
    if (!co_await AccountRequest::LogIn()) co_return;
    auto code = co_await Send(AccountRequest::IssueTransferCode(_passwordText->text));
    if (!code) co_return;
    _migrationCode = code->MigrationCode;
    Leave(TransferStep::NEXT);
  }

  Part<TextElement> _passwordText{this, "_passwordText"};
  Part<Button> _entryButton{this, "_entryButton"}, _cancelButton{this, "_cancelButton"};
  String _migrationCode = "";
};
VELDEN_COMPONENT(AccountTransferConfirmPanel, "DataMigrateConfirmController")

class AccountTransferReadyPanel : public AccountTransferPanel {
 public:
  AccountTransferReadyPanel() : AccountTransferPanel(Se::SND_SYSTEM_MONEY) {}
  void ShowPasswordAndCode(const String& password, const String& code) {
    _passwordText->text = password;
    _codeText->text = code;
  }
  void Created() override {
    OnClick(_closeButton, [this] { Cancel(); });
  }

 private:
  Part<TextElement> _passwordText{this, "_passwordText"}, _codeText{this, "_codeText"};
  Part<Button> _closeButton{this, "_closeButton"};
};
VELDEN_COMPONENT(AccountTransferReadyPanel, "DataMigrateReadyController")

class AccountTransferRedeemPanel : public AccountTransferPanel {
 public:
  AccountTransferRedeemPanel() : AccountTransferPanel(Se::SND_SYSTEM_INFOMENU) {}
  void Created() override {
    OnClick(_migrateButton, &AccountTransferRedeemPanel::Migrate);
    OnClick(_cancelButton, [this] { Cancel(); });
  }

 private:
  Task Migrate() {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    if (LoadAccount() && !co_await AskYesNo("引き継ぎの確認",
                                            "この端末のいまのデータは、\n使えなくなります。\n\n"
                                            "残したい場合は、先に「引き継ぎの準備」で\n"
                                            "引き継ぎコードを発行してください。\n\n引き継ぎますか？"))
      co_return;
    LoadingHold loading;
    auto request = AccountRequest::TakeOverAccount(CleanTypedCode(_passwordInputField->Text()),
                                                   CleanTypedCode(_codeInputField->Text()));
    if (!co_await WebRequestManager::RunInOrder({request})) co_return;
    loading.Release();
    co_await TellAndWait("データ引き継ぎ完了", "データ引き継ぎが完了しました。", Se::SND_SYSTEM_DECIDE, {});
    Leave(TransferStep::NEXT);
    // The game-wide state is still the old account's, so the way from the menu leads through the title.
    if (World::Current().activeScene().name == SceneName::Menu)
      LoadScene(nullptr, SceneName::MaintenanceCheck,
                {.isInHistory = true, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
  }
  void OnBackKey() override { Leave(TransferStep::BACK); }

  Part<InputField> _passwordInputField{this, "_passwordInputField"}, _codeInputField{this, "_codeInputField"};
  Part<Button> _migrateButton{this, "_migrateButton"}, _cancelButton{this, "_cancelButton"};
};
VELDEN_COMPONENT(AccountTransferRedeemPanel, "DataMigrateMigrateController")

// ---- the way through them

VELDEN_COMPONENT(AccountTransferModal, "DataMigrateController")

AccountTransferModal::AccountTransferModal() = default;
AccountTransferModal::~AccountTransferModal() = default;

void AccountTransferModal::FirstFrame() {
  OpenList::EntryOf(gameObject()).back = [] {};  // between two panels the key does nothing
  StartTask(LeadThroughPanels());
}

Task AccountTransferModal::LeadThroughPanels() {
  for (TransferStep step; !*result && (step = co_await _topDialog->Show()) != TransferStep::BACK;) {
    if (step == TransferStep::GUIDE)
      co_await _guideDialog->Show().IgnoringResult();
    else if (step == TransferStep::PREPARE)
      *result = co_await IssueCode();
    else
      *result = co_await _migrateDialog->Show() == TransferStep::NEXT;
  }
  gameObject().Destroy();
}

// On the old device. True: the player has seen his code.
TaskOf<bool> AccountTransferModal::IssueCode() {
  if (!LoadAccount()) {
    co_await TellAndWait("引き継ぎデータがありません",
                         "この端末に引き継ぎ準備を行うデータが\n存在しません。\n\n"
                         "ゲームを開始することで、\nデータ引き継ぎ準備を行うことができます。",
                         Se::SND_SYSTEM_DECIDE, {});
    co_return false;
  }
  co_await TellAndWait("引き継ぎ時の注意点",
                       "プラットフォーム間で引き継ぎの場合\n引き継ぎ前のプラットフォームで入手した\n"
                       "オーブは使用できなくなります。\nご注意ください。 \n\n※オーブを入手したプラットフォームに\n"
                       "戻ってきた場合は所持個数が元に戻り、\n使用が可能になります。",
                       Se::SND_SYSTEM_DECIDE, {});
  _prepareDialog->ClearInput();
  do {
    if (co_await _prepareDialog->Show() == TransferStep::BACK) co_return false;
    _confirmDialog->ShowPassword(_prepareDialog->Password());
  } while (co_await _confirmDialog->Show() == TransferStep::BACK);
  _readyDialog->ShowPasswordAndCode(_prepareDialog->Password(), _confirmDialog->Code());
  co_await _readyDialog->Show().IgnoringResult();
  co_return true;
}

}  // namespace velden
