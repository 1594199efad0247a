// The list of a tab's categories: events, daily quests or challenges. New ones are highlighted one after another.
#pragma once
#include <deque>

#include "engine/ui/input/scroll_rect.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "quest/lists/list_screen.h"
#include "quest/parts/book_background.h"
#include "quest/parts/node_banners.h"

namespace velden {

enum class EnumQuestListTabType : std::int32_t;

class QuestCategorySelectScreen : public QuestListScreen {
 public:
  void Set(EnumQuestListTabType questTabType, bool isDetour);
  TaskOf<Ref<QuestListEntry>> Choose(Entrance entrance);    // null: the player went back
  void ShowBook() const { _bookBackground->OpenAtOnce(); }  // behind the lists that are opened instead of this one

  // First those that can be entered, then the tavrin's quest if it is complete, then those that are only announced.
  static List<Ref<QuestListEntry>> ListedCategories(EnumQuestListTabType tab);

  void Created() override;
  void Update() override;

 protected:
  // ---- what the disaster event does differently
  void PlayOpeningSounds() override;
  virtual float ScrollSeconds() const { return 0.043f; }  // to cover two thirds of the way to a new banner

  bool IsEveryBannerNew() const;

 private:
  void Refresh() override;
  void GoBack() override;
  QuestPlace CurrentPlace() const override;

  void ListBanners();
  void SetTopBanner();
  void AddBanner(int index, bool isFirstView);
  void OnBannerClicked(int index);
  void OnLargeBannerClicked(int index);
  void TurnCarousel();

  void EmphasizeNewBanners();
  void AimScrollAt(int index);
  void ScrollTowardTarget() const;
  void ScrollBackToTop();
  void SkipAnimation();
  void EndEmphasis();

  OptionalPart<BookBackground> _bookBackground{this, "_bookBackground"};
  Part<GameObject> _topBanner{this, "_topBannerObj"};
  Part<AtlasImage> _topBannerImage{this, "_topBannerImage"};
  Part<HorizontalScrollView> _carousel{this, "_carousel"};
  Part<Button> _arrowLeftButton{this, "_arrowLeftButton"}, _arrowRightButton{this, "_arrowRightButton"};
  Part<ScrollRect> _scrollList{this, "_scrollList"};
  Part<Button> _skipButton{this, "_skipButton"};

  EnumQuestListTabType _tab{};
  List<Ref<QuestListEntry>> _categories = List<Ref<QuestListEntry>>::Empty();
  std::vector<Ptr<CategoryBanner>> _banners;
  float _bannerTimer = 0;  // seconds since the carousel last moved

  std::deque<int> _bannersToEmphasize;  // the new banners that are still to be highlighted
  Ptr<CategoryBanner> _emphasized;
  float _targetScrollPos = 1;
  bool _returnsToTop = false;
};

}  // namespace velden
