// The short names of an accessory's passive effects on its thumbnail. Several take turns.
#pragma once
#include "basics/id.h"
#include "engine/ui/text_element.h"
#include "engine/values/containers.h"

namespace velden {

// The animator beside it fades a name in and out.
class AccessorySkillNames : public Component {
 public:
  void Set(const String& passiveSkill);  // NoId shows nothing
  void Clear();
  void Enabled() override { Restart(); }

 private:
  void Restart();
  Task Rotate();

  Part<TextElement> _passiveSkillNameText{this, "_passiveSkillNameText"};
  Setting<float> _secondsPerName{this, "_textDispTime", 1};  // seconds that a name stays
  String _passiveSkill = NoId;
  List<String> _passiveSkillNameList = List<String>::Empty();
  StartedTask _rotation;
};

}  // namespace velden
