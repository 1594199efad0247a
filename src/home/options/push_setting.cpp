#include "home/options/push_setting.h"

#include "engine/objects/templates.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "state/home/notification_manager.h"

namespace velden {

VELDEN_COMPONENT(PushNotificationSettingController)

std::array<UiSlideToggleBaseController*, 4> PushNotificationSettingController::Toggles() const {
  return {_pushStaminaToggle.get(), _pushObservationToggle.get(), _pushRemoteToggle.get(), _pushOthersToggle.get()};
}

PushNotificationSettingController::Switches PushNotificationSettingController::Shown() const {
  Switches shown{};
  for (int i = 0; auto* toggle : Toggles()) shown[i++] = toggle->isOn();
  return shown;
}

void PushNotificationSettingController::Init() {
  using Manager = NotificationManager;
  constexpr bool Manager::* Edited[] = {&Manager::TempEnableStaminaPush, &Manager::TempEnableObservationPush,
                                        &Manager::TempEnableRemotePush, &Manager::TempEnableOthersPush};
  Manager::Instance()->ResetTempNotificationSettings();
  for (int i = 0; auto* toggle : Toggles()) {
    auto edited = Edited[i++];
    toggle->SetOnValueChangedListener([edited](bool isOn) { (*Manager::Instance()).*edited = isOn; });
    toggle->SetupIsOn((*Manager::Instance()).*edited);
  }
  UpdateBeforeSetting();
}

void PushNotificationSettingController::SetDefaultSetting() {
  for (int i = 0; auto* toggle : Toggles()) toggle->isOn(Defaults[i++]);
}

void PushNotificationSettingController::KpiLogPushCall() const {
  enum Code : std::uint32_t { UNCHANGED, TURNED_OFF, TURNED_ON };
  Switches now = Shown();
  auto code = [&](int i) { return now[i] == _before[i] ? UNCHANGED : now[i] ? TURNED_ON : TURNED_OFF; };
  WebRequestManager::LogOrderExecute({LogRequest::KpiPushCall(code(0), code(1), code(2), code(3))});
}

}  // namespace velden
