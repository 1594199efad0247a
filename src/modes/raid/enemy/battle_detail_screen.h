// The preparations for a battle against the group's dragon on four pages: the party, the dragon, the tower's blessing
// and the rewards. No button leads here.
#pragma once
#include "battle/enemy_detail/enemy_parts.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/slider.h"
#include "frame/kit/tab_bar.h"
#include "modes/raid/parts/raid_party_plate.h"
#include "roster/thumbnails/any_thumbnail.h"
#include "roster/views/parts/reward_list.h"

namespace velden {

struct CommonRaidBossInfo;

class RaidBossStatsPanel : public Component {
 public:
  void Set(const CommonRaidBossInfo& boss) const;
  static void SetResistanceParam(TextElement& value, std::uint32_t rate) { ShowResistance(value, rate); }

 private:
  Part<AnyThumbnail> _thumbnail{this, "_thumbnail"};
  Part<Slider> _hpSlider{this, "_hpSlider"};
  Part<TextElement> _hpText{this, "_hpText"};
  Part<ResistanceTable> _resistances{this, "_resistances"};
};

class RaidBattleDetailScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidBattleDetail";
  enum class Page { PARTY, ENEMY, BLESS, REWARD, COUNT };

  void ShowPage(Page page);
  Page ShownPage() const { return _page; }

  void Created() override;
  void FirstFrame() override;
  void Update() override;

 private:
  static constexpr int TabCount = static_cast<int>(Page::COUNT);
  void FillPages() const;

  Part<TabBar> _tabs{this, "_tabs"};
  PartList<CanvasGroup> _pages{this, "_contentList", TabCount};
  Part<Button> _backButton{this, "_backButton"}, _battleStartButton{this, "_battleStartButton"};
  Part<Button> _recoverRaidStaminaButton{this, "_recoveryTowerSoulButton"};
  Part<TextElement> _staminaBeforeText{this, "_staminaBeforeText"}, _staminaAfterText{this, "_staminaAfterText"};
  Part<RaidPartyPlate> _party{this, "_party"};
  Part<RaidBossStatsPanel> _enemyPanel{this, "_enemyController"};
  Part<TextElement> _blessText{this, "_blessText"};
  Part<RewardList> _rewards{this, "_rewards"};
  Page _page = Page::COUNT;
};

}  // namespace velden
