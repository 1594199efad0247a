// The present box as its last answer left it.
#pragma once
#include "api/box/presents.h"

namespace velden {

struct PresentBoxListInfo {
  bool IsKnown = false;  // the lists have come since the player last opened the box
  List<Ref<CommonBoxPresent>> ReceivablesArray = List<Ref<CommonBoxPresent>>::Empty();
  List<Ref<CommonBoxPresentReceived>> HistoriesArray = List<Ref<CommonBoxPresentReceived>>::Empty();
};

}  // namespace velden
