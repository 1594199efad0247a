// The present box as its last answer left it.
#pragma once
#include "api/box/presents.h"

namespace velden {

struct PresentBoxListInfo {
  bool IsKnown = false;  // once the player has opened the box
  List<Ref<CommonBoxPresent>> ReceivablesArray = List<Ref<CommonBoxPresent>>::Empty();
  List<Ref<CommonBoxPresentReceived>> HistoriesArray = List<Ref<CommonBoxPresentReceived>>::Empty();
};

}  // namespace velden
