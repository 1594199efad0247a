// The buttons of the story's map: a chapter, and a kind of quests.
#pragma once
#include "engine/ui/canvas.h"
#include "quest/parts/banner_marks.h"

namespace velden {

struct QuestNodeInfo;

// Out of sight until its picture has come. Formerly Btn040Controller.
class ChapterButton : public Component {
 public:
  // `appearsLater`: it has no size until the map lets it appear.
  void Set(const Ref<QuestNodeInfo>& questNodeInfo, bool appearsLater);
  void UpdateIcon(const Ref<QuestNodeInfo>& questNodeInfo) const;
  void Show() const { Get<CanvasGroup>()->alpha = 1; }
  void Hide() const { Get<CanvasGroup>()->alpha = 0; }
  bool IsDone = false;  // it is shown; at once, and blank, where the chapter has no row

  void Update() override;

 private:
  void OnPicture();

  Layout<AtlasImage> _chapterImg{this, "_chapterImg"};
  Layout<GameObject> _newIconObj{this, "_newIconObj"}, _campaignObj{this, "_campaignObj"};
  Layout<OrderMarks> _orderMarks{this, "_orderMarks"};
  Layout<TextElement> _combatPowerValue{this, "_combatPowerValue"};
  Layouts<Image> _clearLvIconImg{this, "_clearLvIconImg", 3};
  LatestSprite _picture;
  Ref<QuestNodeInfo> _chapter;
};

// The marks on a QuestSelectButton. Formerly Btn069Controller.
class QuestKindButton : public Component {
 public:
  void HideMarks() const;  // all off
  void ShowNews(const String& newsText) const;
  void ShowNewMark(bool isNew) const { _newIconObj->SetActive(isNew); }
  void ShowOrder(bool isOrder) const { _orderIconObj->SetActive(isOrder); }
  void ShowProficiencyCampaign(bool isCampaign) const { _campaignProficiencyIconObj->SetActive(isCampaign); }

 private:
  Layout<GameObject> _newsObj{this, "_newsObj"}, _newIconObj{this, "_newIconObj"};
  Layout<TextElement> _newsText{this, "_newsText"};
  Layout<GameObject> _orderIconObj{this, "_orderIconObj"};
  Layout<GameObject> _campaignProficiencyIconObj{this, "_campaignProficiencyIconObj"};
};

}  // namespace velden
