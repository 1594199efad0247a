// What the screens before a battle with a guardian dragon share, be it the group's or a floor's boss: the dragon's HP,
// the player's party and a supporting one, blessings, the raids' stamina, the shop, and the start. Their templates are
// based on UI/Tower/Prefab/RaidTopBase.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/text_element.h"
#include "frame/kit/count_badge.h"
#include "modes/raid/raid_blessings.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "roster/views/parts/counters.h"

namespace velden {

class DragonStage;
class TowerStaminaClock;
enum class EnumRaidBattleType : std::int32_t;
struct CommonRaidBossInfo;

class RaidScreenBase : public Component {
 public:
  // Before its first frame. `opensParty`: the player comes back from editing it.
  void Set(Ptr<DragonStage> dragon, bool opensParty) {
    _dragon = dragon;
    _opensParty = opensParty;
  }

  static Task OpenStaminaRecovery();

  void FirstFrame() override;
  void Update() override;
  void Destroyed() override;  // the next visit begins with the chosen blessings, unless they were spent

 protected:
  explicit RaidScreenBase(EnumRaidBattleType type);
  ~RaidScreenBase() override;

  virtual void ShowPartsOfThisRaid() {}  // its own choices and buttons, on which the shown blessings depend
  virtual std::uint32_t StaminaCost() const { return 0; }
  virtual std::uint32_t MostBlessings() const;              // blessings that a battle takes
  virtual std::uint32_t BonusPercent() const { return 0; }  // on the damage, beside the blessings
  virtual String StaminaBonusId() const = 0;
  virtual Task OnBattleClicked();  // asks first if no party supports the player's

  bool IsSolo() const;
  bool HasBoss() const { return _hasBoss; }
  bool IsBossUnchanged() const;  // the dragon on the screen is still the present one
  void ShowBlessings();          // call it when their limit or bonus has changed
  void ShowLatest();             // what the servers have told since
  Task OpenParties(bool playsSound);
  Task StartBattle();
  bool HasStarted() const { return _hasStarted; }  // the battle has begun, and is paid for
  // A start without an answer may have taken some of this already, but then the next one takes none.
  std::uint32_t StaminaBeforeStart() const { return _staminaBeforeStart; }

  const EnumRaidBattleType _battleType;
  Part<Button> _battleButton{this, "_battleButton"};

 private:
  void ShowBoss();
  void ShowHp() const;
  void ShowMyParty();
  void ShowSupportParty();
  void BindButtons();
  void SetUpBlessings();
  void RefreshBlessings();  // also after the shop, which sells them
  void ChooseBlessings(std::uint32_t amount, std::int32_t se);
  Task ChooseKindOfBlessing();
  void ShowStamina() const;
  void SetUpMenu();

  // ---- ways on (raid_screen_ways.cpp)
  Task OpenBossDetail();
  Task OpenSupportParties();
  void ShowParties();  // after a screen that may have changed them
  Task OpenShopModal();

  // Shown without a dragon, and with one.
  Part<GameObject> _noDragonNote{this, "_alertObject"}, _preparations{this, "_encounterObject"};
  Part<GameObject> _bossBlock{this, "_bossObject"}, _noTagsNote{this, "_battleAlertObj"};
  Part<TextElement> _dragonDisplayNameText{this, "_dragonDisplayNameText"}, _dragonLevelText{this, "_dragonLevelText"};
  Part<TextElement> _dragonHpText{this, "_dragonHpText"};
  Part<Slider> _dragonHpGaugeFront{this, "_dragonHpGaugeFront"};

  PartList<TagThumbnail> _myPartyThumbnails{this, "_myPartyThumbList", 3};
  PartList<TagThumbnail> _supportPartyThumbnails{this, "_supportPartyThumbList", 3};
  Part<TextElement> _myPartyCombatPower{this, "_myPartyCombatPower"};
  Part<TextElement> _supportPartyCombatPower{this, "_supportPartyCombatPower"};
  Part<Animator> _supportPartyChangeAnimator{this, "Support"};
  Part<Animator> _supportPartyChangeMessageAnimator{this, "_supportPartyChangeMessageAnim"};
  Part<Button> _myPartyFormationButton{this, "_myPartyFormationButton"};
  Part<Button> _supportPartyFormationButton{this, "_supportPartyFormationButton"};

  Part<ItemCounter> _blessingCounter{this, "_materialRow"};
  Part<Button> _changeBlessButton{this, "_changeBlessButton"};  // if the player has several kinds
  Part<GameObject> _damageDealt{this, "_damageDealt"};          // by every attack; the next says what one blessing does
  Part<TextElement> _damageDealtPercentText{this, "_damageDealtPercentText"};
  Part<TextElement> _blessingEffectText{this, "_blessingEffectText"};
  Part<TextElement> _raidStaminaText{this, "_towerSoulText"}, _raidStaminaAfterText{this, "_towerSoulAfterText"};
  Part<TextElement> _raidStaminaCost{this, "_useStaminaText"};
  Part<TextElement> _raidStaminaCountdown{this, "_towerStaminaRecoveryIntervalText"};
  Part<Button> _raidStaminaRecoveryButton{this, "_towerSoulRecoveryButton"};
  Part<Button> _monsterDetailButton{this, "_monsterDetailButton"}, _howToButton{this, "_howtoButton"};
  Part<Button> _damageHelpButton{this, "_blessDetailButton"}, _shopButton{this, "_shopButton"};
  Part<Button> _menuButton{this, "_menuButton"};
  Part<CountBadge> _menuBadge{this, "_menuInfo"};

  Ref<CommonRaidBossInfo> _boss;  // as it was when the screen was opened; null: none
  Ptr<DragonStage> _dragon;       // null: none is shown behind the screen
  bool _opensParty = false;
  Ptr<TowerStaminaClock> _staminaClock;
  RaidBlessings _blessings;
  String _supportPartyUserId = "";  // whose party was shown last
  bool _hasBoss = false, _hasStarted = false;
  std::uint32_t _staminaBeforeStart = 0;
};

}  // namespace velden
