// The modal that takes the account to another device. It shows one of its six panels at a time.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"

namespace velden {

class DataMigrateController;

class DataMigratePanel : public Component {
 public:
  void RequestOpen();  // also on the way back to it
  void RequestClose() { Leave(/*isNext=*/false); }
  void RequestNext() { Leave(/*isNext=*/true); }
  bool IsStay() const;
  bool IsClosed() const;
  void Update() override;

 protected:
  explicit DataMigratePanel(std::int32_t openSe) : _openSe(openSe) {}
  DataMigrateController& Modal() const;
  void Cancel();
  virtual void OnBackKey() { Cancel(); }
  virtual void OnClosed(bool isNext) = 0;  // it has been switched off

 private:
  void Leave(bool isNext);
  void PlayState(const char* state);

  Layout<CanvasGroup> _mainCanvasGroup{this, "_mainCanvasGroup"};
  Layout<Animator> _mainAnimator{this, "_mainAnimator"};
  std::int32_t _openSe;
  bool IsOpen = false, IsNext = false;
  bool _isRequestNow = false;  // the animator has not taken up the request yet
};

class DataMigrateController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/DataMigrateModal";
  Ref<bool> result = New<bool>(false);  // true: the menu that opened it closes, too
  void ModalDestroy(bool isParentClose);
  void FirstFrame() override;

  Layout<DataMigratePanel> _topDialog{this, "Dialog010_Top"}, _guideDialog{this, "Dialog010_Guide"};
  Layout<DataMigratePanel> _prepareDialog{this, "Dialog010_Prepare"}, _confirmDialog{this, "Dialog010_Confirm"};
  Layout<DataMigratePanel> _readyDialog{this, "Dialog010_Ready"}, _migrateDialog{this, "Dialog010_Migrate"};
};

}  // namespace velden
