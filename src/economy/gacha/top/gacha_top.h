// The gacha's top screen: two carousels of banners that move together, the current banner's draw buttons, and what
// there is to know about it.
#pragma once
#include "economy/gacha/draw_flow.h"
#include "economy/gacha/parts/draw_button.h"
#include "economy/gacha/staging/top_timeline.h"
#include "engine/ui/layout.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class GachaController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/Gacha";
  static constexpr float BannerTapInterval = 0.5f;  // seconds

  Layout<GachaTopTimeLineController> GachaTopTimelineController{this, "GachaTopTimelineController"};
  void StopIntroduction() const { GachaTopTimelineController->StopTimeLine(); }

  void Created() override;
  void Update() override;

 private:
  // ---- gacha_top.cpp
  Task Open();
  void ShowCurrentBanner();
  Task ShowChanges();  // of the banners and the player's holdings
  void RefreshHoldings();
  void ShowDrawButtons();
  void ShowStepAndHoldings();
  void OnGachaButtonClicked(int index);
  void SetButtonsEnabled(bool isOn);
  void ShowTimeLeft(bool isActive) const;
  void StartTutorialGuide() const;

  // ---- carousels.cpp
  static std::vector<String> ListedBanners();
  Task FillCarousels();
  Task FillCarousel(Ptr<HorizontalScrollView> carousel, TemplateFile node);
  void OnNodeTapped(const HorizontalScrollView& carousel, std::int32_t index);
  void ScrollBanner(HorizontalScrollView& carousel);
  void UpdateCarousels();
  void FollowCarousel(HorizontalScrollView& leader);
  void RestCarousels();
  void ChangeBanner();
  void SetMainNodeFade(bool showsAll) const;
  void SetStripNodeFade(bool showsAll) const;

  // ---- introduction.cpp
  void OnBannerTapped();
  void IntroduceRiders();
  void ShowTimelineUnlessLocked() const;
  void HideTimeline() const;
  void ResumeTimeline() const;

  // ---- information.cpp
  void SetupInfoButtons();
  void ShowInfoButtons() const;
  bool IsGachaModalOpen() const { return !_info.IsOver(); }
  template <class Modal>
  Task ShowFeatured();
  Task OpenDetails();
  Task OpenRates();
  Task OpenWebView();

  Layout<HorizontalScrollView> _bannerScrollView{this, "_bannerScrollView"};
  Layout<HorizontalScrollView> _mainBannerScrollView{this, "_mainBannerScrollView"};
  Template<GameObject> _imgBannerPrefab{this, "_imgBannerPrefab", "UI/Gacha/Prefab/TopBanner"};
  Template<GameObject> _imgTitleBannerPrefab{this, "_imgTitleBannerPrefab", "UI/Gacha/Prefab/MainBanner"};
  Layout<Button> _leftButton{this, "LeftButton"}, _rightButton{this, "RightButton"};
  Layout<GameObject> _blockBanners{this, "_blockBanners"}, _noGachaNotice{this, "_noGachaNotice"};

  Layouts<GachaDrawButton> _gachaButton{this, "_drawButton", 3};
  Layout<RowLayout> _gachaButtonHorizontalLayoutGroup{this, "_gachaButtonHorizontalLayoutGroup"};
  Layouts<HeldAmount> _heldAmount{this, "_heldAmount", 3};
  Layout<GameObject> _blockStepItem{this, "_blockStepItem"};
  Layout<TextElement> _stepCountText{this, "_stepCountText"}, _stepMaxCountText{this, "_stepMaxCountText"};
  Layout<GameObject> _timeLimitObj{this, "_timeLimitObj"}, _timeLimitUnderObj{this, "_timeLimitUnderObj"};
  Layout<TextElement> _timeLimitText{this, "_timeLimitText"}, _timeLimitTextUnder{this, "_timeLimitTextUnder"};
  Layout<Button> _featuredRidersButton{this, "_featuredRidersButton"}, _ratesButton{this, "_ratesButton"};
  Layout<Button> _gachaDetailButton{this, "_gachaDetailButton"}, _bonusItemInfoButton{this, "_bonusItemInfoButton"};
  Layout<Button> _howToBtn{this, "_howToBtn"};
  Layout<GameObject> _sky{this, "_sky"};  // in the place of the stage while that is off

  Ptr<GachaCommon> _gachaCommon;
  List<Ref<DrawOption>> _options = List<Ref<DrawOption>>::Empty();
  std::vector<String> _banners;          // their ids, as the carousels have them
  bool _hasBanners = false;              // the carousels are filled
  Ptr<HorizontalScrollView> _changedBy;  // the carousel whose change of node is not yet applied
  std::int32_t _shownNode = 0;           // of the carousels, which may hold copies of a banner
  bool _areButtonsOff = false;           // while a carousel moves
  float _bannerTapTimer = BannerTapInterval;
  Started _info;
  Listening _belongings;
};

}  // namespace velden
