#include "roster/emblem_modals.h"

#include "engine/ui/layout.h"
#include "frame/scenes/scene_opening.h"
#include "master/items/emblems.h"
#include "roster/views/reward_modal.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"

namespace velden {

VELDEN_COMPONENT(EmblemDetailModalController)
VELDEN_COMPONENT(EmblemGetModalController)

void EmblemDetailModalController::Set(const String& emblemId, Action<> action) {
  if (auto quest = QuestManager::Current(); quest && quest->AutoRewardModal)
    quest->AutoRewardModal->EmblemDetailModal = this;
  _closeAction = std::move(action);
  _emblemCtrl->Set(emblemId, /*isCloseDetail=*/true);
  if (auto emblem = MasterItemEmblem::Instance().Find(emblemId)) {
    _emblemNameTxt->text = emblem->DisplayName;
    _emblemExplainTxt->text = emblem->Description;
  }
  ModalOpen();
}

void EmblemDetailModalController::OnModalCloseAction() {
  VeldenModalBaseController::OnModalCloseAction();
  if (_closeAction) _closeAction();
}

void EmblemGetModalController::Set(const List<Ref<CommonBoxEmblem>>& list, Action<> closeAction) {
  constexpr float TallestList = 760;
  _closeAction = std::move(closeAction);
  std::vector<CommonEmblemInfo> rows;
  for (auto& emblem : list) rows.push_back(EmblemVerticalViewController::RowOf(emblem));
  _verticalController->Set(rows);
  _verticalController->Get<LayoutElement>()->preferredHeight =
      std::min(_verticalController->HeightOfRows(), TallestList);
  SetUsualCloseAction();
  OnClick(_goEmblemBtn, &EmblemGetModalController::GoToEmblemList);
  ModalOpen();
}

void EmblemGetModalController::GoToEmblemList() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  LoadScene(this, SceneName::Menu, {.page = ScenePage::MENU_EMBLEMS, .isInHistory = true});
}

void EmblemGetModalController::OnModalCloseAction() {
  VeldenModalBaseController::OnModalCloseAction();
  if (_closeAction) _closeAction();
}

}  // namespace velden
