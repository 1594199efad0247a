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

  TextElement& OfAttribute(int index) const { return *_attributeText[index]; }
  TextElement& OfAnomaly(int index) const { return *_anomalyText[index]; }  // in the order of AllAnomalies

 private:
  PartList<TextElement> _attributeText{this, "_attributeText", AttributeCount};
  PartList<TextElement> _anomalyText{this, "_anomalyText", AnomalyCount};
};

}  // namespace velden
