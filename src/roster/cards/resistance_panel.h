// A tavrin's resistances to the five elements. Its template is UI/Parts/Prefab/ResistancePanel: 300 or wider, 84 high.
#pragma once
#include <array>

#include "engine/ui/image.h"
#include "engine/ui/text_element.h"

namespace velden {

struct MasterTavrinRecord;
struct TavrinProficiencyInfo;

class ResistancePanel : public Component {
 public:
  void Set(const Ref<MasterTavrinRecord>& tavrinRecord) const;  // null shows "---" and gray icons
  void Set(const Ref<TavrinProficiencyInfo>& proficiencyInfo) const;

 private:
  static constexpr int ElementCount = 5;  // fire, water, thunder, ice, dragon
  void SetRates(const std::array<std::uint32_t, ElementCount>& rates) const;
  void SetNotSelected() const;

  PartList<TextElement> _numTexts{this, "_numText", ElementCount};
  PartList<Image> _icons{this, "_icon", ElementCount};
  OptionalPart<GameObject> _tavrinNotSelect{this, "_tavrinNotSelect"};
};

}  // namespace velden
