// What the screen shows of the units: gauges, numbers, icons and pops, the strip of the turn's order, a skill's label
// and a raid's counter. Its template is UI/Battle/Prefab/BattleGauges.
#pragma once
#include "battle/staging/screen_part.h"

namespace velden {

struct UnitWord;
class GaugeCanvas;
class StatusCheck;
class UnitSituation;

class BattleGauges : public ScreenPart<BattleGauges> {
 public:
  void On(const cue::LoadModels& load);
  void On(const cue::Gauges& gauges);
  void On(const cue::TurnGauges& gauges);
  void On(const cue::DamageShot& shot);
  void On(const cue::Timeline& timeline);
  void On(const cue::Hit& hit);
  void On(const cue::GaugeChange& change);
  void On(const cue::BlockedHit& blocked);
  void On(const cue::RankText& rank);
  void On(const cue::EffectBegun& begun);
  void On(const cue::AnomalyBegun& begun);
  void On(const cue::StatusIcons&);
  void On(const cue::PassivePop& pop);
  void On(const cue::TurnAnnouncement& turn);
  void On(const cue::ActionOrder& order);
  void On(const cue::Moment& moment);
  void On(const cue::ActionMoment& moment);

  void Init() override;
  bool IsBusy(Lane lane) const override;
  void FollowUnits() override;

  void ShowUnitStatus(const BaseBattleUnit& unit);  // opens its detail

 private:
  void ShowWord(const BaseBattleUnit& unit, const UnitWord& word, float delay = 0);
  void ShowRaidTotal() const;
  void ShowHeldPops(cue::PassivePop::When when);
  void HideGauges();
  void CloseStatusPanels();
  void HideAll();

  Ptr<GaugeCanvas> _ui;
  Ptr<UnitSituation> _unitSituation;
  Ptr<StatusCheck> _statusCheck;
  std::vector<cue::PassivePop> _heldPops;
  int _faceLoads = 0;  // under way
};

}  // namespace velden
