#include "economy/gacha/top/how_to_page.h"

#include "basics/id.h"
#include "frame/platform/how_to_page.h"
#include "master/gacha/gacha_banners.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/tower/towers.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/disaster.h"

namespace velden {
namespace {

using Owner = EnumQuestNodeAndGroupCategory;

struct PageFolder {
  Owner owner;
  const char* name;
  HowToKind kind;
  EnumQuestCategory category;
};
constexpr PageFolder PageFolders[] = {
    {Owner::NONE, "tower", HowToKind::TOWER, EnumQuestCategory::NONE},
    {Owner::EVENT_NODE, "event", HowToKind::NODE, EnumQuestCategory::EVENT_QUEST},
    {Owner::DAILY_NODE, "daily", HowToKind::NODE, EnumQuestCategory::DAILY_QUEST},
    {Owner::CHALLENGE_NODE, "challenge", HowToKind::NODE, EnumQuestCategory::CHALLENGE_QUEST},
    {Owner::COMMISSION_NODE, "commission", HowToKind::NODE, EnumQuestCategory::COMMISSION_QUEST},
    {Owner::BATTLE_ARENA_NODE, "battlearena", HowToKind::NODE, EnumQuestCategory::BATTLE_ARENA_QUEST},
    {Owner::EVENT_NODE_GROUP, "event_group", HowToKind::NODE_GROUP, EnumQuestCategory::EVENT_QUEST},
    {Owner::DAILY_NODE_GROUP, "daily_group", HowToKind::NODE_GROUP, EnumQuestCategory::DAILY_QUEST},
    {Owner::CHALLENGE_NODE_GROUP, "challenge_group", HowToKind::NODE_GROUP, EnumQuestCategory::CHALLENGE_QUEST},
    {Owner::DRAGON_HEAVEN_DISASTER_NODE, "dragonheavendisaster", HowToKind::NODE,
     EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST},
};

template <class Row>
std::array<String, 5> PicturesOf(const Row& row) {
  if constexpr (requires { row.PopImagePaths; })
    return row.PopImagePaths;
  else
    return {row.PopImagePath1, row.PopImagePath2, row.PopImagePath3, row.PopImagePath4, row.PopImagePath5};
}

// Only a row with a picture has a page.
template <class Row>
GachaHowToPage PageOf(const Ref<Row>& row, const PageFolder& folder, const MasterGachaRecord& gacha) {
  if (!row || std::ranges::all_of(PicturesOf(*row), &String::IsNullOrEmpty)) return {};
  return {Format("{0}/{1}?P={2}", folder.name, row->RecordSerialNo, gacha.WebviewInitialDisplayPage), folder.kind,
          folder.category, row->Id};
}

}  // namespace

bool GachaHowToPage::IsOffered(const MasterGachaRecord& gacha) {
  auto owner = static_cast<Owner>(gacha.NodeAndGroupCategory);
  if (!IsId(owner == Owner::NONE ? gacha.TowerId : gacha.NodeAndGroupId)) return false;
  if (owner == Owner::DRAGON_HEAVEN_DISASTER_NODE) return Disaster::IsOpen();
  return owner != Owner::BATTLE_ARENA_NODE || BattleArenaCommon::IsOpen();
}

GachaHowToPage GachaHowToPage::Of(const MasterGachaRecord& gacha) {
  auto* folder = std::ranges::find(PageFolders, static_cast<Owner>(gacha.NodeAndGroupCategory), &PageFolder::owner);
  if (folder == std::end(PageFolders)) return {};
  if (folder->kind == HowToKind::TOWER) return PageOf(MasterTower::Instance().Get(gacha.TowerId), *folder, gacha);
  const QuestFamily& family = QuestFamily::Of(folder->category);
  if (folder->kind == HowToKind::NODE) return PageOf(family.GetNode(gacha.NodeAndGroupId), *folder, gacha);
  return PageOf(family.GetNodeGroup(gacha.NodeAndGroupId), *folder, gacha);
}

Task GachaHowToPage::Show(GachaHowToPage page) {
  Log::Debug("Gacha HowTo Path = " + page.path);
  if (page.path.IsNullOrEmpty()) co_return;
  bool isLogged = page.logQuestCategory != EnumQuestCategory::NONE;
  co_await OpenHowToPage({.path = page.path,
                          .id = page.logId,
                          .category = isLogged ? page.logCategory : HowToKind::NONE,
                          .questCategory = static_cast<std::uint32_t>(page.logQuestCategory),
                          .location = HowToOpener::GACHA});
}

}  // namespace velden
