// What the accessories of one tag give together.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "roster/cards/accessory_stats.h"

namespace velden {

struct CommonPartyTag;
struct CommonRaidPartyTag;

class AccessoryTotalEffectModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Accessory/Prefab/AccessoryTotalEffectModal";

  void Open(const Ref<CommonPartyTag>& tagInfo, bool showsStats, bool onlyOpenSlots);
  void Open(const Ref<CommonRaidPartyTag>& tagInfo, bool showsStats);  // only the slots that are released count
  void Initialize() override { SetUsualCloseAction(); }

 private:
  virtual String GetSkillListText(const Ref<CommonPartyTag>& tagInfo, bool onlyOpenSlots) const;
  void OpenWith(const Ref<CommonAllParameter>& stats, const String& skillList);  // null hides the stats

  Part<AccessoryStats> _accessoryStats{this, "_paramController"};
  Part<TextElement> _skillListText{this, "_skillListText"};
};

}  // namespace velden
