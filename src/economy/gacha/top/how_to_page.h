// The web page that explains the quests or the tower that a banner belongs to, and the log that it was read.
#pragma once
#include "engine/objects/task.h"
#include "master/enums/quests.h"
#include "net/log_request.h"

namespace velden {

struct MasterGachaRecord;

struct GachaHowToPage {
  String path = "";  // "event/12?P=1"; empty: there is no page
  HowToKind logCategory{};
  EnumQuestCategory logQuestCategory{};  // none: a tower's page, which isn't logged
  String logId = "";

  static bool IsOffered(const MasterGachaRecord& gacha);  // the banner has a button for it now
  static GachaHowToPage Of(const MasterGachaRecord& gacha);
  static Task Show(GachaHowToPage page);  // until it is closed
};

}  // namespace velden
