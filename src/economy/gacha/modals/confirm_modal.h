// A question about a draw that shows the paid and the free orbs before and after it (Holdings::WriteOrbsAfter). The
// buttons don't close it: its owner does.
//
//   SubScreen<GachaConfirmModal> question(GachaConfirmModal::PREFAB);
//   question->Set({.title = "ガチャ確認", ...});
#pragma once
#include "engine/ui/input/button.h"
#include "frame/input/task_button.h"
#include "frame/screens/screen_controller.h"

namespace velden {

struct GachaConfirmation {
  String title = "", text = "", warningText = "";
  Func<Task> onYes = {}, afterYes = {};  // the first runs behind the touch blocker
  Action<> onNo = {};
  String paidOrbText = "", freeOrbText = "";
  String yesText = "はい", noText = "いいえ";
};

class GachaConfirmModal : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaConfirmPopup";
  void Set(const GachaConfirmation& confirmation);

 private:
  Part<TextElement> _titleText{this, "_titleText"}, _description{this, "_description"};
  Part<TextElement> _descriptionWarning{this, "_descriptionWarning"};
  Part<GameObject> _window{this, "Window"};
  Part<TextElement> _chargeOrbNumText{this, "_chargeOrbNumText"}, _freeOrbNumText{this, "_freeOrbNumText"};
  Part<TaskButton> _yesButton{this, "_yesButton"};
  Part<TextElement> _yesText{this, "_yesText"};
  Part<Button> _noButton{this, "_noButton"};
};

}  // namespace velden
