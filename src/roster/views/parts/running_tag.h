// A tag that runs, up the tower or to the next wave: the rider between the body and the head of the tavrin. All its
// pictures are strips of the same size (art/models/runners.cpp).
#pragma once
#include "engine/objects/component.h"
#include "engine/objects/fields.h"
#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {

struct MasterRiderCategoryRecord;
struct MasterTavrinCategoryRecord;

class RunningTag : public Component {
 public:
  // The tavrin's stride, moved by curves; below 0 it stands. The rider cheers where the curves say so.
  Setting<float> stride{this, "stride", -1};
  Setting<bool> isCheering{this, "isCheering", false};

  // Shows the tag once its pictures have loaded. After several calls, it shows the last tag.
  void Show(const String& personId, const String& tavrinId, const String& playerName = "");
  void Show(const Ref<MasterRiderCategoryRecord>& rider, const Ref<MasterTavrinCategoryRecord>& tavrin);
  void Hide();
  bool IsLoading() const { return !_loading.IsOver(); }

  void Update() override;

 private:
  struct Body {  // a way in which a tavrin carries its rider
    Ptr<GameObject> object;
    Ptr<Image> rider, tavrin, head;  // without a head, the rider sits in front of all of it
  };
  struct Pictures {
    std::vector<Ref<Sprite>> rider, tavrin, head;  // the strips' cells
  };
  Task Load(List<String> paths, int bodyIndex);  // the rider's strip, and the tavrin's

  Part<GameObject> _unitA{this, "UnitA"}, _unitB{this, "UnitB"}, _unitC{this, "UnitC"};
  OptionalPart<TextElement> _name{this, "Name"};
  Pictures _pictures;
  Body _body;
  StartedTask _loading;
};

}  // namespace velden
