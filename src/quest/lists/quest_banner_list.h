// The banners of a node's quests. Only those in sight exist.
#pragma once
#include "engine/values/string.h"
#include "frame/lists/vertical_list.h"

namespace velden {

struct MasterItemQuestTicketRecord;
struct QuestNodeInfo;
struct QuestRow;

struct ListedQuest {
  enum class Entrance {
    NONE,
    AT_ONCE,  // the player has switched the difficulty
    QUEUED,   // the quest is newly unlocked: it enters with a sound once the screen is at rest
  };
  Ref<QuestNodeInfo> node;
  int index = 0;  // among the node's quests
  Ref<QuestRow> row;
  Entrance entrance = Entrance::NONE;
  bool hidesNewMark = false;
  String lockText = "";  // why the client locks it, whatever the servers say; empty: it doesn't
  bool isFree = false;   // it doesn't use up a play of its node
};

Ref<MasterItemQuestTicketRecord> TicketOfQuest(const QuestRow& row);  // null: it costs none

class QuestBannerList : public VerticalListOf<Ref<ListedQuest>> {
 public:
  Event<const ListedQuest&> onPressed;

  void Set(const List<Ref<ListedQuest>>& quests, bool resetsScroll);
  void PlayQueuedEntrances();
  void HideNewMarks();
  void ColorRecommendedPower() const;

 private:
  void PrepareCell(GameObject& cell) override;
  int NewestOpenIndex() const;  // the newest quest has the lowest index; -1: none is open
  bool _hasQueuedEntrances = false;
  Listening _onBelongings;  // a window over the list may change the number of tickets
};

}  // namespace velden
