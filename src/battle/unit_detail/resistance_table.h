// The cells for a unit's resistances to five attributes and ten ailments. Its template is
// UI/Battle/Prefab/ResistanceTable.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"

namespace velden {

enum class EnumAttribute : std::int32_t;

class ResistanceTable : public Component {
 public:
  static constexpr int AttributeCount = 5, AnomalyCount = 10;
  static EnumAttribute AttributeAt(int index);  // from FIRE on

  TextElement& OfAttribute(int index) const { return *_attributeTexts[index]; }
  TextElement& OfAnomaly(int index) const { return *_anomalyTexts[index]; }  // in the order of AllAnomalies

 private:
  PartList<TextElement> _attributeTexts{this, "_attributeText", AttributeCount};
  PartList<TextElement> _anomalyTexts{this, "_anomalyText", AnomalyCount};
};

}  // namespace velden
