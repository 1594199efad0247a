// The page that explains a node or a group of nodes. Reading it is logged.
#pragma once
#include "master/enums/quests.h"
#include "net/log_request.h"

namespace velden {

struct QuestHelpPage {
  String path = "";  // "event/2", "daily_group/1"; empty: there is no page
  HowToKind kind{};
  EnumQuestCategory category{};
  String id = "";

  static QuestHelpPage OfNode(EnumQuestCategory category, const String& nodeId);
  static QuestHelpPage OfGroup(EnumQuestCategory category, const String& nodeGroupId);

  bool Exists() const { return !path.IsNullOrEmpty(); }
  void Open(HowToView firstView = HowToView::NOT_FIRST) const;
  void OpenOnFirstView() const;  // once on this device
};

}  // namespace velden
