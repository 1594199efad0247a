// Rewards side by side: a titled grid, and the row of a rank or a score.
#pragma once
#include "engine/ui/layout.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

class SeasonPassSlot;
class Rewards;
enum class EnumQuestCategory : std::int32_t;
struct CommonAllItem;
struct CommonQuestRewardListContent;
struct PointIncrease;
struct RankingRewardInfo;

struct RewardListOptions {
  bool isFullyGrown = false, isReceived = false, isLapResult = false;
};

struct QuestRewardLists {
  using Contents = List<Ref<CommonQuestRewardListContent>>;
  Contents rewardList;
  Contents orderRewardList = nullptr, specialPassRewardList = nullptr;  // null for none
  bool hasConvertedRewards = false;                                     // says that first-clear rewards were converted
  bool isDefeatReward = false;
};

// Every fill replaces the cells of the one before.
class RewardList : public Component {
 public:
  static constexpr float SpacingY = 60;

  void SetTitle(const String& title) const;
  void Set(const Rewards& rewards, RewardListOptions options = {});
  void Set(const QuestRewardLists& lists, RewardListOptions options = {});
  // Shows event points with the increases that apply now.
  void Set(const List<Ref<ItemInfo>>& rewardList, RewardListOptions options = {},
           const List<Ref<PointIncrease>>& pointIncreaseInfoList = nullptr);
  void SetRaidDefeatReward(const Array<Ref<CommonAllItem>>& rewardList);
  // The first `premiumCount` are premium rewards.
  void SetSeasonPassReward(const Sequence<Ref<CommonQuestRewardListContent>>& rewardList, std::int32_t premiumCount);
  void SetMissionReward(EnumQuestCategory category, const String& missionRewardId);

  void Created() override { RemoveCells(); }

 private:
  void RemoveCells() const;
  template <class Row>
  RewardCell& CreateThumbnail(const Row& item, RewardListOptions list, RewardCellOptions cell = {}) const;
  void CreatePremiumThumbnail(const CommonQuestRewardListContent& item) const;

  Part<GameObject> _thumbnailParent{this, "_thumbAddTransform"}, _note{this, "_blockNote"};
  Part<GameObject> _normalLabel{this, "_normalLabelObj"}, _defeatLabel{this, "_defeatLabelObj"};
  Part<TextElement> _normalLabelText{this, "_normalLabelText"}, _defeatLabelText{this, "_defeatLabelText"};
  Template<RewardCell> _rewardCell{this, "_rewardCell", "UI/Parts/Prefab/RewardCell"};
  Template<SeasonPassSlot> _seasonPassSlot{this, "_seasonPassSlot", "UI/Parts/Prefab/SeasonPassSlot"};
};

// Also for an arena, and for a raid (RaidRewardRow).
class RankingRewardRow : public Component {
 public:
  static constexpr int RewardCellNum = 10;  // further items are not shown
  static constexpr int FirstPlainTitleIndex = 3;
  void Set(const RankingRewardInfo& info);
  void ResetLoading() const;

 private:
  PartList<RewardCell> _rewardCells{this, "_rewardCell"};
  Part<TextElement> _titleText{this, "_blockTitleText"};
  OptionalPart<TextElement> _defeatPointRateText{this, "_defeatPointRateText"};
  Part<AtlasImage> _titleImage{this, "_blockTitleAtlas"};
  Part<GameObject> _crownImage{this, "_crownImage"}, _focusFrame{this, "_imgFocus"};
  LatestSprite _titleBackground;
};

}  // namespace velden
