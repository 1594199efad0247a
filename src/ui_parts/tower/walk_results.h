// What a walk in a tower has brought: finds, parties met and blessings, each kind in a block of its own.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/views/parts/reward_cell.h"
#include "ui_parts/raid/raid_party_plate.h"

namespace velden {

struct CommonQuestRewardListContent;
struct TowerEndInfo;
using TowerRewards = List<Ref<CommonQuestRewardListContent>>;

// A titled block. Every fill replaces the entries of the one before, and ends within its call.
class WalkResultBlock : public Component {
 public:
  bool IsDone = false;
  void SetTitle(const String& title) const { _titleText->text = title; }
  void SetTitleActive(bool isShown) const { _titleObj->SetActive(isShown); }
  void Show() const {}
  void Hide() const {}
  void Created() override { RemoveEntries(); }

 protected:
  void RemoveEntries() const;
  void BeginFill();
  Layout<GameObject> _thumbAddTransform{this, "_thumbAddTransform"};

 private:
  Layout<TextElement> _titleText{this, "_titleText"};
  Layout<GameObject> _titleObj{this, "_titleObj"};
};

class Package144Controller : public WalkResultBlock {
 public:
  void Set(const TowerRewards& rewards);

 private:
  Template<UiParts038Controller> _uiParts038PrefabObj{this, "_uiParts038PrefabObj", "UI/Parts/Prefab/RewardCell"};
};

class Package145Controller : public WalkResultBlock {
 public:
  void Set(const List<Ref<CommonRaidRentalPartyInfo>>& parties);

 private:
  Template<Package130Controller> _package130PrefabObj{this, "_package130PrefabObj", "UI/Parts/Prefab/RaidPartyPlate"};
};

// A blessing with its effect. Its template is UI/Parts/Prefab/BlessingLine.
class UiParts113Controller : public Component {
 public:
  void Set(const String& itemId, std::uint32_t amount, bool isReadOnly);
  void Show() const {}
  void Hide() const {}

 private:
  Layout<AtlasImage> _iconImage{this, "_iconImage"};
  Layout<TextElement> _descriptionText{this, "_descriptionText"}, _targetText{this, "_targetText"};
  Layout<TextElement> _amountText{this, "_amountText"};
  Layout<GameObject> _timeBlockObject{this, "_timeBlockObject"}, _tabBtnBlockObject{this, "_tabBtnBlockObject"};
  LatestSprite _icon;
};

class Package146Controller : public WalkResultBlock {
 public:
  void Set(const TowerRewards& rewards);  // only its blessings, each kind once

 private:
  Template<UiParts113Controller> _uiParts113PrefabObj{this, "_uiParts113PrefabObj", "UI/Parts/Prefab/BlessingLine"};
};

// All of it, scrolling; or a plain list of rewards. Its template is UI/Parts/Prefab/WalkResults.
class UiParts114Controller : public Component {
 public:
  void Set(const Ref<TowerEndInfo>& endInfo);  // null: nothing
  void Set(const TowerRewards& rewards);       // the same
  static bool IsNoData(const Ref<TowerEndInfo>& endInfo);
  static bool IsNoData(const TowerRewards& rewards) { return rewards.IsNullOrEmpty(); }

 private:
  void BeginFill(bool isEmpty);
  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<GameObject> _contentTransform{this, "_contentTransform"}, _blockAlert{this, "_blockAlert"};
  Template<Package144Controller> _dropItemPrefab{this, "_dropItemPrefab", "UI/Parts/Prefab/WalkFinds"};
  Template<Package145Controller> _encountUserPrefab{this, "_encountUserPrefab", "UI/Parts/Prefab/WalkParties"};
  Template<Package146Controller> _towerBlessPrefab{this, "_towerBlessPrefab", "UI/Parts/Prefab/WalkBlessings"};
};

// A reward of a cleared floor, and a row of them. Their templates are UI/Parts/Prefab/FloorReward and FloorRewards.
class UiParts141Controller : public Component {
 public:
  void Set(const Ref<CommonQuestRewardListContent>& reward, Action<> detailOpens = {}, Action<> detailCloses = {});

 private:
  Layout<AllThumbnailController> _allThumbnailController{this, "_allThumbnailController"};
};

class Package167Controller : public Component {
 public:
  static constexpr int SLOTS = 5;  // further rewards are not shown
  void Set(const TowerRewards& rewards, Action<> detailOpens = {}, Action<> detailCloses = {});

 private:
  Layouts<UiParts141Controller> _uiParts141List{this, "_uiParts141List", SLOTS};
};

}  // namespace velden
