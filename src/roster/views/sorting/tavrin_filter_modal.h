// The modal in which the player narrows a list of riders to those who have one tavrin.
#pragma once
#include <optional>

#include "frame/screens/modal.h"
#include "roster/thumbnails/tavrin_thumbnail_list.h"
#include "state/roster/roster.h"

namespace velden {

class TavrinFilterModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Sorting/Prefab/TavrinFilterModal";

  // The player's decision: a tavrin, or null for no filter. It has no value if he only closed the modal.
  Ref<std::optional<Ref<TavrinInfo>>> result = New<std::optional<Ref<TavrinInfo>>>();
  void Init(const Ref<TavrinInfo>& current);

 private:
  void GenerateTavrinList(const Ref<TavrinInfo>& current);
  void Select(int index);
  void OnThumbnailClicked(int index);
  void OnDecideButtonClicked();
  void OnResetButtonClicked();

  Part<TavrinThumbnailList> _tavrinThumbnailList{this, "_tavrinThumbnailListController"};
  Part<Button> _decideButton{this, "_decideButton"}, _resetButton{this, "_resetButton"};
  List<Ref<TavrinInfo>> _tavrinList = List<Ref<TavrinInfo>>::Empty();  // only their ids and rarity
  int _selectedIndex = -1;
  bool _isDecided = false;
};

}  // namespace velden
