// An emblem in a list: its plate, with the marks of new, selected and worn. Its template is UI/Parts/Prefab/EmblemCell.
#pragma once
#include "frame/menu/emblem_plate.h"

namespace velden {

class EmblemCell : public Component {
 public:
  using CallBack = Action<std::int32_t, const String&>;  // gets the index and the emblem's id
  struct Options {
    CallBack onClicked = {};  // without it, the cell takes no touches
    bool isWorn = false;      // the one that is worn takes none either
    bool leadsToMenu = false;
    std::uint64_t lifeSpan = 1;
  };
  void Set(const String& emblemId, std::int32_t index, const Options& options);
  void SetNewIcon(bool isNew) const { _newIcon->SetActive(isNew); }
  void SetSelected(bool isSelected) const { _selectedMark->SetActive(isSelected); }

  void Created() override { OnClick(_emblemButton, &EmblemCell::OnClickedEmblem); }

 private:
  void OnClickedEmblem();
  Part<GameObject> _newIcon{this, "_newIcon"}, _selectedMark{this, "_selectedObj"}, _wornMark{this, "_setNowObj"};
  Part<EmblemPlate> _emblemPicture{this, "_emblemCtrl"};
  Part<Button> _emblemButton{this, "_emblemBtn"};
  std::int32_t _index = 0;
  String _emblemId;
  CallBack _onClicked;
};

}  // namespace velden
