// The disasters as banners: the first screen of their scene.
#pragma once
#include "quest/lists/category_select_screen.h"

namespace velden {

class DisasterEventSelectScreen : public QuestCategorySelectScreen {
 public:
  void Update() override;

 private:
  void PlayOpeningSounds() override;
  float ScrollSeconds() const override { return 0.096f; }

  bool _awaitsBinderSound = false, _awaitsBannerSound = false;
};

}  // namespace velden
