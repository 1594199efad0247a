// The buttons of the story's map: a chapter, and a kind of quests.
#pragma once
#include "engine/ui/canvas.h"
#include "quest/parts/banner_marks.h"

namespace velden {

struct QuestNodeInfo;

// It is invisible until its picture has loaded.
class ChapterButton : public Component {
 public:
  // `appearsLater`: its scale is 0 until the map lets it appear.
  void Set(const Ref<QuestNodeInfo>& questNodeInfo, bool appearsLater);
  void UpdateMarks(const Ref<QuestNodeInfo>& questNodeInfo) const;
  void Show() const { Get<CanvasGroup>()->alpha = 1; }
  void Hide() const { Get<CanvasGroup>()->alpha = 0; }
  bool IsLoaded = false;  // it is visible; a chapter without a row is so at once, but blank

  void Update() override;

 private:
  void OnPictureLoaded();

  Part<AtlasImage> _chapterImage{this, "_chapterImg"};
  Part<GameObject> _newIcon{this, "_newIconObj"}, _campaignMark{this, "_cpObj"};
  Part<OrderMarks> _orderMarks{this, "_orderExObj"};
  Part<TextElement> _campaignText{this, "_cpText"};
  PartList<Image> _clearLevelIcons{this, "_clearLvIconImg", 3};
  LatestSprite _picture;
  Ref<QuestNodeInfo> _chapter;
};

// The marks on a QuestSelectButton.
class QuestKindButton : public Component {
 public:
  void HideMarks() const;
  void ShowNews(const String& newsText) const;
  void ShowNewMark(bool isNew) const { _newIcon->SetActive(isNew); }
  void ShowOrder(bool isShown) const { _orderIcon->SetActive(isShown); }
  void ShowProficiencyCampaign(bool isShown) const { _campaignProficiencyIcon->SetActive(isShown); }

 private:
  Part<GameObject> _newsBlock{this, "_newsObj"}, _newIcon{this, "_newIconObj"};
  Part<TextElement> _newsText{this, "_newsText"};
  Part<GameObject> _orderIcon{this, "_orderIconObj"};
  Part<GameObject> _campaignProficiencyIcon{this, "_campaignProficiencyIconObj"};
};

}  // namespace velden
