// The calls of the account. Each makes a request; who runs it reads the results afterwards.
#pragma once
#include "net/request_task.h"

namespace velden {

class AccountRequest {
 public:
  Ref<RequestTask> AccountAuthLoginRequest() const;  // with the stored account, which must be there
  Ref<RequestTask> AccountAuthRegisterRequest() const;
  Ref<RequestTask> UserMigrationCreateRequest(const String& password) const;
  Ref<RequestTask> UserMigrationExecuteRequest(const String& password, const String& code) const;
  Ref<RequestTask> SystemMaintenanceCheckRequest() const;
  Ref<RequestTask> UserMessageReadRequest() const;  // all warnings
  Ref<RequestTask> UserTermsOfServiceCheckRequest() const;
  Ref<RequestTask> UserTermsOfServiceUpdateRequest() const;

  const String& MigrationCode() const { return _results->migrationCode; }
  bool IsMaintenance() const { return _results->isMaintenance; }

 private:
  struct Results {  // an answer may come when nobody waits for it any more
    String migrationCode;
    bool isMaintenance = false;
  };
  Ref<Results> _results = New<Results>();
};

}  // namespace velden
