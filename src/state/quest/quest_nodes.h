// The player's quests as the lists show them: entries of nodes, and nodes of a few quests each.
#pragma once
#include "api/quest/quest_list.h"
#include "master/enums/quests.h"
#include "state/quest/quest_place.h"

namespace velden {

enum class QuestCampaign : std::int32_t;

EnumQuestListTabType TabOf(EnumQuestCategory category);  // NONE for commissions: the server says where they are listed

struct QuestNodeInfo {
  EnumQuestCategory QuestCategory{};
  Ref<CommonQuestNode> NodeInfo = New<CommonQuestNode>();
  List<Ref<CommonQuestInfo>> CommonQuestInfos = List<Ref<CommonQuestInfo>>::Empty();
  bool HasNormalQuest{};
  EnumQuestNodeGroupCategory NodeGroupCategory{};

  void Set(EnumQuestCategory category, const Ref<CommonQuestNode>& nodeInfo);

  // Windows include both their ends.
  bool IsAnnounced() const;
  bool IsOpenNode() const;
  bool IsOnLastDay() const;  // it closes within a day
  bool IsClosedButListed() const;
  bool IsAlwaysListed() const { return NodeInfo->IsAlwaysListed; }
  // An event's node can come back under its old id. Marks of what the player was shown use this id, which is new each
  // time.
  String IdOfThisTime() const { return Format("{0}@{1}", NodeInfo->Id, NodeInfo->StartDate); }
  String RemainingTimeText() const;
  String TimeToStartText() const;

  bool IsFirstQuestUnlocked() const;
  EnumQuestListTabType ListTab() const { return static_cast<EnumQuestListTabType>(NodeInfo->TabEnum); }
  QuestPlace PlaceOf(const String& questId) const;
  bool IsInGroup() const;
  bool HasCountedPlays() const;  // it can be played a limited number of times until a reset
  bool HasQuestOf(EnumQuestDifficulty difficulty) const;
  bool HasOpenQuest(EnumQuestDifficulty difficulty) const;
  String GetStoryChapterId() const;
  String GetBannerPath(bool isLarge) const;

  // These ignore quests outside their own windows.
  bool HasNewQuest() const;
  bool HasOrderedQuest() const;
  bool HasPlaysLeft() const;
  bool AreAllQuestsCleared() const;
  bool AreAllQuestsComplete() const;  // with all their missions

  bool IsDifficultyCleared(EnumQuestDifficulty difficulty) const;
  QuestCampaign CampaignInForce() const;
  bool HasProficiencyCampaign() const;
};

// Whether a quest can be played now: it or its node may end while a screen is open, as a daily commission does. A
// disaster's preparatory quests and stories can be played from its announcement on.
bool IsOpenNow(const QuestNodeInfo& node, const String& questId);

struct QuestNodeGroup {
  String Id;
  std::uint32_t TabEnum{};
  std::uint32_t QuestCategory{};
  bool IsLocked{};
};

// An entry of a tab: the nodes of a group, or a single node.
struct QuestListEntry {
  struct CommissionDifficultyInfo {
    String DifficultyId = "";
    bool IsLocked{};
    String DisplayName = "";
    String ReleaseConditionText() const;  // names the quest only while its table is loaded
  };
  List<Ref<QuestNodeInfo>> NodeList = List<Ref<QuestNodeInfo>>::Empty();
  Ref<QuestNodeGroup> Group = New<QuestNodeGroup>();
  List<Ref<CommissionDifficultyInfo>> CommissionDifficultyInfoList = List<Ref<CommissionDifficultyInfo>>::Empty();

  void SetGroup(const Ref<CommonQuestNodeGroup>& data);
  void SetDifficulties(const Array<Ref<CommonQuestCommissionState>>& difficulties);
  Ref<QuestNodeInfo> FindNode(EnumQuestCategory category, const String& nodeId) const;

  // True if it holds for one of its nodes; for the icons, for an open one.
  bool HasAnnouncedNode() const;
  bool HasOpenNode() const;
  bool HasClosedNode() const;
  bool IsAlwaysListed() const;
  bool HasNewQuest() const;
  bool HasOrderedQuest() const;
  bool HasPlaysLeft() const;
  bool HasProficiencyCampaign() const;
  QuestCampaign CampaignInForce() const;

  bool IsWhollyLocked() const;
  bool AreAllQuestsCleared() const;
  bool IsCommissionQuest() const;
  bool IsTavrinGetQuestComplete() const;
  String GetBannerPath(bool isLarge) const;

  // Of the node that ends or starts first.
  String RemainingTimeText() const;
  String TimeToStartText() const;
  bool HasBegun() const;
  bool HasEnded() const;
};

}  // namespace velden
