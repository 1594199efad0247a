#include "quest/result/battle/reward_shelves.h"

#include <algorithm>

#include "basics/children.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/scroll_rect.h"
#include "master/enums/items.h"
#include "quest/parts/reward_rows.h"
#include "roster/views/parts/reward_cell.h"
#include "roster/views/parts/reward_list.h"
#include "state/holdings.h"
#include "state/quest/quest_result.h"

namespace velden {

VELDEN_COMPONENT(RewardShelves)

namespace {

constexpr float TileGap = 10, CellPitch = 192, TileMargins = 24;
constexpr float MostPageHeight = 640;  // two shelves and the top of a third; the figures' faces are above it

void CollectRewardCells(GameObject& object, Staging::Pieces& cells) {
  if (!object.activeSelf()) return;
  if (object.Get<RewardCell>() || object.Get<RewardAmount>())
    cells.push_back(&object);
  else
    for (auto& child : object.children()) CollectRewardCells(*child, cells);
}

// Wide enough for the title, and for all rewards in one line.
float WidthOfTile(GameObject& tile) {
  Staging::Pieces cells;
  CollectRewardCells(tile, cells);
  return std::max(tile.Get<LayoutGroup>()->Wanted(LayoutController::WIDTH).preferred,
                  static_cast<float>(cells.size()) * CellPitch + TileMargins);
}

}  // namespace

void RewardShelves::Clear() {
  DestroyChildren(*_shelfList);
  _tiles.clear();
}

RewardList& RewardShelves::AddList(const String& title) {
  auto& list = Add<RewardList>("UI/QuestCommon/Prefab/RewardListTile");
  list.SetTitle(title);
  return list;
}

void RewardShelves::AddDefeatRewards(const QuestGains& gains) {
  if (gains.EnemyDefeatRewardList.Count())
    AddList("撃破報酬").Set(QuestRewardLists{.rewardList = gains.EnemyDefeatRewardList, .isDefeatReward = true});
}

void RewardShelves::AddDrops(const QuestGains& gains, const String& title) {
  if (gains.GainedKurel) {
    auto& row = Add<RewardRow>("UI/QuestCommon/Prefab/KurelTile");
    row.SetTitle("クレル報酬");
    row.Set(EnumItemType::CURRENCY, Holdings::KurelId(), gains.GainedKurel,
            {.opensDetails = true,
             .orderKurelAmount = gains.OrderKurelAmount,
             .specialPassKurelAmount = gains.SpecialPassKurelAmount});
  }
  auto drops = QuestGains::Rewards::Empty();
  drops.AddRange(gains.DefiniteRewardList);
  drops.AddRange(gains.RandomRewardList);
  if (drops.Count())
    AddList(title).Set(QuestRewardLists{drops, gains.OrderRandomRewardList, gains.SpecialPassRandomRewardList});
}

bool RewardShelves::Arrange() const {
  Transform& screen = gameObject().GetInParents<Canvas>()->transform();
  LayoutController::Rebuild(screen);
  float fullWidth = _shelfList->transform.Size().x, widthLeft = 0;
  GameObject* shelf = nullptr;
  for (auto& tile : _tiles) {
    float width = std::min(WidthOfTile(*tile), fullWidth);
    if (width > widthLeft) {
      shelf = Templates::Create("UI/Kit/Row", _shelfList.get());
      shelf->Get<RowLayout>()->spacing = TileGap;
      widthLeft = fullWidth;
    }
    widthLeft -= width + TileGap;
    tile->SetParent(shelf);
    tile->Get<LayoutElement>()->preferredWidth = width;
  }

  LayoutController::Rebuild(screen);
  float height = _shelfList->Get<LayoutGroup>()->Wanted(LayoutController::HEIGHT).preferred;
  _rewardScroll->minHeight = _rewardScroll->preferredHeight = std::min(height, MostPageHeight);
  _rewardScroll->Get<ScrollRect>()->SetVerticalNormalizedPosition(1);
  return height <= MostPageHeight;
}

Staging::Pieces RewardShelves::Cells() const {
  Staging::Pieces cells;
  for (auto& tile : _tiles) CollectRewardCells(*tile, cells);
  return cells;
}

}  // namespace velden
