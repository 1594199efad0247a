#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/tab_bar.h"
#include "frame/screens/screen_controller.h"

namespace velden {

class TableBase;

// Everything that screens are built from, to be looked at and tried: ./run Gallery
class Gallery : public ScreenController {
 public:
  void Initialize() override;
  void CleanUp() override;

 private:
  void Show(int page);
  Part<Button> _backButton{this, "_backButton"};
  Part<TabBar> _tabs{this, "_tabs"};
  Part<GameObject> _page{this, "_page"};
  Array<Ptr<GameObject>> _pages;
  bool _readContentBefore = false;
};

Button& AddGalleryButton(GameObject& parent, const char* label);
void FillFromFile(TableBase& table);  // content/master/TABLE.txt, unless it has rows
template <class... T>
void FillFromFile() {
  (FillFromFile(T::Instance()), ...);
}

}  // namespace velden
