// The screen that ends every draw: its cards open, popups show what else the draw brought, and the player draws again,
// keeps a redraw's result or goes back.
#pragma once
#include "economy/gacha/draw_flow.h"
#include "economy/gacha/parts/draw_button.h"
#include "economy/gacha/parts/result_card.h"
#include "frame/screens/staging.h"
#include "roster/views/parts/amounts.h"

namespace velden {

// Beside the button that draws again: the zuve points of that draw, without and with the bonus.
class NextDrawPoints : public Component {
 public:
  void Set(const DrawOption& option) const;

 private:
  Part<TextElement> _showText{this, "_showText"};
};

class GachaResultScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaResult";
  static constexpr int MostCards = 10, HeldAmountCount = 3;
  void Created() override;

 private:
  Task Show();
  Task ShowResults();  // the cards and what follows them
  void PrepareScreen();
  void ShowOption();
  void UpdateOption();
  void ShowDrawButtons();
  void BindReturnButton();
  void ShowHeld() const;
  void ShowRarestRider();
  Task OpenCards();
  void SetCards(bool isSkipped) const;
  Task ShowPowerGain();
  Task TellOfRateRise();
  void EnableButtons();
  void ShowNextDrawPoints() const;  // what one more draw brings at a rate that has just risen

  void GoBack();
  Task OnKeepClicked();
  bool WasKeptDespiteError() const;
  Task OpenBonusItems();
  Task OpenRates();
  bool IsRedraw() const;

  Part<GameObject> _cardsBlock{this, "_blockGachaItemList"};
  PartList<GachaResultCard> _gachaResultCards{this, "_card", MostCards};
  Part<GachaResultCard> _gachaResultCardSingle{this, "_singleCard"};
  Part<GameObject> _singleCardBlock{this, "_blockGachaItemList2"};
  Part<GameObject> _rarestBlock{this, "_blockRarest"};
  Part<GameObject> _gemNote{this, "_gemNote"};
  Part<AtlasImage> _rarestImage{this, "_rarestImage"};
  Part<TextElement> _rarestNameText{this, "_rarestNameText"};
  PartList<HeldAmount> _heldAmounts{this, "_heldAmount", HeldAmountCount};
  Part<GameObject> _stepCountBlock{this, "_blockStepCount"};
  Part<TextElement> _stepCountText{this, "_stepCountText"}, _stepMaxCountText{this, "_stepMaxCountText"};
  Part<NextDrawPoints> _nextDrawPoints{this, "_newsZuve"};
  Part<Button> _returnButton{this, "_returnButton"};   // back, or keep
  Part<GameObject> _keepWarning{this, "_lastChance"};  // warns that the player can't redraw once he keeps the result
  Part<Button> _bonusButton{this, "_bonusButton"};     // the bonus items
  Part<Button> _ratesButton{this, "_probBtn"};
  Part<GachaDrawButton> _drawButton{this, "_drawButton"};
  Part<GameObject> _powerPlace{this, "_powerPlace"};  // below the riders and their names
  Part<Staging> _staging{this, "_staging"};

  Ptr<GachaCommon> _gachaCommon;
  Ref<DrawOption> _option;
  std::vector<Ptr<GachaResultCard>> _cards;  // one for each result
  LatestSprite _rarest;
  bool _isZuveRateUp = false;  // since the draw was confirmed
};

}  // namespace velden
