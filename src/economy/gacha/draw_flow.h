// The way from a pressed draw button to the presentation, on the top screen and on the result's: the question, the
// offer of orbs where they are short, the call, and the change of scene. It lies beside the screen's controller.
#pragma once
#include "economy/gacha/gacha_data.h"
#include "engine/objects/fields.h"

namespace velden {

class GachaCommon;

class GachaDrawFlow : public Component {
 public:
  Action<> OnHoldingsChanged;

  void AskToDraw(Ref<DrawOption> option);  // does nothing while one is open
  bool IsAsking() const { return !_question.IsOver(); }
  Task RefreshAndGoTo(String sceneName);  // refreshes what the player owns, after a draw on the result's screen

  void Created() override;

 private:
  Task Ask(Ref<DrawOption> option);
  TaskOf<bool> RequireOpenBanner(Ref<DrawOption> option);
  TaskOf<bool> RefreshZuveRate();
  TaskOf<bool> RequirePromisedPoints(Ref<DrawOption> option);
  bool IsRedraw(const DrawOption& option) const;  // a new draw gives up the result that is shown
  String TitleOf(const DrawOption& option) const;
  TaskOf<bool> PayAndDraw(Ref<DrawOption> option);
  Task OfferShop(String shortage);

  Setting<bool> _isOnResultScreen{this, "_isResult", false};
  Ptr<GachaCommon> _gachaCommon;
  StartedTask _question;
};

}  // namespace velden
