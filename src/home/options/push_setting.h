// The options' panel of the four kinds of notices. It edits NotificationManager's temporary switches; its owner has
// them applied.
#pragma once
#include <array>

#include "frame/input/toggles.h"

namespace velden {

class PushNotificationSettingController : public Component {
 public:
  void Init();
  void UpdateBeforeSetting() { _before = Shown(); }  // after every save
  bool IsSettingChange() const { return Shown() != _before; }
  bool DiffersFromDefaults() const { return Shown() != Defaults; }
  void SetDefaultSetting();
  void KpiLogPushCall() const;  // what has changed; before UpdateBeforeSetting

 private:
  using Switches = std::array<bool, 4>;  // stamina, observation, remote, others
  static constexpr Switches Defaults{true, true, true, true};
  std::array<UiSlideToggleBaseController*, 4> Toggles() const;
  Switches Shown() const;

  Layout<UiSlideToggleBaseController> _pushStaminaToggle{this, "_pushStaminaToggle"};
  Layout<UiSlideToggleBaseController> _pushObservationToggle{this, "_pushObservationToggle"};
  Layout<UiSlideToggleBaseController> _pushRemoteToggle{this, "_pushRemoteToggle"};
  Layout<UiSlideToggleBaseController> _pushOthersToggle{this, "_pushOthersToggle"};
  Switches _before{};
};

}  // namespace velden
