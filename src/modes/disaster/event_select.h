// The disasters as banners: the first screen of their scene.
#pragma once
#include "quest/lists/category_select.h"

namespace velden {

class DisasterEventSelect : public QuestCategorySelect {
 public:
  void Update() override;

 private:
  void PlayOpeningSounds() override;
  float ScrollSeconds() const override { return 0.096f; }

  bool _awaitsBinderSound = false, _awaitsBannerSound = false;
};

}  // namespace velden
