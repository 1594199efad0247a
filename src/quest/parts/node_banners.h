// The banners of nodes and of categories, with their remaining time, their plays and their campaigns.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "frame/kit/count_badge.h"
#include "quest/parts/banner_marks.h"

namespace velden {

struct QuestListEntry;
struct QuestNodeInfo;
struct QuestNodeRow;

// Its template begins as TimedBanner.
class TimedBanner : public MarkedBanner {
 protected:
  template <class Info>  // a node or a category; null: nothing is shown
  void ShowMarksOf(const Ref<Info>& info) const;
  void ShowTime(const String& text) const;

 private:
  Part<GameObject> _timeRow{this, "Time"};
  Part<GameObject> _timeBlock{this, "_timeObj"}, _campaignIcon{this, "_campaignIconObj"};
  Part<TextElement> _timeText{this, "_timeText"}, _campaignText{this, "_campaignText"};
  Part<CountBadge> _badge{this, "_iconCtrl"};
};

class NodeBanner : public TimedBanner {
 public:
  // As the title of its node's list, it shows only its name and picture, and takes no touches.
  void Set(const Ref<QuestNodeInfo>& questNodeInfo, bool isTitle);
  void Enabled() override { UpdateMarks(); }
  void Update() override { UpdateTime(); }

 protected:
  virtual void SetLook(const QuestNodeInfo& node, const QuestNodeRow& row) = 0;
  virtual bool ShowsProficiencyWhileLocked() const = 0;

 private:
  void UpdateMarks() const;
  void UpdateTime() const;

  Part<TextElement> _questNameText{this, "_questNameText"};
  Ref<QuestNodeInfo> _node;  // null in a title
};

// Shows a rider's face, or a tavrin in front of a battle's background.
class FigureNodeBanner : public NodeBanner {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/FigureNodeBanner";
  static constexpr std::uint32_t QuestNameBgHexColor[] = {0xFFFFFF, 0xF0B108, 0xF22800, 0xE50067};

 private:
  void SetLook(const QuestNodeInfo& node, const QuestNodeRow& row) override;
  bool ShowsProficiencyWhileLocked() const override { return true; }

  Part<Image> _questNameBackground{this, "_questNameBgImg"};
  Part<GameObject> _riderBlock{this, "_characterObj"}, _monsterBlock{this, "_monsterObj"};
  Part<AtlasImage> _characterImage{this, "_characterImg"}, _monsterImage{this, "_monsterImg"};
  Part<AtlasImage> _monsterBackgroundImage{this, "_monsterBgImg"};
  LatestSprite _character, _monster, _monsterBackground;
};

// Shows a plain picture, or a commission's notice.
class PlainNodeBanner : public NodeBanner {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/PlainNodeBanner";

 private:
  void SetLook(const QuestNodeInfo& node, const QuestNodeRow& row) override;
  bool ShowsProficiencyWhileLocked() const override { return false; }

  LatestSprite _picture;
  Part<AtlasImage> _normalBanner{this, "_normalBannerObj"};
  Part<GameObject> _commissionBanner{this, "_commissionBannerObj"};
  Part<GameObject> _landFlag{this, "_landFlag"};  // only on a battle's background: all other pictures include a flag
};

// The picture of a category or a node.
class CategoryBanner : public TimedBanner {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/CategoryBanner";

  void Set(const Ref<QuestListEntry>& categoryInfo);
  void Set(const Ref<QuestNodeInfo>& nodeInfo);
  void ShowNotHeld(std::uint64_t endAt, const String& bannerPath);  // for an event that has ended or not begun
  void PlayAnimation(const String& triggerName) const { _animator->SetTrigger(triggerName); }
  bool IsInState(const String& stateName) const { return _animator->IsIn(stateName.view()); }

  void Enabled() override { UpdateMarks(); }
  void Update() override;

 protected:
  void Refresh(const String& bannerPath);

 private:
  virtual void UpdateTime() const;
  void UpdateMarks() const;
  void UpdateLock();
  void UpdateEntrance();

  Part<AtlasImage> _bannerImage{this, "_bannerImg"};
  Part<Animator> _animator{this, "animator"};
  LatestSprite _picture;
  Ref<QuestListEntry> _category;
  Ref<QuestNodeInfo> _node;
  float _seTimer = 0;
  bool _hasSounded = false;     // the entrance's sound was played
  bool _countsToStart = false;  // it counts down to its start
  bool _isNotHeld = false;
};

// The picture of a tower.
class TowerBanner : public CategoryBanner {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/TowerBanner";
  static constexpr auto PICTURE = "UI/QuestEventBanner/tower_banner";  // all towers share it

  void Set(std::uint64_t endAt, const String& bannerPath);  // only while it can be climbed; else ShowNotHeld

 private:
  void UpdateTime() const override;
  std::uint64_t _endAt = 0;
};

// The large picture of a category.
class LargeCategoryBanner : public Component {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/LargeCategoryBanner";
  void Set(const Ref<QuestListEntry>& categoryInfo);
  void Show() const { Get<CanvasGroup>()->alpha = 1; }
  void Hide() const { Get<CanvasGroup>()->alpha = 0; }

 private:
  Part<AtlasImage> _bannerImage{this, "_bannerImg"};
  LatestSprite _picture;
};

}  // namespace velden
