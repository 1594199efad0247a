// The gacha's top screen: two carousels of banners that move together, and the current banner's draw buttons and
// information.
#pragma once
#include "economy/gacha/draw_flow.h"
#include "economy/gacha/parts/draw_button.h"
#include "economy/gacha/staging/rider_introduction.h"
#include "engine/ui/layout.h"
#include "frame/lists/horizontal_scroll_view.h"
#include "roster/views/parts/amounts.h"

namespace velden {

class GachaScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/Gacha";
  static constexpr float BannerTapInterval = 0.5f;  // seconds

  Part<GachaRiderIntroduction> riderIntroduction{this, "GachaTopTimelineController"};
  void StopIntroduction() const { riderIntroduction->StopTimeLine(); }

  void Created() override;
  void Update() override;

 private:
  // ---- gacha_screen.cpp
  Task Open();
  void ShowCurrentBanner();
  Task ShowChanges();  // changes of the banners and the player's holdings
  void RefreshHoldings();
  void ShowDrawButtons();
  void ShowStepAndHoldings();
  void OnGachaButtonClicked(int index);
  void SetButtonsEnabled(bool isOn);
  void SetTimeLeftShown(bool isShown) const;
  void StartTutorialGuide() const;

  // ---- carousels.cpp
  static std::vector<String> ListedBanners();
  Task FillCarousels();
  Task FillCarousel(Ptr<HorizontalScrollView> carousel, TemplateFile node);
  void OnNodeTapped(const HorizontalScrollView& carousel, std::int32_t index);
  void OnCarouselTurned(HorizontalScrollView& carousel);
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
  bool IsInfoOpen() const { return !_openInfo.IsOver(); }
  template <class Modal>
  Task ShowFeatured();
  Task OpenDetails();
  Task OpenRates();
  Task OpenHowTo();

  Part<HorizontalScrollView> _bannerScrollView{this, "_bannerScrollView"};
  Part<HorizontalScrollView> _mainBannerScrollView{this, "_mainBannerScrollView"};
  Template<GameObject> _bannerTemplate{this, "_imgBannerPrefab", "UI/Gacha/Prefab/TopBanner"};
  Template<GameObject> _mainBannerTemplate{this, "_imgTitleBannerPrefab", "UI/Gacha/Prefab/MainBanner"};
  Part<Button> _leftButton{this, "LeftButton"}, _rightButton{this, "RightButton"};
  Part<GameObject> _bannerBlock{this, "_blockBanners"}, _noGachaNotice{this, "_noGachaNotice"};

  PartList<GachaDrawButton> _drawButtons{this, "_drawButton", 3};
  Part<RowLayout> _drawButtonRow{this, "_gachaButtonHorizontalLayoutGroup"};
  PartList<HeldAmount> _heldAmounts{this, "_heldAmount", 3};
  Part<GameObject> _stepItemBlock{this, "_blockStepItem"};
  Part<TextElement> _stepCountText{this, "_stepCountText"}, _stepMaxCountText{this, "_stepMaxCountText"};
  Part<GameObject> _timeLimitBlock{this, "_timeLimitObj"}, _lastHoursBlock{this, "_timeLimitUnderObj"};
  Part<TextElement> _timeLimitText{this, "_timeLimitText"}, _lastHoursText{this, "_timeLimitTextUnder"};
  Part<Button> _featuredRidersButton{this, "_charaInfoButton"}, _ratesButton{this, "_emissionRateInfoButton"};
  Part<Button> _gachaDetailButton{this, "_gachaDetailButton"}, _bonusItemInfoButton{this, "_bonusItemInfoButton"};
  Part<Button> _howToButton{this, "_howToBtn"};
  Part<GameObject> _sky{this, "_sky"};  // shown instead of the stage while that is off

  Ptr<GachaCommon> _gachaCommon;
  List<Ref<DrawOption>> _options = List<Ref<DrawOption>>::Empty();
  std::vector<String> _banners;               // their ids, in the carousels' order
  bool _hasBanners = false;                   // the carousels are filled
  Ptr<HorizontalScrollView> _turnedCarousel;  // the carousel whose change of node is not yet applied
  std::int32_t _shownNode = 0;                // a node of the carousels, which may hold copies of a banner
  bool _areButtonsOff = false;                // while a carousel moves
  float _bannerTapTimer = BannerTapInterval;
  StartedTask _openInfo;
  Listening _onBelongings;
};

}  // namespace velden
