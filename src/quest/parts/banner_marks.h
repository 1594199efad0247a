// What the banners of quests, nodes and categories share: their marks, their lock and their campaign label.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

enum class QuestCampaign : std::int32_t;

String ReleaseConditionLines(const String& conditionId);  // empty: there is no such condition
String CampaignLabelOf(QuestCampaign type);               // empty: there is no campaign
void ShowCampaignLabel(GameObject& label, TextElement& text, QuestCampaign type);

// The marks for an open order and for a proficiency campaign.
class OrderMarks : public Component {
 public:
  void ShowOrder(bool isShown);
  void ShowProficiencyCampaign(bool isShown);

 private:
  void ShowMarks();

  Part<GameObject> _background{this, "_blockBgObject"}, _questOrderMark{this, "_blockQuestOrderObject"};
  Part<GameObject> _proficiencyCampaignMark{this, "_blockTavrinSkillUpCpObject"};
  bool _hasOrder = false, _hasCampaign = false;
};

// Shows how many points unlock an event's quest.
class EventPointLock : public Component {
 public:
  void Set(const String& itemId, std::uint32_t currentTotalAmount, std::uint32_t requiredAmount);

 private:
  Part<AtlasImage> _itemIcon{this, "_itemIcon"};
  Part<TextElement> _itemNameText{this, "_itemNameText"}, _itemAmountText{this, "_itemAmountText"};
  LatestSprite _icon;
};

// The base of every banner; its template begins as MarkedBanner. The owner binds the button.
class MarkedBanner : public Component {
 public:
  Button& button() const { return *Get<Button>(); }
  void ShowNewMark(bool isActive) const { _newIcon->SetActive(isActive); }
  String LockText() const { return _lockBlock->activeSelf() ? _lockText->text : String(); }

 protected:
  enum class Mark { NONE, NEW, CLEAR, COMPLETE };
  void ShowMark(Mark mark) const;
  void ShowLock(bool isLocked, const String& text = "") const;  // a locked banner takes no touch

  Part<GameObject> _lockBlock{this, "_blockLockObj"};
  Part<TextElement> _lockText{this, "_blockLockText"};
  Part<OrderMarks> _orderMarks{this, "_orderExObj"};
  Part<TextElement> _orderDetailText{this, "_orderDetailText"};

 private:
  Part<GameObject> _newIcon{this, "_newIconObj"}, _clearIcon{this, "_clearIconObj"};
  Part<GameObject> _completeIcon{this, "_completeIconObj"};
};

}  // namespace velden
