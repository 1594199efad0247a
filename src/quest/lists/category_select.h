// The list of a tab's categories: events, daily quests or challenges. Those seen for the first time are pointed out.
#pragma once
#include <deque>

#include "engine/ui/input/scroll_rect.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "quest/lists/list_panel.h"
#include "quest/parts/book_background.h"
#include "quest/parts/node_banners.h"

namespace velden {

enum class EnumQuestListTabType : std::int32_t;

class QuestEventSelectController : public QuestListPanel {
 public:
  EnumQuestListTabType DisplayTabType{};  // NONE while it is closed

  void Set(EnumQuestListTabType questTabType, bool isDetour = false);  // its banners are built when it is first shown
  void RequestOpen();
  void RequestClose() override;
  void RequestBackIn();
  void RequestOpenEnd();
  void RequestNextEnd();
  void RecoverQuestListUpdate();  // the quest list has been fetched anew

  // Those that can be entered, then the tavrin's quest once it is complete, then those that are announced.
  static List<Ref<QuestCategoryInfo>> ListedCategories(EnumQuestListTabType tab);

  void Created() override;

 protected:
  // ---- what the disaster event has otherwise
  virtual void PlayOpeningSounds();
  virtual float ScrolledEachFrame() const { return 0.32f; }  // of the way to a new banner
  void OnClosed() override;

  bool IsEveryBannerNew() const { return _animBannerIndex.size() >= _bannerCtrlList.size(); }

 private:
  void OnStay() override;
  void OnNext() override;
  QuestPlace Place() const override;

  void SetQuestBanner();
  void SetTopBanner();
  void AddBanner(int index, bool isFirstView);
  void OnBannerClicked(int index);
  void OnLargeBannerClicked(int index);
  void AutoTopBannerMove();

  void AnimateEmphasisBanner();
  void NodeMenuScroll(int index);
  void ScrollTowardTarget() const;
  void TopScrollLerp();
  void SkipAnimation();
  void EndEmphasis();

  Optional<CanvasQuestEventSelectBgController> _bookBackground{this, "_bookBackground"};
  Layout<GameObject> _topBannerObj{this, "_topBannerObj"};
  Layout<AtlasImage> _topBannerImage{this, "_topBannerImage"};
  Layout<HorizontalScrollView> _carousel{this, "_carousel"};
  Layout<Button> _arrowLeftButton{this, "_arrowLeftButton"}, _arrowRightButton{this, "_arrowRightButton"};
  Layout<ScrollRect> _scrollList{this, "_scrollList"};
  Layout<Button> _skipButton{this, "_skipButton"};

  List<Ref<QuestCategoryInfo>> _displayCategoryInfoList = List<Ref<QuestCategoryInfo>>::Empty();
  std::vector<Ptr<CategoryBanner>> _bannerCtrlList;
  int _selectBannerIndex = -1;
  float _bannerTimer = 0;  // since the carousel has moved

  std::deque<int> _animBannerIndex;  // the banners that wait for their emphasis
  Ptr<CategoryBanner> _nowAnimBannerCtrl;
  float _targetScrollPos = 1;
  bool _isTopScroll = false;
};

}  // namespace velden
