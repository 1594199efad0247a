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
using ComSound = SoundNumbers::SndBtlCom;
using SkillEffect = BattleEffects::SKILL_TYPE_EFFECT;

constexpr float AttributeFollowUpSeconds = 0.2f;

template <class Kind>
struct EffectLook {
  Kind kind;
  Prefab prefab;
  int sound;
};

constexpr EffectLook<SkillEffect> SkillTypeLooks[] = {
    {SkillEffect::BUFF, Prefab::HIT_EFFECT_BUFF, ComSound::SND_BTL_COM_EF_BUF},
    {SkillEffect::DEBUFF, Prefab::HIT_EFFECT_DEBUFF, ComSound::SND_BTL_COM_EF_DEBUF},
    {SkillEffect::HEAL, Prefab::HIT_EFFECT_HP_HEAL, ComSound::SND_BTL_COM_EF_HEAL},
    {SkillEffect::SP_HEAL, Prefab::HIT_EFFECT_SP_HEAL, ComSound::SND_BTL_COM_EF_HEAL},
    {SkillEffect::SP_HEAL_TURN_START, Prefab::HIT_EFFECT_SP_HEAL, ComSound::SND_BTL_COM_EF_TURNSTART_SPUP},
    {SkillEffect::DAMAGE, Prefab::HIT_EFFECT_SLIP, ComSound::SND_BTL_COM_HIT_NORMAL},
    {SkillEffect::BLAST, Prefab::ANOMALY_STATE_BLAST, ComSound::SND_BTL_COM_DMG_BOMBBLAST},
    {SkillEffect::RELEASE, Prefab::HIT_EFFECT_ANOMALY_REMOVE, ComSound::SND_BTL_COM_EF_HEAL},
    {SkillEffect::DAMAGE_FIRE, Prefab::HIT_EFFECT_FIRE, ComSound::SND_BTL_COM_HIT_EF_FIRE},
    {SkillEffect::DAMAGE_WATER, Prefab::HIT_EFFECT_WATER, ComSound::SND_BTL_COM_HIT_EF_WATER},
    {SkillEffect::DAMAGE_ICE, Prefab::HIT_EFFECT_ICE, ComSound::SND_BTL_COM_HIT_EF_ICE},
    {SkillEffect::DAMAGE_THUNDER, Prefab::HIT_EFFECT_THUNDER, ComSound::SND_BTL_COM_HIT_EF_ELECTRIC},
    {SkillEffect::DAMAGE_DRAGON, Prefab::HIT_EFFECT_DRAGON, ComSound::SND_BTL_COM_HIT_EF_DRAGON},
};
static_assert(IsIndexedByKind(SkillTypeLooks));

constexpr EffectLook<EnumBattleAnomaly> AnomalyLooks[] = {
    {EnumBattleAnomaly::POISON, Prefab::ANOMALY_STATE_POISON, ComSound::SND_BTL_COM_DMG_POISON},
    {EnumBattleAnomaly::BURN, Prefab::ANOMALY_STATE_BURN, ComSound::SND_BTL_COM_DMG_BURN},
    {EnumBattleAnomaly::LACERATION, Prefab::ANOMALY_STATE_LACERATION, ComSound::SND_BTL_COM_DMG_LACERATION},
    {EnumBattleAnomaly::BLAST, Prefab::ANOMALY_STATE_BLASTING, ComSound::SND_BTL_COM_DMG_BOMBBLAST},
    {EnumBattleAnomaly::PARALYSIS, Prefab::ANOMALY_STATE_PARALYSIS, ComSound::SND_BTL_COM_DMG_PARALYSIS},
    {EnumBattleAnomaly::SLEEP, Prefab::ANOMALY_STATE_SLEEP, ComSound::SND_BTL_COM_DMG_SLEEP},
    {EnumBattleAnomaly::FLASH, Prefab::ANOMALY_STATE_FLASH, ComSound::SND_BTL_COM_DMG_FLASH},
    {EnumBattleAnomaly::FROSTBITE, Prefab::ANOMALY_STATE_FREEZE, ComSound::SND_BTL_COM_DMG_ICE},
    {EnumBattleAnomaly::SOAKING, Prefab::ANOMALY_STATE_SOAKED, ComSound::SND_BTL_COM_DMG_WATER},
};

