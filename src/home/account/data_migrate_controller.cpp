/*
 * Opens the top panel and runs the life of a panel: RequestOpen plays "In", Leave plays "Out", and
 * Update watches the animator. Touches pass only while the state is "Stay". Once "Wait" is reached
 * after closing, OnClosed gets the flag given to Leave and chooses what follows.
 */
#include "home/account/data_migrate_controller.h"

#include "engine/objects/templates.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(DataMigrateController)

void DataMigrateController::FirstFrame() {
  OpenList::Of(gameObject()).way = [] {};  // between two panels the key does nothing
  _topDialog->RequestOpen();
}

void DataMigrateController::ModalDestroy(bool isParentClose) {
  *result = isParentClose;
  gameObject().Destroy();
}

DataMigrateController& DataMigratePanel::Modal() const { return *gameObject().parent()->Get<DataMigrateController>(); }

void DataMigratePanel::RequestOpen() {
  PlaySe(_openSe);
  IsOpen = true;
  IsNext = false;
  PlayState("In");
  OpenList::Of(gameObject()).way = [this] {
    if (IsStay()) OnBackKey();
  };
}

void DataMigratePanel::Leave(bool isNext) {
  IsNext = isNext;
  PlayState("Out");
}

void DataMigratePanel::PlayState(const char* state) {
  gameObject().SetActive(true);
  _mainCanvasGroup->blocksRaycasts = false;
  _isRequestNow = true;
  _mainAnimator->ResetTriggers();
  _mainAnimator->Play(state);
}

void DataMigratePanel::Cancel() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  RequestClose();
}

bool DataMigratePanel::IsStay() const {
  return IsActive() && _mainAnimator->IsIn("Stay") && !_mainAnimator->IsInTransition();
}

bool DataMigratePanel::IsClosed() const {
  return !IsActive() || (_mainAnimator->IsIn("Wait") && !_mainAnimator->IsInTransition());
}

void DataMigratePanel::Update() {
  // The animator may still report the state from before Play, such as "Wait", so the first Update
  // after a request judges nothing.
  if (std::exchange(_isRequestNow, false)) return;
  if (IsStay()) {
    _mainCanvasGroup->blocksRaycasts = true;
  } else if (IsOpen && IsClosed()) {
    // IsOpen falls first, so that OnClosed runs once per opening. OnClosed comes last, since it
    // may destroy the modal.
    IsOpen = false;
    gameObject().SetActive(false);
    OnClosed(IsNext);
  }
}

}  // namespace velden
