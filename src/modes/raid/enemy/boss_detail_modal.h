// A guardian dragon in detail: its resistances, passive skills, and what its defeat brings.
#pragma once
#include "battle/enemy_detail/enemy_parts.h"
#include "engine/ui/input/slider.h"
#include "frame/kit/tab_bar.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/views/parts/reward_list.h"

namespace velden {

struct CommonRaidBossInfo;

class RaidBossDetailModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidEnemyInfoModal";
  void Open(bool isSolo);  // the floor's boss, or the group's dragon. Without one it closes at once
  void Initialize() override;

 private:
  enum Tab { INFO, CHARACTERISTICS, REWARD, TAB_COUNT };
  void ShowTab(int tab);
  void ShowBoss(const CommonRaidBossInfo& boss);
  void ShowRewards(const Array<Ref<CommonAllItem>>& rewards) const;

  Part<AnyThumbnail> _enemyThumbnail{this, "_enemyThumbnail"};
  Part<TextElement> _nameText{this, "_nameText"}, _levelText{this, "_levelText"}, _hpText{this, "_hpText"};
  Part<Slider> _hpSlider{this, "_hpSlider"};
  Part<TabBar> _tabs{this, "_tabs"};
  PartList<GameObject> _panels{this, "_panels", TAB_COUNT};
  Part<ResistanceTable> _resistances{this, "_resistances"};
  Part<EnemyPassiveList> _passives{this, "_passives"};
  Part<RewardList> _rewards{this, "_rewards"};
  Part<GameObject> _noReward{this, "_noRewardObj"};
};

}  // namespace velden