// What holds a unit shows itself as it begins, and each time that it costs an action.
constexpr EffectLook<HINDRANCE> HoldLooks[] = {
    {HINDRANCE::PARALYSIS, Prefab::NONE, ComSound::SND_BTL_COM_DMG_PARALYSIS},
    {HINDRANCE::SLEEP, Prefab::NONE, ComSound::SND_BTL_COM_DMG_SLEEP},
    {HINDRANCE::WINCE, Prefab::NONE, ComSound::SND_BTL_COM_DMG_STUN},
    {HINDRANCE::CHARM, Prefab::ANOMALY_STATE_CHARM, ComSound::SND_BTL_COM_DMG_CHARM},
};

constexpr std::pair<EnumAttribute, SkillEffect> AttributeEffects[] = {
    {EnumAttribute::FIRE, SkillEffect::DAMAGE_FIRE},       {EnumAttribute::WATER, SkillEffect::DAMAGE_WATER},
    {EnumAttribute::THUNDER, SkillEffect::DAMAGE_THUNDER}, {EnumAttribute::ICE, SkillEffect::DAMAGE_ICE},
    {EnumAttribute::DRAGON, SkillEffect::DAMAGE_DRAGON},
};

// Kinds that don't sound as the others of their type.
using EffectKind = EnumBattleEffectActiveSkillEffect;
constexpr std::pair<EffectKind, int> OwnSounds[] = {
    {EffectKind::CAN_NOT_USE_SKILL_RANGE_GRANT, ComSound::SND_BTL_COM_EF_SEAL},
    {EffectKind::CAN_NOT_USE_SKILL_TYPE_GRANT, ComSound::SND_BTL_COM_EF_SEAL},
    {EffectKind::REMOVE_ALL_BUF_DEBUF, ComSound::SND_BTL_COM_EF_BUFDEBUF_RELEASE},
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
  if (hit.skillTypeMain == BUFF) return {Prefab::HIT_EFFECT_BUFF, {ComSound::SND_BTL_COM_EF_BUF}};
  if (hit.skillTypeMain == DEBUFF) return {Prefab::HIT_EFFECT_DEBUFF, {ComSound::SND_BTL_COM_EF_DEBUF}};
  bool isBlow = hit.skillTypeMain == DAMAGE;
  if (!isBlow && hit.skillTypeMain != HEAL) return {};
  if (isBlow && (hit.isCritical() || hit.isWeak())) {
    HitLook look{byRange(Prefab::HIT_EFFECT_CRITICAL_SHORT, Prefab::HIT_EFFECT_CRITICAL_LONG), {}};
    if (hit.isCritical()) look.sounds.Add(ComSound::SND_BTL_COM_HIT_CRITICAL);
    if (hit.isWeak()) look.sounds.Add(ComSound::SND_BTL_COM_HIT_WEAKPOINT);
    if (hit.isResist()) look.sounds.Add(ComSound::SND_BTL_COM_HIT_RESIST);
    return look;
  }
  if (isBlow && hit.isSlip()) return {Prefab::HIT_EFFECT_SLIP, {ComSound::SND_BTL_COM_HIT_NORMAL}};
  if (hit.isGuard()) return {Prefab::HIT_EFFECT_BLOCKED, {ComSound::SND_BTL_COM_HIT_SHED}};
  if (!hit.isHit() || hit.isAvoid()) return {Prefab::NONE, {ComSound::SND_BTL_COM_HIT_MISS}};
  if (!isBlow) return {Prefab::HIT_EFFECT_HP_HEAL, {ComSound::SND_BTL_COM_EF_HEAL}};
  return {byRange(Prefab::HIT_EFFECT_NORMAL_SHORT, Prefab::HIT_EFFECT_NORMAL_LONG),
          {hit.isResist() ? ComSound::SND_BTL_COM_HIT_RESIST : ComSound::SND_BTL_COM_HIT_NORMAL}};
}

// Null: the unit has no model to put effects on.
const EffectAnchors* PlacesOf(const BaseBattleUnit& unit) {
  return unit.Figure && unit.Figure->MonsterModelObj ? unit.Figure->MonsterModelObj->Get<EffectAnchors>() : nullptr;
}

void EndEffect(Ptr<GameObject>& effect) {
  if (effect) std::exchange(effect, nullptr)->Destroy();
}

}  // namespace

