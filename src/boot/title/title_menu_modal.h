// The title's menu: takes the account to another device, repairs the game's data, or opens the support page.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

class TitleMenuModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Title/Prefab/TitleMenuModal";
  Ref<bool> result = New<bool>(false);  // true: the game's data shall be repaired
  void Initialize() override;

 private:
  Task OnMigrateButtonClicked();
  Task OnRedownloadButtonClicked();
  Task OnSupportButtonClicked();

  Part<Button> _dataMigrateButton{this, "_dataMigrateButton"}, _redownloadButton{this, "_redownloadButton"};
  Part<Button> _contactButton{this, "_contactButton"};
};

}  // namespace velden
