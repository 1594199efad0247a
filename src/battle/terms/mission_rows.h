// A quest's mission: its text with a star if it is cleared, and the same with its reward.
#pragma once
#include "engine/motion/animator.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;

// Without a mission it hides.
class MissionText : public Component {
 public:
  void SetQuestMission(EnumQuestCategory questCategory, const String& missionId);
  void SetText(const String& text);  // NoId hides it
  void ShowClearStar(bool isClear, bool isAnimated) const;
  Ptr<Animator> GetClearIconAnimator() const { return _clearIconAnimator; }

 private:
  Part<TextElement> _missionText{this, "_missionText"};
  Part<GameObject> _clearIcon{this, "_clearIconObj"};
  Part<Animator> _clearIconAnimator{this, "_clearIconAnimator"};
};

// Its template is UI/Parts/Prefab/MissionRow.
class QuestMissionRow : public Component {
 public:
  void Set(EnumQuestCategory questCategory, const String& missionId, bool isClear,
           const List<Ref<ItemInfo>>& itemInfoList) const;
  void Set(const String& missionText, bool isClear, const List<Ref<ItemInfo>>& itemInfoList) const;  // with free text
  Ptr<Animator> GetClearIconAnimator() const { return _mission->GetClearIconAnimator(); }

 private:
  void ShowReward(bool isClear, const List<Ref<ItemInfo>>& itemInfoList) const;

  Part<MissionText> _mission{this, "_mission"};
  Part<RewardCell> _thumbnail{this, "_thumbnail"};
};

}  // namespace velden
