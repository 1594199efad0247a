#include "client/first_screen.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(FirstScreen)

void FirstScreen::FirstFrame() {
  _titleText->text = "はじめの画面";
  _countText->text = "まだ押されていません";
  _countButton->onClick.Add(Guard(this, [this] { Count(); }));
  if (_closeButton) _closeButton->onClick.Add(Guard(this, [this] { gameObject().Destroy(); }));
}

void FirstScreen::Count() {
  _taps += _step;
  _countText->text = Format("{0}回押されました", _taps);
}

}  // namespace velden
