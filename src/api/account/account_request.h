// The calls of the account.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputSystemMaintenanceCheck;
struct OutputUserRegister;
struct OutputUserMigrationCreate;

struct AccountRequest {
  // With the stored account, which must be there: of two, with the one that the servers know.
  static TaskOf<RunOutcome> LogIn(bool showErrorDialog = true);
  static Ref<RequestTask> LoginAs(const Ref<OutputUserRegister>& account);
  Ref<RequestTask> AccountAuthRegisterRequest() const;
  static Call<OutputUserMigrationCreate> IssueTransferCode(const String& password);
  Ref<RequestTask> UserMigrationExecuteRequest(const String& password, const String& code) const;
  static Call<OutputSystemMaintenanceCheck> Maintenance();
  Ref<RequestTask> UserMessageReadRequest() const;  // all warnings
  Ref<RequestTask> UserTermsOfServiceCheckRequest() const;
  Ref<RequestTask> UserTermsOfServiceUpdateRequest() const;
};

}  // namespace velden
