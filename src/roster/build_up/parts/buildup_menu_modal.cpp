#include "roster/build_up/parts/buildup_menu_modal.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(BuildupMenuModal, "CanvasBuildupMenuModalController")

void BuildupMenuModal::Open(const EditorPlace& tag, const SceneOpening& onReturn) {
  using enum ScenePage;
  _onReturn = onReturn;
  EditorPlace rider = tag;
  rider.tavrinId = "";
  OnClick(_buildUpRiderButton, [this, rider] { Leave(BUILDUP_LEVELS, rider); });
  OnClick(_buildUpTavrinButton, [this, tag] { Leave(BUILDUP_LEVELS, tag); });
  OnClick(_riderPotentialButton, [this, rider] { Leave(BUILDUP_POTENTIAL, rider); });
  OnClick(_trustButton, [this, rider] { Leave(BUILDUP_TRUST, rider); });
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void BuildupMenuModal::Leave(ScenePage page, EditorPlace tag) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::Buildup,
            {.page = page, .party = tag, .isInHistory = true, .onReturn = New<SceneOpening>(_onReturn)});
}

}  // namespace velden
