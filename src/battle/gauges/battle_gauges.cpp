#include "battle/gauges/battle_gauges.h"

#include "battle/gauges/action_order.h"
#include "battle/gauges/damage_number.h"
#include "battle/gauges/field_gauges.h"
#include "battle/gauges/skill_label.h"
#include "battle/gauges/status_panels.h"
#include "battle/gauges/total_damage.h"
#include "battle/staging/battle_shots.h"
#include "battle/staging/battle_timelines.h"
#include "battle/unit_detail/unit_detail_panel.h"
#include "combat/battle.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/active_effect.h"
#include "combat/units/battle_units.h"
#include "master/battle/active_effect_kinds.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class GaugeCanvas : public Component {
 public:
  Part<FieldGauges> gauges{this, "_UIDamageGauge"};
  Part<DamageNumbers> numbers{this, "_numbers"};
  Part<PassivePops> playerPops{this, "_UIPassivePopPlayer"}, enemyPops{this, "_UIPassivePopEnemy"};
  Part<ActionOrderStrip> order{this, "_UIActionOrder"};
  Part<SkillLabel> skillLabel{this, "_UISkillLabelController"};
  Part<TotalDamageCounter> totalDamage{this, "_UITotalDamageController"};
  Part<Button> statusButton{this, "_statusCheckButton"};
};
VELDEN_COMPONENT(GaugeCanvas)

namespace {

using Occasion = FieldGauges::GAUGE_OCCASION;
using WordType = UnitWord::TYPE;

UnitList UnitsInShot(DAMAGE_CAMERA camera) {
  const BattleUnits& units = BattleCommon::Battle->units;
  if (camera == DAMAGE_CAMERA::ALL) return units.AllUnitList;
  if (camera >= DAMAGE_CAMERA::PLAYER_ALL) return units.GetSideList(camera == DAMAGE_CAMERA::PLAYER_ALL);
  BaseBattleUnit* unit = units.UnitAt(static_cast<int>(camera));
  return unit ? UnitList{unit} : UnitList{};
}

}  // namespace

void BattleGauges::Init() {
  _ui = Templates::Create<GaugeCanvas>("UI/Battle/Prefab/BattleGauges");
  _unitSituation = Templates::Create<UnitSituation>(UnitSituation::PREFAB);
  _statusCheck = Templates::Create<StatusCheck>(StatusCheck::PREFAB);
  _ui->skillLabel->WhenSkipped([this] { Get<BattleTimelines>()->SkipSkillScene(); });
  OnClick(_ui->statusButton, [this] {
    PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
    _statusCheck->Open();
  });
  HideAll();
}

void BattleGauges::ShowUnitStatus(const BaseBattleUnit& unit) { _unitSituation->Open(unit.UnitNo); }

// Loads a unit's face together with its models, so that it isn't loaded during the fight.
void BattleGauges::On(const cue::LoadModels& load) {
  ++_faceLoads;
  Action<Ref<Sprite>> loaded = Guard(this, [this](const Ref<Sprite>&) { --_faceLoads; });
  ResourceLoading::FetchSprite(UnitFace::FacePathOf(*load.unit), loaded);
}

void BattleGauges::On(const cue::Gauges& gauges) {
  _ui->gauges->ShowGaugesOf(UnitsInShot(gauges.camera), Occasion::DEFAULT);
}

void BattleGauges::On(const cue::TurnGauges& gauges) {
  _ui->gauges->ShowGaugesOf(gauges.units, Occasion::TURN_START);
  for (const BaseBattleUnit* unit : gauges.units)
    for (const auto& effect : unit->EventBonus.PendingPops)
      _ui->gauges->GaugeOfUnit(*unit)._turnPops->QueueEventBonus(*unit, effect);
}

void BattleGauges::On(const cue::DamageShot& shot) {
  if (!Get<BattleShots>()->IsShowing(shot)) HideGauges();
}

void BattleGauges::On(const cue::Timeline&) {
  HideGauges();
  _ui->order->SetShown(false);
  _ui->totalDamage->Get<CanvasGroup>()->alpha = 0;
}

void BattleGauges::On(const cue::Hit& hit) {
  _ui->gauges->Show(*hit.unit).ShowHit(hit);
  _ui->numbers->AddNumber(*hit.unit, {.isAside = hit.record->hitNo != 0}).SetUp(*hit.record);
  ShowRaidTotal();
}

void BattleGauges::On(const cue::GaugeChange& change) {
  _ui->gauges->Show(*change.unit).ShowChange(change);
  _ui->numbers->AddNumber(*change.unit, {}).SetUp(*change.record);
  ShowRaidTotal();
}

void BattleGauges::On(const cue::BlockedHit& blocked) {
  _ui->gauges->Show(*blocked.unit);
  DamageNumbers::Entrance entrance{.delay = cue::DelayOfHit(blocked.number), .isAside = blocked.number != 0};
  _ui->numbers->AddNumber(*blocked.unit, entrance).SetUp(ReceivedHit{.hitResult = HIT_RESULT::GUARD});
}

void BattleGauges::ShowWord(const BaseBattleUnit& unit, const UnitWord& word, float delay) {
  _ui->gauges->Show(unit);
  _ui->numbers->AddNumber(unit, {.delay = delay}).SetUp(word);
}

void BattleGauges::On(const cue::RankText& rank) {
  ShowWord(*rank.unit, {rank.isUp ? WordType::RANKUP : WordType::RANKDOWN, static_cast<std::uint32_t>(rank.parameter)});
  _ui->gauges->UpdateUnitStatusIcons();
}

