// The screen that tells what a quest has brought.
// TODO: its steps, from the missions to the rewards and the way on.
#pragma once
#include "home/tutorial/content_release_popups.h"

namespace velden {

class BattleResultController : public ContentReleaseBase {
 public:
  bool IsBackKeyAction() const { return false; }  // TODO: true in the steps that the back key may end.
};

}  // namespace velden
