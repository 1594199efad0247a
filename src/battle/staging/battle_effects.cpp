#include "battle/staging/battle_effects.h"

#include "battle/shots/shot_director.h"
#include "battle/staging/battle_sounds.h"
#include "battle/staging/unit_figure.h"
#include "combat/skills/active_effect.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/log.h"
#include "engine/objects/world.h"
#include "engine/space/particle_renderer.h"
#include "master/battle/active_effect_kinds.h"
#include "models/character/model_fade.h"
#include "models/render/effect_anchors.h"
#include "models/render/effect_placing.h"
#include "sound/sound_numbers.h"

namespace velden {
namespace {

using Prefab = BattleTemplates::PREFAB_TYPE;
using UnitSound = SoundNumbers::SndBtlCom;

constexpr float AttributeFollowUpSeconds = 0.2f;

template <class Kind>
struct EffectLook {
  Kind kind;
  Prefab prefab;
  int sound;
};

constexpr EffectLook<SkillEffectKind> SkillTypeLooks[] = {
    {SkillEffectKind::BUFF, Prefab::HIT_EFFECT_BUFF, UnitSound::SND_BTL_COM_EF_BUF},
    {SkillEffectKind::DEBUFF, Prefab::HIT_EFFECT_DEBUFF, UnitSound::SND_BTL_COM_EF_DEBUF},
    {SkillEffectKind::HEAL, Prefab::HIT_EFFECT_HP_HEAL, UnitSound::SND_BTL_COM_EF_HEAL},
    {SkillEffectKind::SP_HEAL, Prefab::HIT_EFFECT_SP_HEAL, UnitSound::SND_BTL_COM_EF_HEAL},
    {SkillEffectKind::SP_HEAL_TURN_START, Prefab::HIT_EFFECT_SP_HEAL, UnitSound::SND_BTL_COM_EF_TURNSTART_SPUP},
    {SkillEffectKind::DAMAGE, Prefab::HIT_EFFECT_SLIP, UnitSound::SND_BTL_COM_HIT_NORMAL},
    {SkillEffectKind::BLAST, Prefab::ANOMALY_STATE_BLAST, UnitSound::SND_BTL_COM_DMG_BOMBBLAST},
    {SkillEffectKind::RELEASE, Prefab::HIT_EFFECT_ANOMALY_REMOVE, UnitSound::SND_BTL_COM_EF_HEAL},
    {SkillEffectKind::DAMAGE_FIRE, Prefab::HIT_EFFECT_FIRE, UnitSound::SND_BTL_COM_HIT_EF_FIRE},
    {SkillEffectKind::DAMAGE_WATER, Prefab::HIT_EFFECT_WATER, UnitSound::SND_BTL_COM_HIT_EF_WATER},
    {SkillEffectKind::DAMAGE_ICE, Prefab::HIT_EFFECT_ICE, UnitSound::SND_BTL_COM_HIT_EF_ICE},
    {SkillEffectKind::DAMAGE_THUNDER, Prefab::HIT_EFFECT_THUNDER, UnitSound::SND_BTL_COM_HIT_EF_ELECTRIC},
    {SkillEffectKind::DAMAGE_DRAGON, Prefab::HIT_EFFECT_DRAGON, UnitSound::SND_BTL_COM_HIT_EF_DRAGON},
};
static_assert(IsIndexedByKind(SkillTypeLooks));

constexpr EffectLook<EnumBattleAnomaly> AnomalyLooks[] = {
    {EnumBattleAnomaly::POISON, Prefab::ANOMALY_STATE_POISON, UnitSound::SND_BTL_COM_DMG_POISON},
    {EnumBattleAnomaly::BURN, Prefab::ANOMALY_STATE_BURN, UnitSound::SND_BTL_COM_DMG_BURN},
    {EnumBattleAnomaly::LACERATION, Prefab::ANOMALY_STATE_LACERATION, UnitSound::SND_BTL_COM_DMG_LACERATION},
    {EnumBattleAnomaly::BLAST, Prefab::ANOMALY_STATE_BLASTING, UnitSound::SND_BTL_COM_DMG_BOMBBLAST},
    {EnumBattleAnomaly::PARALYSIS, Prefab::ANOMALY_STATE_PARALYSIS, UnitSound::SND_BTL_COM_DMG_PARALYSIS},
    {EnumBattleAnomaly::SLEEP, Prefab::ANOMALY_STATE_SLEEP, UnitSound::SND_BTL_COM_DMG_SLEEP},
    {EnumBattleAnomaly::FLASH, Prefab::ANOMALY_STATE_FLASH, UnitSound::SND_BTL_COM_DMG_FLASH},
    {EnumBattleAnomaly::FROSTBITE, Prefab::ANOMALY_STATE_FREEZE, UnitSound::SND_BTL_COM_DMG_ICE},
    {EnumBattleAnomaly::SOAKING, Prefab::ANOMALY_STATE_SOAKED, UnitSound::SND_BTL_COM_DMG_WATER},
};

// A hindrance is shown when it begins, and again whenever it costs the unit its action.
constexpr EffectLook<HINDRANCE> HindranceLooks[] = {
    {HINDRANCE::PARALYSIS, Prefab::NONE, UnitSound::SND_BTL_COM_DMG_PARALYSIS},
    {HINDRANCE::SLEEP, Prefab::NONE, UnitSound::SND_BTL_COM_DMG_SLEEP},
    {HINDRANCE::WINCE, Prefab::NONE, UnitSound::SND_BTL_COM_DMG_STUN},
    {HINDRANCE::CHARM, Prefab::ANOMALY_STATE_CHARM, UnitSound::SND_BTL_COM_DMG_CHARM},
};

constexpr std::pair<EnumAttribute, SkillEffectKind> AttributeEffects[] = {
    {EnumAttribute::FIRE, SkillEffectKind::DAMAGE_FIRE},       {EnumAttribute::WATER, SkillEffectKind::DAMAGE_WATER},
    {EnumAttribute::THUNDER, SkillEffectKind::DAMAGE_THUNDER}, {EnumAttribute::ICE, SkillEffectKind::DAMAGE_ICE},
    {EnumAttribute::DRAGON, SkillEffectKind::DAMAGE_DRAGON},
};

// Kinds of effects that have a sound of their own.
using EffectKind = EnumBattleEffectActiveSkillEffect;
constexpr std::pair<EffectKind, int> OwnSounds[] = {
    {EffectKind::CAN_NOT_USE_SKILL_RANGE_GRANT, UnitSound::SND_BTL_COM_EF_SEAL},
    {EffectKind::CAN_NOT_USE_SKILL_TYPE_GRANT, UnitSound::SND_BTL_COM_EF_SEAL},
    {EffectKind::REMOVE_ALL_BUF_DEBUF, UnitSound::SND_BTL_COM_EF_BUFDEBUF_RELEASE},
};

struct HitLook {
  Prefab prefab = Prefab::NONE;
  FixedList<int, 3> sounds;
};

HitLook LookOfHit(const ReceivedHit& hit) {
  using enum EnumBattleSkillType;
  auto byRange = [&](Prefab near, Prefab far) {
    if (hit.skillRange == EnumBattleSkillRange::SHORT) return near;
    return hit.skillRange == EnumBattleSkillRange::LONG ? far : Prefab::NONE;
  };
  if (hit.skillTypeMain == BUFF) return {Prefab::HIT_EFFECT_BUFF, {UnitSound::SND_BTL_COM_EF_BUF}};
  if (hit.skillTypeMain == DEBUFF) return {Prefab::HIT_EFFECT_DEBUFF, {UnitSound::SND_BTL_COM_EF_DEBUF}};
  bool isBlow = hit.skillTypeMain == DAMAGE;
  if (!isBlow && hit.skillTypeMain != HEAL) return {};
  if (isBlow && (hit.isCritical() || hit.isWeak())) {
    HitLook look{byRange(Prefab::HIT_EFFECT_CRITICAL_SHORT, Prefab::HIT_EFFECT_CRITICAL_LONG), {}};
    if (hit.isCritical()) look.sounds.Add(UnitSound::SND_BTL_COM_HIT_CRITICAL);
    if (hit.isWeak()) look.sounds.Add(UnitSound::SND_BTL_COM_HIT_WEAKPOINT);
    if (hit.isResist()) look.sounds.Add(UnitSound::SND_BTL_COM_HIT_RESIST);
    return look;
  }
  if (isBlow && hit.isSlip()) return {Prefab::HIT_EFFECT_SLIP, {UnitSound::SND_BTL_COM_HIT_NORMAL}};
  if (hit.isGuard()) return {Prefab::HIT_EFFECT_BLOCKED, {UnitSound::SND_BTL_COM_HIT_SHED}};
  if (!hit.isHit() || hit.isAvoid()) return {Prefab::NONE, {UnitSound::SND_BTL_COM_HIT_MISS}};
  if (!isBlow) return {Prefab::HIT_EFFECT_HP_HEAL, {UnitSound::SND_BTL_COM_EF_HEAL}};
  return {byRange(Prefab::HIT_EFFECT_NORMAL_SHORT, Prefab::HIT_EFFECT_NORMAL_LONG),
          {hit.isResist() ? UnitSound::SND_BTL_COM_HIT_RESIST : UnitSound::SND_BTL_COM_HIT_NORMAL}};
}

// Null: the unit has no model to put effects on.
const EffectAnchors* AnchorsOf(const BaseBattleUnit& unit) {
  return unit.Figure && unit.Figure->Monster ? unit.Figure->Monster->Get<EffectAnchors>() : nullptr;
}

void EndEffect(Ptr<GameObject>& effect) {
  if (effect) std::exchange(effect, nullptr)->Destroy();
}

}  // namespace

GameObject* BattleEffects::PlaceEffect(const BaseBattleUnit& unit, PREFAB_TYPE type,
                                       const BattleEffectAnchor* setting) const {
  Ref<TemplateFile> file = Get<BattleTemplates>()->TemplateOf(type);
  if (!file || !setting) return nullptr;
  GameObject& monster = *unit.Figure->Monster;
  GameObject* bone = monster.FindDeep(setting->anchor.BoneName().view());
  return EffectPlacing::PutOnBone(bone ? bone : &monster, Templates::Create(*file), setting->anchor,
                                  unit.IsPlayerOrFriend(), Get<ShotDirector>()->MainCamera(), unit.Figure->Rider.get());
}

void BattleEffects::Spawn(const BaseBattleUnit& unit, PREFAB_TYPE type, const BattleEffectAnchor* setting) {
  _hitEffects.emplace_back(PlaceEffect(unit, type, setting));
}

void BattleEffects::DestroyHitEffects() {
  std::ranges::for_each(_hitEffects, EndEffect);
  _hitEffects.clear();
}

void BattleEffects::ShowAfter(float seconds, const BaseBattleUnit& unit, Action<> show) {
  if (seconds > 0)
    StartTask(Later(seconds, Guard(unit.Figure, show)));
  else
    show();
}

void BattleEffects::CreateHitEffect(const BaseBattleUnit& targetUnit, const ReceivedHit& hit) {
  const EffectAnchors* anchors = AnchorsOf(targetUnit);
  if (!anchors) return;
  HitLook look = LookOfHit(hit);
  Spawn(targetUnit, look.prefab,
        anchors->GetHitAnchor(hit.skillTypeMain, hit.skillRange, hit.isCritical(), hit.isWeak()));
  for (int sound : look.sounds) BattleSounds::PlayUnitSound(targetUnit, sound);
  if (hit.isDamageSkillHit()) StartTask(CreateAttributeEffect(targetUnit.Figure, hit.skillAttribute));
}

// It appears a moment after the blow, in real time at any speed.
Task BattleEffects::CreateAttributeEffect(Ptr<UnitFigure> figure, EnumAttribute attribute) {
  auto effect = std::ranges::find(AttributeEffects, attribute, [](const auto& line) { return line.first; });
  if (effect == std::end(AttributeEffects)) co_return;
  double due = World::Current().unscaledTime + AttributeFollowUpSeconds;
  while (World::Current().unscaledTime < due) co_await NextFrame();
  if (!figure || !figure->IsShown()) co_return;
  const auto& look = SkillTypeLooks[SlotOf(effect->second)];
  Spawn(*figure->Owner, look.prefab, AnchorsOf(*figure->Owner)->GetAttributeHitAnchor(attribute));
  BattleSounds::PlayUnitSound(*figure->Owner, look.sound);
}

void BattleEffects::On(const cue::BlockedHit& hit) {
  ++_pendingBlocks;
  auto block = [this, unit = hit.unit] {
    --_pendingBlocks;
    if (const EffectAnchors* anchors = AnchorsOf(*unit))
      Spawn(*unit, Prefab::HIT_EFFECT_BLOCKED, anchors->GetAnchor(AnchoredEffect::BLOCKED));
    BattleSounds::PlayUnitSound(*unit, UnitSound::SND_BTL_COM_HIT_SHED);
  };
  StartTask(Later(cue::DelayOfHit(hit.number), block));
}

void BattleEffects::CreateSkillTypeEffect(const BaseBattleUnit& unit, SkillEffectKind skillType, int soundNumber) {
  const auto& look = SkillTypeLooks[SlotOf(skillType)];
  if (const EffectAnchors* anchors = AnchorsOf(unit)) Spawn(unit, look.prefab, anchors->GetHitAnchor(skillType));
  BattleSounds::PlayUnitSound(unit, soundNumber >= 1 ? soundNumber : look.sound);
}

void BattleEffects::CreateBarrierEffect(const BaseBattleUnit& unit) {
  if (const EffectAnchors* anchors = AnchorsOf(unit))
    Spawn(unit, Prefab::ANOMALY_STATE_BARRIER, anchors->GetAnchor(AnchoredEffect::BARRIER));
  BattleSounds::PlayUnitSound(unit, UnitSound::SND_BTL_COM_EF_BARRIER);
}

void BattleEffects::CreateHindranceEffect(const BaseBattleUnit& unit, HINDRANCE reason) {
  auto look = std::ranges::find(HindranceLooks, reason, &EffectLook<HINDRANCE>::kind);
  if (look == std::end(HindranceLooks)) return;
  if (const EffectAnchors* anchors = AnchorsOf(unit))
    Spawn(unit, look->prefab, anchors->GetAnchor(AnchoredEffect::CHARM));
  BattleSounds::PlayUnitSound(unit, look->sound);
}

// The effect is copied, because it may be half of another effect, and such a half lasts only as long as this cue.
void BattleEffects::On(const cue::EffectBegun& begun) {
  ShowAfter(begun.delay, *begun.unit,
            [this, unit = begun.unit, effect = *begun.effect] { CreateEffectOf(*unit, effect); });
}

void BattleEffects::CreateEffectOf(const BaseBattleUnit& unit, const ActiveEffect& effect) {
  auto own = std::ranges::find(OwnSounds, effect.Kind, [](auto& line) { return line.first; });
  int sound = own == std::end(OwnSounds) ? -1 : own->second;
  switch (effect.Staging) {
    case EnumBattleEffectType::BUFF:
      CreateSkillTypeEffect(unit, SkillEffectKind::BUFF, sound);
      break;
    case EnumBattleEffectType::DEBUFF:
      CreateSkillTypeEffect(unit, SkillEffectKind::DEBUFF, sound);
      break;
    case EnumBattleEffectType::RELEASE:
      CreateSkillTypeEffect(unit, SkillEffectKind::RELEASE, sound);
      break;
    case EnumBattleEffectType::BARRIER:
      CreateBarrierEffect(unit);
      break;
    default:
      break;
  }
}

void BattleEffects::CreateAnomalyEffect(const BaseBattleUnit& unit, EnumBattleAnomaly anomaly,
                                        Ptr<GameObject>& effect) {
  EndEffect(effect);
  auto look = std::ranges::find(AnomalyLooks, anomaly, &EffectLook<EnumBattleAnomaly>::kind);
  if (look == std::end(AnomalyLooks)) {
    Log::Debug(
        "状態異常エフェクトを生成しようとしましたが、状態異常のプレハブの指定ができなかったので生成できません。");
    return;
  }
  const EffectAnchors* anchors = AnchorsOf(unit);
  effect = anchors ? PlaceEffect(unit, look->prefab, anchors->GetAnomalyAnchor(anomaly)) : nullptr;
  if (!effect) {
    Log::Warning("状態異常エフェクトの生成に失敗しました。");
    return;
  }
  if (auto* fade = unit.Figure->Monster->Get<ModelFade>())
    fade->AddParticles(effect->GetInChildren<SpaceRenderer>(/*inactiveToo=*/true));
  BattleSounds::PlayUnitSound(unit, look->sound);
}

void BattleEffects::On(const cue::AnomalyBegun& begun) {
  CreateAnomalyEffect(*begun.unit, begun.anomaly, begun.unit->Figure->AnomalyEffect);
}

void BattleEffects::On(const cue::QuasiAnomalyBegun& begun) {
  const BaseBattleUnit& unit = *begun.unit;
  if (begun.status == UNIT_STATUS::ST_WINCE) CreateHindranceEffect(unit, HINDRANCE::WINCE);
  if (begun.status == UNIT_STATUS::ST_CHARM) CreateHindranceEffect(unit, HINDRANCE::CHARM);
  if (begun.status != UNIT_STATUS::ST_STUN) return;
  BattleSounds::PlayUnitSound(unit, UnitSound::SND_BTL_COM_DMG_CHARGESTUN);
  CreateAnomalyEffect(unit, EnumBattleAnomaly::FLASH, unit.Figure->QuasiAnomalyEffect);
}

// A unit that is still being built may end its ailments before it has a figure.
void BattleEffects::On(const cue::AnomalyEffectEnded& ended) {
  if (ended.unit && ended.unit->Figure) EndEffect(ended.unit->Figure->AnomalyEffect);
}

void BattleEffects::On(const cue::QuasiAnomalyEffectEnded& ended) {
  if (ended.unit->Figure) EndEffect(ended.unit->Figure->QuasiAnomalyEffect);
}

void BattleEffects::RestoreEffects(const BaseBattleUnit& unit) {
  if (unit.AnomalyState.HasAnomaly()) On(cue::AnomalyBegun{&unit, unit.AnomalyState.CurrentAnomaly()});
  if (unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN))
    CreateAnomalyEffect(unit, EnumBattleAnomaly::FLASH, unit.Figure->QuasiAnomalyEffect);
}

void BattleEffects::On(const cue::CannotAct& cannot) { CreateHindranceEffect(*cannot.unit, cannot.reason); }

void BattleEffects::On(const cue::AnomalyDamageLine& line) {
  auto look = std::ranges::find(AnomalyLooks, line.anomaly, &EffectLook<EnumBattleAnomaly>::kind);
  if (look != std::end(AnomalyLooks)) BattleSounds::PlayUnitSound(*line.unit, look->sound);
}

void BattleEffects::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  constexpr std::array Clearing{ACTION_ENDS, ENEMIES_DOWN, BOSS_DEFEAT, RETIRING, PARTY_DOWN, TIME_UP};
  if (std::ranges::count(Clearing, moment.kind)) DestroyHitEffects();
}

}  // namespace velden
