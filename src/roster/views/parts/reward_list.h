// Rewards side by side: a titled grid, and the row of a rank or a score.
#pragma once
#include "engine/ui/layout.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

class Package125Controller;
class Rewards;
enum class EnumQuestCategory : std::int32_t;
struct CommonAllItem;
struct CommonQuestRewardListContent;
struct LimitedTimePassiveSkillPointIncreaseInfo;
struct RankingRewardInfo;

struct RewardListOptions {
  bool isClickDetail = false, isLvMax = false, isGet = false, isAutoResult = false;
};

struct QuestRewardLists {
  using Contents = List<Ref<CommonQuestRewardListContent>>;
  Contents rewardList;
  Contents orderRewardList = nullptr, specialPassRewardList = nullptr;  // null: none
  bool isConvertReward = false;                                         // says that first-clear rewards were converted
  bool isDefeatReward = false;
};

// Its template is UI/Parts/Prefab/RewardList. Every fill replaces the cells of the one before.
class Package070Controller : public Component {
 public:
  static constexpr float SPACING_Y = 60;
  bool IsDone = false;

  void SetTitle(const String& title) const;
  void Set(const Rewards& rewards, RewardListOptions options = {});
  void Set(const QuestRewardLists& lists, RewardListOptions options = {});
  // Event points are shown as the increases in force raise them.
  void Set(const List<Ref<ItemInfo>>& rewardList, RewardListOptions options = {},
           const List<Ref<LimitedTimePassiveSkillPointIncreaseInfo>>& pointIncreaseInfoList = nullptr);
  void SetRaidDefeatReward(const Array<Ref<CommonAllItem>>& rewardList);
  // The first `premiumIndex` are premium rewards.
  void SetSeasonPassReward(const Sequence<Ref<CommonQuestRewardListContent>>& rewardList, std::int32_t premiumIndex);
  void SetMissionReward(EnumQuestCategory category, const String& missionRewardId, bool isClickDetail);

  void Created() override { RemoveCells(); }

 private:
  void RemoveCells() const;
  void BeginFill();
  template <class Row>
  UiParts038Controller& CreateThumbnail(const Row& item, RewardListOptions list, RewardCellOptions cell = {}) const;
  void CreatePremiumThumbnail(const CommonQuestRewardListContent& item) const;

  Layout<GameObject> _thumbAddTransform{this, "_thumbAddTransform"}, _blockNote{this, "_blockNote"};
  Layout<GameObject> _normalLabelObj{this, "_normalLabelObj"}, _defeatLabelObj{this, "_defeatLabelObj"};
  Layout<TextElement> _normalLabelText{this, "_normalLabelText"}, _defeatLabelText{this, "_defeatLabelText"};
  Template<UiParts038Controller> _uiParts038PrefabObj{this, "_uiParts038PrefabObj", "UI/Parts/Prefab/RewardCell"};
  Template<Package125Controller> _package125PrefabObj{this, "_package125PrefabObj", "UI/Parts/Prefab/SeasonPassSlot"};
};

// Its template is UI/Parts/Prefab/RankingRewardRow.
class UIParts070Controller : public Component {
 public:
  static constexpr int UI_PARTS038_CONTROLLER_NUM = 10;  // further items are not shown
  static constexpr int UNIVERSAL_SCORE_REWARD_INDEX = 3;
  void Set(const RankingRewardInfo& info);
  void ResetLoading() const;

 private:
  Layouts<UiParts038Controller> _uiParts038ControllerArray{this, "_uiParts038ControllerArray"};
  Layout<TextElement> _blockTitleText{this, "_blockTitleText"};
  Optional<TextElement> _defeatPointRateText{this, "_defeatPointRateText"};
  Layout<AtlasImage> _blockTitleAtlas{this, "_blockTitleAtlas"};
  Layout<GameObject> _crownImage{this, "_crownImage"}, _imgFocus{this, "_imgFocus"};
  LatestSprite _titleBackground;
};
using UIParts152Controller = UIParts070Controller;  // the arena's block is the same
using Package153Controller = UIParts070Controller;  // a raid's too, as UI/Parts/Prefab/RaidRewardRow

}  // namespace velden
