// The present box as its last answer left it.
#pragma once
#include "api/box/presents.h"

namespace velden {

struct PresentBoxListInfo {
  bool IsKnown = false;  // since the box was opened
  List<Ref<CommonBoxPresent>> ReceivablesArray = List<Ref<CommonBoxPresent>>::Empty();
  List<Ref<CommonBoxPresentReceived>> HistoriesArray = List<Ref<CommonBoxPresentReceived>>::Empty();
};

}  // namespace velden
