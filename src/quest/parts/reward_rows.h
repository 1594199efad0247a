// Rows of a quest's rewards: amounts under a title, the tavrins' proficiency, and the drops that an event adds.
#pragma once
#include "roster/views/parts/reward_list.h"

namespace velden {

struct RewardRowOptions {
  bool opensDetails = false, isOrder = false, isLapResult = false;
  std::uint32_t orderKurelAmount = 0;  // shown as a separate thumbnail unless it is 0
  bool isSpecialPass = false;
  std::uint32_t specialPassKurelAmount = 0;
};

class RewardRow : public Component {
 public:
  void SetTitle(const String& title) const { _titleText->text = title; }
  // Each call adds thumbnails, and keeps the earlier ones.
  void Set(EnumItemType itemType, const String& itemId, std::uint32_t itemAmount, RewardRowOptions options = {});

 private:
  Part<TextElement> _titleText{this, "_titleText"};
  Part<GameObject> _thumbnails{this, "_thumbnails"};
  Template<RewardAmount> _rewardAmountTemplate{this, "_rewardAmountObj", "UI/Parts/Prefab/RewardAmount"};
};

class ProficiencyRow : public Component {
 public:
  void SetTitle(const String& title) const { _titleText->text = title; }
  void Set(std::uint32_t amount, bool isCampaign);

 private:
  Part<TextElement> _titleText{this, "_titleText"};
  Part<GameObject> _campaignBlock{this, "_campaignObj"}, _normalBlock{this, "_normalObj"};
  Part<TextElement> _campaignAmountText{this, "_campaignAmountText"}, _normalAmountText{this, "_normalAmountText"};
};

struct AddDropOptions {
  bool isFullyGrown = false, isReceived = false;
  std::uint32_t activationCount = 0;  // how often the party triggers the effect
  QuestRewardLists::Contents orderRewardList = nullptr, specialPassRewardList = nullptr;  // null: none
};

// The drops of one effect.
class AddDropBlock : public Component {
 public:
  void SetTitle(const String& title) const;
  void ShowEarned(bool isEarned) const;
  void Set(const List<Ref<ItemInfo>>& rewardList, const AddDropOptions& options);
  void Set(const CommonQuestRewardListContent& reward, AddDropOptions options);
  void SetWidth(float width) const;
  void SetUnderBarWidth(float width) const;

 private:
  RewardCell& AddCell(const ItemInfo& item, const AddDropOptions& options, RewardCellOptions cell) const;
  void AddMerged(const QuestRewardLists::Contents& list, const AddDropOptions& options,
                 const RewardCellOptions& cell) const;

  Part<GameObject> _thumbnailParent{this, "_thumbAddTransform"};
  Template<RewardCell> _rewardCell{this, "_rewardCell", "UI/Parts/Prefab/RewardCell"};
  Part<GameObject> _enabledTitle{this, "_enableTitleObj"}, _disabledTitle{this, "_disableTitleObj"};
  Part<TextElement> _enableTitleText{this, "_enableTitleText"}, _disableTitleText{this, "_disableTitleText"};
  Part<TextElement> _activationCountText{this, "_enableActivateEffectNum"};
  Part<GameObject> _disableMask{this, "_disableMask"}, _underBar{this, "_underBarRectTransform"};
};

}  // namespace velden
