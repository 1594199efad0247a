// The season pass of the present tournament: the player's level, the rewards of all levels, and the premium pass.
#pragma once
#include "engine/ui/input/slider.h"
#include "frame/sprites/latest_sprite.h"
#include "modes/arena/pass/reward_list.h"

namespace velden {

class Button;

class SeasonPassScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/SeasonPassTop";

  SeasonPassScreen();
  ~SeasonPassScreen() override;
  void Setup() override;
  void UpdateFrame() override;

 private:
  Task Open();  // shows what is known at once, then what the servers answer
  void ShowPass();
  void ShowLevel();
  void ShowSale() const;
  void ShowNextRecommended();  // follows the list's scrolling
  void OpenHowTo() const;
  Task OnBuyClicked();

  Part<TextElement> _titleText{this, "_titleText"}, _levelText{this, "_levelText"};
  Part<AtlasImage> _emblemImage{this, "_emblemImage"}, _bannerImage{this, "_bannerImage"};
  Part<TextElement> _experienceText{this, "_experienceText"}, _timeLeftText{this, "_timeLeftText"};
  Part<Slider> _experienceSlider{this, "_experienceSlider"};
  Part<GameObject> _completeMark{this, "_completeMark"}, _purchasedImage{this, "_purchasedImage"};
  Part<GameObject> _firstRewardNote{this, "_firstRewardNote"};
  Part<Button> _detailButton{this, "_detailButton"}, _buyButton{this, "_buyButton"};
  Part<SeasonPassRewardList> _list{this, "_verticalController"};
  Part<SeasonPassRow> _recommendedRow{this, "_recommendedController"};

  List<Ref<SeasonPassLevel>> _levels = List<Ref<SeasonPassLevel>>::Empty();
  std::uint32_t _levelAboveView = 0;
  LatestSprite _emblem, _banner;
};

}  // namespace velden
