// A gacha's draw button: its name, its price, and a balloon in which comment and limit take turns. Its template is
// UI/Parts/Prefab/GachaDrawButton. The screen binds the click.
#pragma once
#include "economy/gacha/gacha_data.h"
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class GachaDrawButton : public Component {
 public:
  static constexpr float SecondsPerText = 1;
  enum class BalloonText { COMMENT, LIMIT };  // the comment; the limit and how much is left of it

  void SetOption(const Ref<DrawOption>& option);
  bool HasTickets() const;  // true for orbs, which are counted at the click
  Button& button() const { return *_button; }

 private:
  void SetBalloon();
  void ShowBalloon(BalloonText type) const;
  Task TurnBalloon();
  void ShowPrice() const;

  Part<Button> _button{this, "_gachaExButton"};
  Part<TextElement> _nameText{this, "_nameText"}, _freeCenterText{this, "_freeCenterText"};
  Part<AtlasImage> _paymentIconImage{this, "_paymentIconImage"};
  Part<TextElement> _paymentItemNameText{this, "_paymentItemNameText"}, _paymentNumText{this, "_paymentNumText"};
  Part<Animator> _balloon{this, "_newsBg"};
  Part<TextElement> _newsText{this, "_newsText"}, _drawsLeftText{this, "_yellowText"};
  Part<GameObject> _drawsLeftBlock{this, "_blockYellow"}, _freeDrawBadge{this, "_badgeController"};

  Ref<DrawOption> _option;
  StartedTask _turning;
  LatestSprite _icon;
};

}  // namespace velden
