// The calls of the account.
#pragma once
#include "api/account/stored_account.h"
#include "net/call.h"

namespace velden {

struct OutputSystemMaintenanceCheck;
struct OutputUserMigrationCreate;

struct AccountRequest {
  // Uses the stored account, which must exist.
  static TaskOf<RunOutcome> LogIn(bool showsErrors = true);
  static Ref<AnyCall> LogInAs(const Ref<StoredAccount>& account);
  static Ref<AnyCall> Register();
  static Call<OutputUserMigrationCreate> IssueTransferCode(const String& password);
  static Ref<AnyCall> TakeOverAccount(const String& password, const String& code);
  static Call<OutputSystemMaintenanceCheck> AskAboutMaintenance();
  static Ref<AnyCall> MarkWarningsAsRead();
  static Ref<AnyCall> AskAboutTerms();
  static Ref<AnyCall> AgreeToTerms();
};

}  // namespace velden