GameObject* BattleEffects::Place(const BaseBattleUnit& unit, PREFAB_TYPE type,
                                 const BattleEffectAnchor* setting) const {
  Ref<TemplateFile> file = Get<BattleTemplates>()->TemplateOf(type);
  if (!file || !setting) return nullptr;
  GameObject& monster = *unit.Figure->MonsterModelObj;
  GameObject* bone = monster.FindDeep(setting->anchor.BoneName().view());
  return EffectPlacing::PutOnBone(bone ? bone : &monster, Templates::Create(*file), setting->anchor,
                                  unit.IsPlayerOrFriend(), Get<ShotDirector>()->MainCam(),
                                  unit.Figure->RiderModelObj.get());
}

void BattleEffects::Spawn(const BaseBattleUnit& unit, PREFAB_TYPE type, const BattleEffectAnchor* setting) {
  _hitEffects.emplace_back(Place(unit, type, setting));
}

void BattleEffects::DestroyHitEffects() {
  std::ranges::for_each(_hitEffects, EndEffect);
  _hitEffects.clear();
}

void BattleEffects::After(float seconds, const BaseBattleUnit& unit, Action<> show) {
  if (seconds > 0)
    StartTask(Later(seconds, Guard(unit.Figure, show)));
  else
    show();
}

void BattleEffects::CreateHitEffect(const BaseBattleUnit& targetUnit, const ReceivedHit& hit) {
  const EffectAnchors* places = PlacesOf(targetUnit);
  if (!places) return;
  HitLook look = LookOfHit(hit);
  Spawn(targetUnit, look.prefab,
        places->GetHitEffectSetting(hit.skillTypeMain, hit.skillRange, hit.isCritical(), hit.isWeak()));
  for (int sound : look.sounds) BattleSounds::PlayUnitSound(targetUnit, sound);
  if (hit.isDamageSkillHit()) StartTask(CreateAttributeEffect(targetUnit.Figure, hit.skillAttr));
}

// A moment after the blow, at any speed.
Task BattleEffects::CreateAttributeEffect(Ptr<UnitFigure> figure, EnumAttribute attribute) {
  auto effect = std::ranges::find(AttributeEffects, attribute, [](const auto& line) { return line.first; });
  if (effect == std::end(AttributeEffects)) co_return;
  double due = World::Current().unscaledTime + AttributeFollowUpSeconds;
  while (World::Current().unscaledTime < due) co_await NextFrame();
  if (!figure || !figure->IsShown()) co_return;
  const auto& look = SkillTypeLooks[SlotOf(effect->second)];
  Spawn(*figure->Owner, look.prefab, PlacesOf(*figure->Owner)->GetAttrHitEffectSetting(attribute));
  BattleSounds::PlayUnitSound(*figure->Owner, look.sound);
}

void BattleEffects::On(const cue::BlockedHit& hit) {
  ++_blocksToCome;
  auto block = [this, unit = hit.unit] {
    --_blocksToCome;
    if (const EffectAnchors* places = PlacesOf(*unit))
      Spawn(*unit, Prefab::HIT_EFFECT_BLOCKED, places->GetEffectSetting(EffectAnchors::EFFECT_TYPE::BLOCKED));
    BattleSounds::PlayUnitSound(*unit, ComSound::SND_BTL_COM_HIT_SHED);
  };
  StartTask(Later(cue::DelayOfHit(hit.count), block));
}

void BattleEffects::CreateBattleSkillTypeEffect(const BaseBattleUnit& unit, SKILL_TYPE_EFFECT skillType, int soundNo) {
  const auto& look = SkillTypeLooks[SlotOf(skillType)];
  if (const EffectAnchors* places = PlacesOf(unit)) Spawn(unit, look.prefab, places->GetHitEffectSetting(skillType));
  BattleSounds::PlayUnitSound(unit, soundNo >= 1 ? soundNo : look.sound);
}

void BattleEffects::CreateBarrier(const BaseBattleUnit& unit) {
  if (const EffectAnchors* places = PlacesOf(unit))
    Spawn(unit, Prefab::ANOMALY_STATE_BARRIER, places->GetEffectSetting(EffectAnchors::EFFECT_TYPE::BARRIER));
  BattleSounds::PlayUnitSound(unit, ComSound::SND_BTL_COM_EF_BARRIER);
}

void BattleEffects::CreateHold(const BaseBattleUnit& unit, HINDRANCE reason) {
  auto look = std::ranges::find(HoldLooks, reason, &EffectLook<HINDRANCE>::kind);
  if (look == std::end(HoldLooks)) return;
  if (const EffectAnchors* places = PlacesOf(unit))
    Spawn(unit, look->prefab, places->GetEffectSetting(EffectAnchors::EFFECT_TYPE::CHARM));
  BattleSounds::PlayUnitSound(unit, look->sound);
}

