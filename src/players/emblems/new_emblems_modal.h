// The emblems that the player has just gained.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/screens/modal.h"
#include "players/emblems/emblem_list.h"

namespace velden {

class NewEmblemsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Emblem/Prefab/HonorificGetListModal";
  void Open(const List<Ref<CommonBoxEmblem>>& list);

 private:
  void GoToEmblemList();
  Part<EmblemList> _list{this, "_verticalController"};
  Part<Button> _emblemListButton{this, "_goEmblemBtn"};
};

}  // namespace velden
