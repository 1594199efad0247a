// A quest's mission: its text with the star of its clear, and the same with its reward.
#pragma once
#include "engine/motion/animator.h"
#include "roster/views/parts/reward_cell.h"

namespace velden {

enum class EnumQuestCategory : std::int32_t;

// Its template is UI/Parts/Prefab/MissionText. An id that names nothing hides it.
class UiParts037Controller : public Component {
 public:
  bool IsDone = false;

  void SetQuestMission(EnumQuestCategory questCategory, const String& missionId);
  void SetMissionComplete(const String& missionId);  // the id is the text
  void SetClearIcon(bool isClear, bool isAnime) const;
  Ptr<Animator> GetClearIconAnimator() const { return _clearIconAnimator; }

 private:
  Layout<TextElement> _missionText{this, "_missionText"};
  Layout<GameObject> _clearIconObj{this, "_clearIconObj"};
  Layout<Animator> _clearIconAnimator{this, "_clearIconAnimator"};
};

// Its template is UI/Parts/Prefab/MissionRow.
class Package068Controller : public Component {
 public:
  void Set(EnumQuestCategory questCategory, const String& missionId, bool isClear,
           const List<Ref<ItemInfo>>& itemInfoList) const;
  void Set(const String& dispId, bool isClear, const List<Ref<ItemInfo>>& itemInfoList) const;  // for all missions
  Ptr<Animator> GetClearIconAnimator() const { return _mission->GetClearIconAnimator(); }

 private:
  void ShowReward(bool isClear, const List<Ref<ItemInfo>>& itemInfoList) const;

  Layout<UiParts037Controller> _mission{this, "_mission"};
  Layout<UiParts038Controller> _thumbnail{this, "_thumbnail"};
};

}  // namespace velden
