// What the screens before a battle with a guardian dragon share, the group's and that of a floor's boss: the dragon's
// HP, the player's party and a supporting one, blessings, the raids' stamina, the shop, and the start. Their templates
// begin as UI/Tower/Prefab/RaidTopBase.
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

class TowerStaminaClock;
enum class EnumRaidBattleType : std::int32_t;
struct CommonRaidBossInfo;

class RaidTopBase : public Component {
 public:
  // Before its first frame. `opensParty`: the player comes back from editing it.
  void Set(bool opensParty) { _opensParty = opensParty; }

  static Task RecoverStamina();  // opens the ways to do so

  void FirstFrame() override;
  void Update() override;
  void Destroyed() override;  // the next visit begins with the chosen blessings, unless they were spent

 protected:
  explicit RaidTopBase(EnumRaidBattleType type);
  ~RaidTopBase() override;

  virtual void ShowOwnParts() {}  // its own choices and buttons, before the blessings that they allow are shown
  virtual std::uint32_t StaminaCost() const { return 0; }
  virtual std::uint32_t BlessLimit() const;                 // blessings that a battle takes
  virtual std::uint32_t BonusPercent() const { return 0; }  // on the damage, beside the blessings
  virtual String StaminaBonusId() const = 0;
  virtual Task OnBattleClicked();  // asks where no party supports, and starts

  bool IsSolo() const;
  bool HasBoss() const { return _hasBoss; }
  bool IsBossAsShown() const;  // no other has come since
  void ShowBlessings();        // again, after its limit or its bonus has changed
  void ShowAgain();            // after the servers have told how things stand
  Task OpenParties(bool playSe);
  Task StartBattle();
  bool HasStarted() const { return _hasStarted; }  // and paid: the next battle's price is chosen anew

  const EnumRaidBattleType _battleType;
  Layout<Button> _battleButton{this, "_battleButton"};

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

  // ---- ways on (raid_top_ways.cpp)
  Task OpenBossDetail();
  Task OpenSupportParties();
  void ShowParties();  // after a screen that may have changed them
  Task OpenShopModal();

  // Shown without a dragon, and with one.
  Layout<GameObject> _alertObject{this, "_alertObject"}, _encounterObject{this, "_encounterObject"};
  Layout<GameObject> _bossObject{this, "_bossObject"}, _noTagsNote{this, "_noTagsNote"};
  Layout<TextElement> _dragonDisplayNameText{this, "_dragonDisplayNameText"},
      _dragonLevelText{this, "_dragonLevelText"};
  Layout<TextElement> _dragonHpText{this, "_dragonHpText"};
  Layout<Slider> _dragonHpGaugeFront{this, "_dragonHpGaugeFront"};

  Layouts<TagThumbnailController> _myPartyThumbList{this, "_myPartyThumbList", 3};
  Layouts<TagThumbnailController> _supportPartyThumbList{this, "_supportPartyThumbList", 3};
  Layout<TextElement> _myPartyCombatPower{this, "_myPartyCombatPower"};
  Layout<TextElement> _supportPartyCombatPower{this, "_supportPartyCombatPower"};
  Layout<Animator> _supportPartyChangeAnim{this, "Support"};
  Layout<Animator> _supportPartyChangeMessageAnim{this, "_supportPartyChangeMessageAnim"};
  Layout<Button> _myPartyFormationButton{this, "_myPartyFormationButton"};
  Layout<Button> _supportPartyFormationButton{this, "_supportPartyFormationButton"};

  Layout<MaterialRow> _materialRow{this, "_materialRow"};
  Layout<Button> _changeBlessButton{this, "_changeBlessButton"};  // where the player holds several kinds
  Layout<GameObject> _damageDealt{this, "_damageDealt"};  // by every attack; the next says what one blessing does
  Layout<TextElement> _damageDealtPercentText{this, "_damageDealtPercentText"};
  Layout<TextElement> _blessingEffectText{this, "_blessingEffectText"};
  Layout<TextElement> _raidStaminaText{this, "_raidStaminaText"}, _raidStaminaAfterText{this, "_raidStaminaAfterText"};
  Layout<TextElement> _useStaminaText{this, "_useStaminaText"};
  Layout<TextElement> _towerStaminaRecoveryIntervalText{this, "_towerStaminaRecoveryIntervalText"};
  Layout<Button> _raidStaminaRecoveryButton{this, "_raidStaminaRecoveryButton"};
  Layout<Button> _monsterDetailButton{this, "_monsterDetailButton"}, _howtoButton{this, "_howtoButton"};
  Layout<Button> _blessDetailButton{this, "_blessDetailButton"}, _shopButton{this, "_shopButton"};
  Layout<Button> _menuButton{this, "_menuButton"};
  Layout<CountBadge> _menuBadge{this, "_menuBadge"};

  Ref<CommonRaidBossInfo> _boss;  // as it was when the screen was opened; null: none
  bool _opensParty = false;
  Ptr<TowerStaminaClock> _staminas;
  RaidBlessings _blessings;
  String _supportPartyUserId = "";  // of the one last shown
  bool _hasBoss = false, _hasStarted = false;
};

}  // namespace velden
