// The calls of the account.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputSystemMaintenanceCheck;
struct OutputUserRegister;
struct OutputUserMigrationCreate;

struct AccountRequest {
  // With the stored account, which must be there: of two, with the one that the servers know.
  static TaskOf<RunOutcome> LogIn(bool showsErrors = true);
  static Ref<AnyCall> LogInAs(const Ref<OutputUserRegister>& account);
  Ref<AnyCall> Register() const;
  static Call<OutputUserMigrationCreate> IssueTransferCode(const String& password);
  Ref<AnyCall> TakeOverAccount(const String& password, const String& code) const;
  static Call<OutputSystemMaintenanceCheck> AskAboutMaintenance();
  Ref<AnyCall> MarkWarningsAsRead() const;
  Ref<AnyCall> AskAboutTerms() const;
  Ref<AnyCall> AgreeToTerms() const;
};

}  // namespace velden
