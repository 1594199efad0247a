// One way to recover stamina or plays: an item, orbs or likes. Its template is UI/Parts/Prefab/RecoveryLine.
//
//   auto* line = _recoverItemPrefab.Create(_listTransform.get());
//   line->Set(StaminaPool::Exploration, EnumItemType::ORB, "FREE");
//
// It updates when the player's belongings change.
#pragma once
#include "basics/time_window.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "roster/thumbnails/item_thumbnail.h"

namespace velden {

struct QuestNodeInfo;
struct StaminaPool;

class RecoveryLine : public Component {
 public:
  void Set(const StaminaPool& pool, EnumItemType itemType, const String& itemId);
  void Set(EnumItemType itemType, const String& itemId, const Ref<QuestNodeInfo>& questNodeInfo);
  void SetLikes();  // likes recover both staminas of a tower
  void UpdateQuestNodeInfo(const Ref<QuestNodeInfo>& questNodeInfo) { _questNodeInfo = questNodeInfo; }

  void Created() override;
  void Update() override;

 private:
  enum class Kind { STAMINA, PLAYS, LIKES };

  void Fill(Kind kind, EnumItemType itemType, const String& itemId);
  void FillOrbs();
  void FillItem();
  void ShowHeld();
  void ShowOrbButton();
  TimeWindow Term() const;  // when it can be used

  // recovery_line_modals.cpp
  Task OnOrbButton();
  Task OnItemButton();
  Task OpenOrbShop();
  template <class Modal, class... Arguments>
  Task OpenWindow(String path, Arguments... arguments);

  Part<TextElement> _nameText{this, "_nameText"}, _descriptionText{this, "_descriptionText"};
  Part<GameObject> _termBlock{this, "_termObj"}, _amountBlock{this, "_amountObj"};
  Part<TextElement> _termText{this, "_termText"}, _amountText{this, "_amountText"};
  Part<ItemThumbnail> _itemThumbnail{this, "_itemThumbController"};
  Part<GameObject> _likesPicture{this, "_howNiceImgObj"};
  Part<Button> _orbUseButton{this, "_orbUseButton"}, _itemUseButton{this, "_itemUseButton"};
  Part<TextElement> _remainingNumBlockCampaignText{this, "_remainingNumBlockCampaignText"};

  Kind _kind = Kind::STAMINA;
  std::uint32_t _orbPrice = 0;
  const StaminaPool* _pool = nullptr;
  EnumItemType _itemType{};
  String _itemId;
  std::uint32_t _held = 0;  // how many of the item, or orbs, he holds
  Listening _onBelongings;
  Ref<Sprite> _defaultUseSprite;
  Ref<QuestNodeInfo> _questNodeInfo;
};

// "2026/12/31 04:59まで"; empty if it never ends.
String TextOfItemTerm(std::uint64_t end);

}  // namespace velden
