// What follows the press of a draw button, on the top screen and on the result's: the question, the offer of orbs if
// they are short, the call, and the change to the presentation's scene. It lies beside the screen's controller.
#pragma once
#include "economy/gacha/gacha_data.h"
#include "engine/objects/fields.h"

namespace velden {

class GachaCommon;

class GachaDrawFlow : public Component {
 public:
  Action<> OnHoldingsChanged;

  void AskToDraw(Ref<DrawOption> option);  // does nothing while a question is open
  bool IsAsking() const { return !_question.IsOver(); }
  Task RefreshAndGoTo(String sceneName);  // refreshes what the player owns, after a draw on the result screen

  void Created() override;

 private:
  Task Ask(Ref<DrawOption> option);
  TaskOf<bool> RequireOpenBanner(Ref<DrawOption> option);
  TaskOf<bool> RefreshZuveRate();
  TaskOf<bool> RequirePromisedPoints(Ref<DrawOption> option);
  bool IsRedraw(const DrawOption& option) const;  // a new draw discards the result on screen
  String TitleOf(const DrawOption& option) const;
  TaskOf<bool> PayAndDraw(Ref<DrawOption> option);
  Task OfferShop(String shortage);

  Setting<bool> _isOnResultScreen{this, "_isResult", false};
  Ptr<GachaCommon> _gachaCommon;
  StartedTask _question;
};

}  // namespace velden
