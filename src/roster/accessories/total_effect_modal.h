// What the accessories of one tag give together.
// TODO: the panel of their summed stats, for `isParamDisp`, and a template for screens outside the battle.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

struct CommonPartyTag;
struct CommonRaidPartyTag;

class AccessoryTotalEffectModalController : public VeldenModalBaseController {
 public:
  void Set(const Ref<CommonPartyTag>& tagInfo, bool isParamDisp, bool isReleaseLevelCheckEnable);
  void Set(const Ref<CommonRaidPartyTag>& tagInfo, bool isParamDisp);  // only the slots that are released count
  void Initialize() override { SetUsualCloseAction(); }

 private:
  virtual String GetSkillListText(const Ref<CommonPartyTag>& tagInfo, bool isReleaseLevelCheckEnable) const;
  void OpenWith(const String& skillList);

  Layout<TextElement> _skillListText{this, "_skillListText"};
};

}  // namespace velden
