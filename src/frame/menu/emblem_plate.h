// An emblem's name on the plate of its rarity. Its template is UI/Parts/Prefab/EmblemPlate.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"

namespace velden {

struct MasterItemEmblemRecord;

class EmblemPlate : public Component {
 public:
  // With `leadsToMenu` a touch leads to the menu's page of emblems. An unknown emblem hides the plate. `lifeSpan` is
  // the picture's, one of LifeSpan.
  void Set(const String& emblemId, bool leadsToMenu, std::uint64_t lifeSpan = 1);
  static String EmblemImagePath(const MasterItemEmblemRecord& emblem);  // by its rarity; a unique one has its own

  void Created() override { OnClick(_emblemButton, &EmblemPlate::OnEmblemClicked); }

 private:
  void OnEmblemClicked();
  Part<TextElement> _emblemText{this, "_emblemText"};
  Part<Image> _emblemImage{this, "_emblemImage"};
  Part<Button> _emblemButton{this, "_emblemButton"};
  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  String _emblemId = "";
};

}  // namespace velden
