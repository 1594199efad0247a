// The options' panel of the four kinds of notices.
#pragma once
#include "frame/input/toggles.h"
#include "state/home/notification_manager.h"

namespace velden {

class PushNotificationSettingController : public Component {
 public:
  void Init();
  bool Save() const { return NotificationManager::Instance()->SetSwitches(Shown()); }
  void NoteAsSaved() { _before = Shown(); }  // after every save
  bool HasChanged() const { return Shown() != _before; }
  bool DiffersFromDefaults() const { return Shown() != NoticeSwitches(); }
  void ChooseDefaults() const;
  void LogChanges() const;  // before NoteAsSaved

 private:
  NoticeSwitches Shown() const;

  Layout<SlideSwitch> _pushStaminaToggle{this, "_pushStaminaToggle"};
  Layout<SlideSwitch> _pushObservationToggle{this, "_pushObservationToggle"};
  Layout<SlideSwitch> _pushRemoteToggle{this, "_pushRemoteToggle"};
  Layout<SlideSwitch> _pushOthersToggle{this, "_pushOthersToggle"};
  NoticeSwitches _before;
};

}  // namespace velden
