// The quest that is being played, from its choice to its result.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

class QuestManager : public Component {
 public:
  String CollaboID = "";               // of the campaign with another world; "なし" or empty: none
  bool IsDispAutoRewardModal = false;  // the rewards of an automatic run are being shown
};

}  // namespace velden