void BattleGauges::On(const cue::EffectBegun& begun) {
  using enum EnumBattleEffectActiveSkillEffect;
  auto kind = begun.effect->Kind;
  if (kind == RANK_UP || kind == RANK_DOWN)
    ShowWord(*begun.unit, {kind == RANK_UP ? WordType::RANKUP : WordType::RANKDOWN, begun.effect->Subject},
             begun.delay);
}

void BattleGauges::On(const cue::AnomalyBegun& begun) {
  ShowWord(*begun.unit, {WordType::ANOMALY, static_cast<std::uint32_t>(begun.anomaly)});
}

void BattleGauges::On(const cue::StatusIcons&) {
  _ui->gauges->UpdateUnitStatusIcons();
  _ui->order->RefreshFaces();
}

void BattleGauges::On(const cue::PassivePop& pop) {
  using enum cue::PassivePop::When;
  if (pop.when == TURN_START)
    _ui->gauges->GaugeOfUnit(*pop.unit)._turnPops->QueuePassive(*pop.unit, *pop.skill);
  else if (pop.when == NOW)
    (pop.unit->IsEnemy() ? _ui->enemyPops : _ui->playerPops)->QueuePassive(*pop.unit, *pop.skill);
  else
    _heldPops.push_back(pop);
}

void BattleGauges::ShowHeldPops(cue::PassivePop::When when) {
  auto isDue = [when](const cue::PassivePop& pop) { return pop.when == when; };
  for (const cue::PassivePop& pop : _heldPops)
    if (isDue(pop)) On(cue::PassivePop{pop.unit, pop.skill});
  std::erase_if(_heldPops, isDue);
}

void BattleGauges::On(const cue::TurnAnnouncement& turn) { _ui->order->ShowNumbers(turn.numbers); }

void BattleGauges::On(const cue::ActionOrder& order) {
  _ui->order->ShowOrder(order.numbers);
  _ui->gauges->UpdateUnitStatusIcons();
}

void BattleGauges::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  switch (moment.kind) {
    case RAID_TOTAL_DAMAGE:
      _ui->totalDamage->Setup(BattleCommon::Battle->missions.GetRaidTotalDamage());
      break;
    case TURN_POPS_END:
      _ui->gauges->HideTurnPops();
      break;
    case HELD_POPS:
      ShowHeldPops(cue::PassivePop::When::WITH_DAMAGE);
      break;
    case ACTION_BEGINS:
    case NEXT_UNIT:
      _ui->order->ArrangeLater();
      _ui->order->RefreshFaces();
      break;
    case COMMAND_SHOWN:
      _ui->gauges->ShowGaugesOf(UnitsInShot(DAMAGE_CAMERA::ENEMY_ALL), Occasion::COMMAND_SELECT);
      _ui->statusButton->gameObject().SetActive(!BattleCommon::Battle->isTutorial);
      break;
    case GAUGES_END:
      _ui->gauges->HideTurnPops();
      HideGauges();
      break;
    case CHOICE_BY_AUTO:
    case CHOICE_END:
      HideGauges();
      CloseStatusPanels();
      break;
    case WAVE_GONE:
    case ENEMIES_DOWN:
    case BOSS_DEFEAT:
    case RETIRING:
    case PARTY_DOWN:
    case TIME_UP:
      HideAll();
      break;
    default:
      break;
  }
}

void BattleGauges::On(const cue::ActionMoment& moment) {
  using enum cue::ActionMoment::Kind;
  switch (moment.kind) {
    case SKILL_LABEL:
      _ui->skillLabel->ShowSkill(*moment.unit->ChosenSkill, *moment.unit);
      break;
    case FIELD_RESTORED:
      _ui->skillLabel->Hide();
      _ui->order->SetShown(true);
      _ui->totalDamage->Get<CanvasGroup>()->alpha = 1;
      break;
    case SPECIAL_POPS:
      ShowHeldPops(cue::PassivePop::When::WITH_DAMAGE_SPECIAL);
      break;
    case ANOMALY_CHANGED:
      On(cue::StatusIcons{});
      break;
    case STUN_GAUGES:
      _ui->gauges->FillStunGauges();
      break;
    case FALLEN_LEAVE:
      _ui->order->ArrangeLater();
      break;
    default:
      break;
  }
}

void BattleGauges::ShowRaidTotal() const {
  if (_ui->totalDamage->IsActive()) _ui->totalDamage->CountUpTo(BattleCommon::Battle->missions.GetRaidTotalDamage());
}

void BattleGauges::HideGauges() {
  _ui->gauges->HideAll();
  _ui->numbers->DropAll();
  _ui->statusButton->gameObject().SetActive(false);
}

void BattleGauges::CloseStatusPanels() {
  _unitSituation->Close();
  _statusCheck->Close();
}

void BattleGauges::HideAll() {
  HideGauges();
  CloseStatusPanels();
  _ui->order->SetShown(false);
  _ui->order->ClearOrder();
  _ui->skillLabel->Hide();
  _ui->gauges->HideTurnPops();
  _ui->playerPops->HideAll();
  _ui->enemyPops->HideAll();
  _heldPops.clear();
}

bool BattleGauges::IsBusy(Lane lane) const {
  if (lane == Lane::LOADING) return _faceLoads > 0;
  if (lane == Lane::GAUGE) return !_ui->gauges->IsStill() || !_ui->numbers->HaveAllEnded();
  if (lane == Lane::POP) return !_ui->playerPops->ArePopsGone() || !_ui->enemyPops->ArePopsGone();
  if (lane == Lane::TURN_POP) return !_ui->gauges->AreTurnPopsStill();
  return lane == Lane::BANNER && !_ui->order->IsStill();
}

void BattleGauges::FollowUnits() {
  if (!_ui || !BattleCommon::Battle) return;
  _ui->gauges->FollowUnits();
  _ui->numbers->FollowUnits();
}

}  // namespace velden
