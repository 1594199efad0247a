// The banners of a node's quests: only as many as can be seen.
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
    AT_ONCE,  // the difficulty has been switched
    QUEUED,   // it has just opened, and enters with a sound when the screen has settled
  };
  Ref<QuestNodeInfo> node;
  int index = 0;  // among the node's quests
  Ref<QuestRow> row;
  Entrance entrance = Entrance::NONE;
  bool hidesNewMark = false;
  String lockText = "";  // why the client locks it, apart from the servers' own lock; empty: it doesn't
  bool isFree = false;   // it takes none of its node's plays
};

Ref<MasterItemQuestTicketRecord> TicketOfQuest(const QuestRow& row);  // null: it takes none

class QuestBannerList : public VerticalListOf<Ref<ListedQuest>> {
 public:
  Event<const ListedQuest&> onPressed;

  void Set(const List<Ref<ListedQuest>>& quests, bool resetsScroll);
  void PlayQueuedEntrances();
  void HideNewMarks();
  void ColorRecommendedPower() const;

 private:
  void PrepareCell(GameObject& cell) override;
  int NewestOpenIndex() const;  // the list begins with the newest quest; -1: none is open
  bool _hasQueuedEntrances = false;
  Listening _onBelongings;  // tickets may come or go in a window over the list
};

}  // namespace velden
