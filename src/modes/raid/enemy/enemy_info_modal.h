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

class RaidEnemyInfoModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidEnemyInfoModal";
  void Open(bool isSolo);  // the floor's boss, or the group's dragon. Without one it closes at once
  void Initialize() override;

 private:
  enum Tab { INFO, CHARACTERISTICS, REWARD, TAB_MAX };
  void ShowTab(int tab);
  void ShowBoss(const CommonRaidBossInfo& boss);
  void ShowRewards(const Array<Ref<CommonAllItem>>& rewards) const;

  Layout<AnyThumbnailController> _enemyThumbnail{this, "_enemyThumbnail"};
  Layout<TextElement> _nameText{this, "_nameText"}, _levelText{this, "_levelText"}, _hpText{this, "_hpText"};
  Layout<Slider> _hpSlider{this, "_hpSlider"};
  Layout<TabBar> _tabs{this, "_tabs"};
  Layouts<GameObject> _panels{this, "_panels", TAB_MAX};
  Layout<ResistanceTable> _resistances{this, "_resistances"};
  Layout<EnemyPassiveList> _passives{this, "_passives"};
  Layout<RewardList> _rewards{this, "_rewards"};
  Layout<GameObject> _noRewardObj{this, "_noRewardObj"};
};

}  // namespace velden
