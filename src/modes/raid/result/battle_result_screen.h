// What a battle against a guardian dragon has done, page after page. Its OK leads to the group's result after the last
// blow, to the cleared floor after a win against a floor's boss, and otherwise back.
#pragma once
#include "engine/ui/text_element.h"
#include "modes/raid/result/result_screen.h"
#include "state/modes/raid_defeat.h"

namespace velden {

class ProficiencyResult;
class RaidBossPanel;

class RaidBattleResultScreen : public RaidResultScreen {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidBattleResult";

  RaidBattleResultScreen();
  ~RaidBattleResultScreen() override;
  void Set(const RaidDefeat& defeat) { _defeat = defeat; }  // what the group's result will tell of
  void Setup() override;

 private:
  enum class Page { RESULT, TAVRIN_PROFICIENCY, TAVRIN_TRUELIMITBREAK };

  void Open(Page page);
  Task ShowCurrentPage();
  void ShowStamps() const;
  void ShowBoss();
  void ShowDamage() const;
  bool HasTrueLimitBreak() const;

  Task OnOkButtonClicked() override;  // also while a page is still coming in
  Task GoOn();
  Task Leave();

  Part<Animator> _resultAnimator{this, "_resultAnimator"};
  PartList<GameObject> _defeatStamps{this, "_defeatStampList"}, _finishStamps{this, "_finishStampList"};

  Part<GameObject> _resultPage{this, "_resultPage"};
  Part<RaidBossPanel> _raidBossPanel{this, "_raidBossPanel"};
  Part<GameObject> _groupBattleDamage{this, "_raidPtDetailObj"}, _soloBattleDamage{this, "_soloPtDetailObj"};
  Part<TextElement> _ownDamageText{this, "_damageDealtPtText"};
  Part<TextElement> _groupDamageText{this, "_clientAllDamageDealtPtText"};  // the whole group's
  Part<TextElement> _damageRankText{this, "_nowDamageRankingPtText"};
  Part<TextElement> _soloDamageText{this, "_soloDamageDealtPtText"};
  Part<ProficiencyResult> _proficiencyResult{this, "_tavrinProficiencyResultController"};

  RaidDefeat _defeat;
  Page _page = Page::RESULT;
  StartedTask _pageTask;
};

}  // namespace velden
