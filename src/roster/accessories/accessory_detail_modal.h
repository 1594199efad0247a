// The details of one accessory, opened by a long press on its thumbnail.
#pragma once
#include "engine/ui/canvas.h"
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "roster/accessories/parts/protection_toggle.h"
#include "roster/cards/accessory_stats.h"
#include "roster/thumbnails/accessory_thumbnail.h"

namespace velden {

struct AccessoryDetailOptions {
  Action<> buildupAction = {}, skillChangeAction = {};  // each closes the modal; with neither, it has no such buttons
  Action<bool> onProtectionChanged = {};
  bool showsHighestLevel = false;
  AccessoryMenu menuType{};  // NONE if it can't be protected here
};

class AccessoryDetailModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Common/Prefab/AccessoryDetailModal";
  void Open(const Ref<CommonBoxAccessory>& accessoryInfo, const AccessoryDetailOptions& options);

  void Initialize() override { SetUsualCloseAction(); }

 private:
  void ShowThumbnail(const Ref<CommonBoxAccessory>& accessoryInfo) const;
  void SetLinkButtons(const Ref<CommonBoxAccessory>& accessoryInfo, const AccessoryDetailOptions& options);
  void SetProtection(const CommonBoxAccessory& accessory, const AccessoryDetailOptions& options);
  void LeaveFor(const Action<>& openScreen);

  Part<TextElement> _nameText{this, "_nameText"}, _descriptionText{this, "_descriptionText"};
  Part<AccessoryThumbnail> _thumbnail{this, "_thumbnailController"};
  Part<AccessoryStats> _accessoryStats{this, "_paramController"};
  Part<Button> _buildupButton{this, "_buildupButton"}, _changeSkillButton{this, "_passiveChangeButton"};
  Part<GameObject> _linkButtons{this, "_btnSet"}, _highestLevelNote{this, "_blockInfoText"};
  Part<AccessoryProtectionToggle> _protection{this, "_protection"};
};

}  // namespace velden
