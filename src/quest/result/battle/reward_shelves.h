// A result's page of rewards: tiles with titles, as many in a row as fit.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/layout.h"
#include "frame/screens/staging.h"

namespace velden {

class RewardList;
struct QuestGains;

// Its template is UI/QuestCommon/Prefab/RewardShelves.
class RewardShelves : public Component {
 public:
  void Clear();
  template <class Tile>
  Tile& Add(const char* prefab) {
    Tile* tile = Templates::Create<Tile>(prefab, _shelfList.get());
    _tiles.push_back(&tile->gameObject());
    return *tile;
  }

  RewardList& AddList(const String& title);
  void AddDefeatRewards(const QuestGains& gains);
  void AddDrops(const QuestGains& gains, const String& title);  // and kurel, with what orders and passes have added
  bool Arrange() const;  // call it once, after filling the tiles; false: the page has to scroll
  void ShowOverflowNote(bool isShown) const { _overflowNote->SetActive(isShown); }
  Staging::Pieces Cells() const;  // the rewards, in the order of the page

 private:
  Part<GameObject> _shelfList{this, "_rewardAddTrans"}, _overflowNote{this, "_overflowNote"};
  Part<LayoutElement> _rewardScroll{this, "_rewardScroll"};
  std::vector<Ptr<GameObject>> _tiles;
};

}  // namespace velden
