// For tests: a game at the time `Now`, with a QuestManager, and short ways to make nodes and rewards.
#pragma once
#include <gmock/gmock.h>

#include "api/quest/battle_rewards.h"
#include "master/enums/items.h"
#include "master/testing/fill_table.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/testing/game.h"

namespace velden {

class QuestGame : public testing::Test, protected Game {
 protected:
  using enum EnumQuestCategory;
  static constexpr std::uint64_t Now = 1'800'000'000, Forever = 1ull << 40;
  QuestGame() { SetServerTime(Now); }

  Ptr<QuestManager> quest = QuestManager::Create();

  static Ref<CommonQuestInfo> OpenQuest(const String& id) {
    return New<CommonQuestInfo>(CommonQuestInfo{.MasterQuestId = id, .OwnEndDate = Forever});
  }
  static Ref<CommonQuestNode> OpenNode(const String& id, const String& groupId = "なし",
                                       const Array<Ref<CommonQuestInfo>>& quests = {}) {
    return New<CommonQuestNode>(CommonQuestNode{
        .Id = id,
        .EndDate = Forever,
        .NodeGroupId = groupId,
        .QuestListArray = quests.IsNull() ? Array<Ref<CommonQuestInfo>>::Empty() : quests,
    });
  }
  static Ref<QuestNodeInfo> NodeOf(EnumQuestCategory category, const Ref<CommonQuestNode>& record) {
    auto node = New<QuestNodeInfo>();
    node->Set(category, record);
    return node;
  }
  static Ref<QuestListEntry> EntryOf(const List<Ref<QuestNodeInfo>>& nodes) { return New<QuestListEntry>(nodes); }
  static Ref<CommonQuestRewardListContent> Reward(EnumItemType type, const String& id, std::uint32_t amount = 1) {
    return New<CommonQuestRewardListContent>(static_cast<std::uint32_t>(type), id, amount);
  }
  static std::string Joined(const Sequence<String>& ids) {
    std::string text;
    for (auto& id : ids) text += (text.empty() ? "" : " ") + id.str();
    return text;
  }
};

}  // namespace velden