// The effect is copied: the half of one that is being played lasts only for its step.
void BattleEffects::On(const cue::EffectBegun& begun) {
  After(begun.delay, *begun.unit, [this, unit = begun.unit, effect = *begun.effect] { CreateEffectOf(*unit, effect); });
}

void BattleEffects::CreateEffectOf(const BaseBattleUnit& unit, const BattleActiveSkillEffect& effect) {
  auto own = std::ranges::find(OwnSounds, effect.Kind, [](auto& line) { return line.first; });
  int sound = own == std::end(OwnSounds) ? -1 : own->second;
  switch (effect.Staging) {
    case EnumBattleEffectType::BUFF:
      CreateBattleSkillTypeEffect(unit, SkillEffect::BUFF, sound);
      break;
    case EnumBattleEffectType::DEBUFF:
      CreateBattleSkillTypeEffect(unit, SkillEffect::DEBUFF, sound);
      break;
    case EnumBattleEffectType::RELEASE:
      CreateBattleSkillTypeEffect(unit, SkillEffect::RELEASE, sound);
      break;
    case EnumBattleEffectType::BARRIER:
      CreateBarrier(unit);
      break;
    default:
      break;
  }
}

void BattleEffects::CreateAnomalyEffect(const BaseBattleUnit& unit, EnumBattleAnomaly anomaly,
                                        Ptr<GameObject>& holder) {
  EndEffect(holder);
  auto look = std::ranges::find(AnomalyLooks, anomaly, &EffectLook<EnumBattleAnomaly>::kind);
  if (look == std::end(AnomalyLooks)) {
    Log::Debug(
        "状態異常エフェクトを生成しようとしましたが、状態異常のプレハブの指定ができなかったので生成できません。");
    return;
  }
  const EffectAnchors* places = PlacesOf(unit);
  holder = places ? Place(unit, look->prefab, places->GetAnomalyEffectSetting(anomaly)) : nullptr;
  if (!holder) {
    Log::Warning("状態異常エフェクトの生成に失敗しました。");
    return;
  }
  if (auto* fade = unit.Figure->MonsterModelObj->Get<ModelFade>())
    fade->AddParticles(holder->GetInChildren<SpaceRenderer>(/*inactiveToo=*/true));
  BattleSounds::PlayUnitSound(unit, look->sound);
}

void BattleEffects::On(const cue::AnomalyBegun& begun) {
  CreateAnomalyEffect(*begun.unit, begun.anomaly, begun.unit->Figure->AnomalyStateEffectObj);
}

void BattleEffects::On(const cue::QuasiAnomalyBegun& begun) {
  const BaseBattleUnit& unit = *begun.unit;
  if (begun.status == UNIT_STATUS::ST_WINCE) CreateHold(unit, HINDRANCE::WINCE);
  if (begun.status == UNIT_STATUS::ST_CHARM) CreateHold(unit, HINDRANCE::CHARM);
  if (begun.status != UNIT_STATUS::ST_STUN) return;
  BattleSounds::PlayUnitSound(unit, ComSound::SND_BTL_COM_DMG_CHARGESTUN);
  CreateAnomalyEffect(unit, EnumBattleAnomaly::FLASH, unit.Figure->QuasiAnomalyStateEffectObj);
}

// A unit that is still being built may end its ailments before it has a figure.
void BattleEffects::On(const cue::AnomalyEffectEnded& ended) {
  if (ended.unit && ended.unit->Figure) EndEffect(ended.unit->Figure->AnomalyStateEffectObj);
}

void BattleEffects::On(const cue::QuasiAnomalyEffectEnded& ended) {
  if (ended.unit->Figure) EndEffect(ended.unit->Figure->QuasiAnomalyStateEffectObj);
}

void BattleEffects::RestoreEffects(const BaseBattleUnit& unit) {
  if (unit.AnomalyState.HasAnomaly()) On(cue::AnomalyBegun{&unit, unit.AnomalyState.CurrentAnomaly()});
  if (unit.UnitStatus.HasStatusBit(UNIT_STATUS::ST_STUN))
    CreateAnomalyEffect(unit, EnumBattleAnomaly::FLASH, unit.Figure->QuasiAnomalyStateEffectObj);
}

void BattleEffects::On(const cue::CannotAct& cannot) { CreateHold(*cannot.unit, cannot.reason); }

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
