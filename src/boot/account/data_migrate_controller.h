// Takes the account to another device.
// TODO: issue a transfer code for a password, and take an account over by code and password (AccountRequest).
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class DataMigrateController : public VeldenModalBaseController {
 public:
  void SetDestroyAction(Action<bool> callback) { _destroyAction = std::move(callback); }
  void ModalDestroy(bool isParentClose);  // true: the menu that opened it closes, too

  void Initialize() override;
  void OnModalCloseAction() override { ModalDestroy(false); }

 private:
  Action<bool> _destroyAction;
};

}  // namespace velden
