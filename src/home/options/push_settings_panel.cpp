#include "home/options/push_settings_panel.h"

#include "engine/objects/templates.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"

namespace velden {

VELDEN_COMPONENT(PushSettingsPanel, "PushNotificationSettingController")

NoticeSwitches PushSettingsPanel::ShownSwitches() const {
  return {_pushStaminaToggle->isOn(), _pushObservationToggle->isOn(), _pushRemoteToggle->isOn(),
          _pushOthersToggle->isOn()};
}

void PushSettingsPanel::Init() {
  for (SlideSwitch* toggle :
       {_pushStaminaToggle.get(), _pushObservationToggle.get(), _pushRemoteToggle.get(), _pushOthersToggle.get()})
    toggle->WhenSwitched({});  // a switch moves its slider only if it has a handler
  NoticeSwitches saved = NotificationManager::Instance()->Switches();
  _pushStaminaToggle->SetIsOnSilently(saved.stamina);
  _pushObservationToggle->SetIsOnSilently(saved.observation);
  _pushRemoteToggle->SetIsOnSilently(saved.remote);
  _pushOthersToggle->SetIsOnSilently(saved.others);
  NoteAsSaved();
}

void PushSettingsPanel::ChooseDefaults() const {
  NoticeSwitches defaults;
  _pushStaminaToggle->SetIsOn(defaults.stamina);
  _pushObservationToggle->SetIsOn(defaults.observation);
  _pushRemoteToggle->SetIsOn(defaults.remote);
  _pushOthersToggle->SetIsOn(defaults.others);
}

void PushSettingsPanel::LogChanges() const {
  enum Code : std::uint32_t { UNCHANGED, TURNED_OFF, TURNED_ON };
  NoticeSwitches now = ShownSwitches();
  auto code = [&](bool NoticeSwitches::* kind) {
    return now.*kind == _savedSwitches.*kind ? UNCHANGED : now.*kind ? TURNED_ON : TURNED_OFF;
  };
  WebRequestManager::SendLogs(
      {LogRequest::KpiPushCall(code(&NoticeSwitches::stamina), code(&NoticeSwitches::observation),
                               code(&NoticeSwitches::remote), code(&NoticeSwitches::others))});
}

}  // namespace velden
