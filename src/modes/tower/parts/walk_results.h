// What a walk in a tower has brought: finds, parties met and blessings, each kind in a block of its own.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/sprites/latest_sprite.h"
#include "modes/raid/parts/raid_party_plate.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

struct CommonQuestRewardListContent;
struct TowerEndInfo;
using TowerRewards = List<Ref<CommonQuestRewardListContent>>;

// A block with a title. Filling it again replaces its entries at once.
class WalkResultBlock : public Component {
 public:
  void SetTitle(const String& title) const { _titleText->text = title; }
  void SetTitleActive(bool isShown) const { _titleBlock->SetActive(isShown); }
  void Created() override { RemoveEntries(); }

 protected:
  void RemoveEntries() const;
  Part<GameObject> _thumbnailParent{this, "_thumbAddTransform"};

 private:
  Part<TextElement> _titleText{this, "_titleText"};
  Part<GameObject> _titleBlock{this, "_titleObj"};
};

class WalkFinds : public WalkResultBlock {
 public:
  void Set(const TowerRewards& rewards);

 private:
  Template<RewardCell> _rewardCell{this, "_rewardCell", "UI/Parts/Prefab/RewardCell"};
};

class WalkParties : public WalkResultBlock {
 public:
  void Set(const List<Ref<CommonRaidSupportParty>>& parties);

 private:
  Template<RaidPartyPlate> _raidPartyPlate{this, "_raidPartyPlate", "UI/Parts/Prefab/RaidPartyPlate"};
};

// A blessing with its effect.
class BlessingLine : public Component {
 public:
  void Set(const String& itemId, std::uint32_t amount);

 private:
  Part<AtlasImage> _iconImage{this, "_iconImage"};
  Part<TextElement> _descriptionText{this, "_descriptionText"}, _targetText{this, "_targetText"};
  Part<TextElement> _amountText{this, "_amountText"};
  LatestSprite _icon;
};

class WalkBlessings : public WalkResultBlock {
 public:
  void Set(const TowerRewards& rewards);  // only its blessings, each kind once

 private:
  Template<BlessingLine> _blessingLine{this, "_blessingLine", "UI/Parts/Prefab/BlessingLine"};
};

// All of it, scrolling; or a plain list of rewards.
class WalkResults : public Component {
 public:
  void Set(const Ref<TowerEndInfo>& walk);  // null: nothing
  void Set(const TowerRewards& rewards);    // the same
  static bool IsEmpty(const Ref<TowerEndInfo>& walk);
  static bool IsEmpty(const TowerRewards& rewards) { return rewards.IsNullOrEmpty(); }

 private:
  void BeginFill(bool isEmpty);
  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<GameObject> _content{this, "_contentTransform"}, _alertBlock{this, "_blockAlert"};
  Template<WalkFinds> _findsTemplate{this, "_dropItemPrefab", "UI/Parts/Prefab/WalkFinds"};
  Template<WalkParties> _partiesTemplate{this, "_encounterUserPrefab", "UI/Parts/Prefab/WalkParties"};
  Template<WalkBlessings> _blessingsTemplate{this, "_towerBlessPrefab", "UI/Parts/Prefab/WalkBlessings"};
};

// A reward of a cleared floor, and a row of them. Their templates are UI/Parts/Prefab/FloorReward and FloorRewards.
class FloorReward : public Component {
 public:
  void Set(const Ref<CommonQuestRewardListContent>& reward);

 private:
  Part<AnyThumbnail> _anyThumbnail{this, "_allThumbnailController"};
};

class FloorRewards : public Component {
 public:
  static constexpr int SlotCount = 5;  // further rewards are not shown
  void Set(const TowerRewards& rewards);

 private:
  PartList<FloorReward> _floorRewards{this, "_floorReward", SlotCount};
};

}  // namespace velden
