// The options' panel for the four kinds of notices.
#pragma once
#include "frame/input/toggles.h"
#include "state/home/notification_manager.h"

namespace velden {

class PushSettingsPanel : public Component {
 public:
  void Init();
  bool Save() const { return NotificationManager::Instance()->SetSwitches(ShownSwitches()); }
  void NoteAsSaved() { _savedSwitches = ShownSwitches(); }  // to be called after every save
  bool HasChanged() const { return ShownSwitches() != _savedSwitches; }
  bool DiffersFromDefaults() const { return ShownSwitches() != NoticeSwitches(); }
  void ChooseDefaults() const;
  void LogChanges() const;  // to be called before NoteAsSaved, which forgets what has changed

 private:
  NoticeSwitches ShownSwitches() const;

  Part<SlideSwitch> _pushStaminaToggle{this, "_pushStaminaToggle"};
  Part<SlideSwitch> _pushObservationToggle{this, "_pushObservationToggle"};
  Part<SlideSwitch> _pushRemoteToggle{this, "_pushRemoteToggle"};
  Part<SlideSwitch> _pushOthersToggle{this, "_pushOthersToggle"};
  NoticeSwitches _savedSwitches;
};

}  // namespace velden
