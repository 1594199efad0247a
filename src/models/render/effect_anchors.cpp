#include "models/render/effect_anchors.h"

#include "engine/assets/asset.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "master/enums/characters.h"
#include "master/enums/skills.h"

namespace velden {

VELDEN_COMPONENT(EffectAnchors)

namespace {
constexpr auto NoEffectText = "エフェクトが設定されていない効果です";

constexpr std::pair<EnumBattleAnomaly, AnchoredEffect> AnomalySlots[] = {
    {EnumBattleAnomaly::POISON, AnchoredEffect::POISON},         {EnumBattleAnomaly::BURN, AnchoredEffect::BURN},
    {EnumBattleAnomaly::LACERATION, AnchoredEffect::LACERATION}, {EnumBattleAnomaly::BLAST, AnchoredEffect::BLASTING},
    {EnumBattleAnomaly::PARALYSIS, AnchoredEffect::PARALYSIS},   {EnumBattleAnomaly::SLEEP, AnchoredEffect::SLEEP},
    {EnumBattleAnomaly::FLASH, AnchoredEffect::FLASH},           {EnumBattleAnomaly::FROSTBITE, AnchoredEffect::COLD},
    {EnumBattleAnomaly::SOAKING, AnchoredEffect::SOAK},
};
}  // namespace

const std::array<const char*, EffectAnchorsAsset::Count> EffectAnchors::effectName{"ヒットエフェクト(遠距離)",
                                                                                   "クリティカルエフェクト(遠距離)",
                                                                                   "スリップダメージヒットエフェクト",
                                                                                   "無敵状態時のヒットエフェクト",
                                                                                   "ヒットエフェクト(近距離)",
                                                                                   "クリティカルエフェクト(近距離)",
                                                                                   "火属性エフェクト",
                                                                                   "水属性エフェクト",
                                                                                   "雷属性エフェクト",
                                                                                   "氷属性エフェクト",
                                                                                   "龍属性エフェクト",
                                                                                   "ねむり",
                                                                                   "やけど",
                                                                                   "まひ",
                                                                                   "ヒエヒエ",
                                                                                   "ずぶぬれ",
                                                                                   "どく",
                                                                                   "せんこう",
                                                                                   "ちょうはつ",
                                                                                   "爆発(汎用)",
                                                                                   "爆破やられ",
                                                                                   "裂傷やられ",
                                                                                   "魅了",
                                                                                   "爆破やられ中",
                                                                                   "バリア",
                                                                                   "バフ",
                                                                                   "デバフ",
                                                                                   "回復"};

Ref<EffectAnchorsAsset> EffectAnchorsAsset::Copy(const EffectAnchorsAsset& base) {
  return New<EffectAnchorsAsset>(base);
}

EffectAnchorsAsset& EffectAnchorsAsset::Set(EffectAnchorsAsset& target, const EffectAnchorsAsset& base) {
  target.byEffect = base.byEffect;
  return target;
}

void ReadAsset(const AssetSource& from, Ref<EffectAnchorsAsset>& to) {
  if (from.kind != "effects") return;
  Ref<const Json> json = ParseJson(from.bytes);
  SettingReader reader(*json);
  EffectAnchor common;
  reader.Read("default", common);
  auto asset = New<EffectAnchorsAsset>(from.name);
  std::array<std::string, EffectAnchorsAsset::Count> keys;  // the reader remembers them
  for (std::size_t i = 0; i < keys.size(); ++i) {
    keys[i] = NameOf(static_cast<AnchoredEffect>(i)).str();
    asset->byEffect[i].anchor = common;
    reader.Read(keys[i].c_str(), asset->byEffect[i].anchor);
  }
  if (reader.Done()) to = asset;
}

const BattleEffectAnchor* EffectAnchors::GetAnchor(AnchoredEffect type) const {
  if (!anchors) return &_anchorAtHips;
  return &anchors->byEffect.at(static_cast<std::size_t>(type));
}

const BattleEffectAnchor* EffectAnchors::GetHitAnchor(EnumBattleSkillType skillType, EnumBattleSkillRange range,
                                                      bool isCritical, bool isWeak) const {
  bool isShort = range == EnumBattleSkillRange::SHORT;
  switch (skillType) {
    case EnumBattleSkillType::DAMAGE:
      if (isCritical || isWeak)
        return GetAnchor(isShort ? AnchoredEffect::CRITICAL_SHORT : AnchoredEffect::CRITICAL_LONG);
      return GetAnchor(isShort ? AnchoredEffect::HIT_SHORT : AnchoredEffect::HIT_LONG);
    case EnumBattleSkillType::BUFF:
      return GetAnchor(AnchoredEffect::BUFF);
    case EnumBattleSkillType::DEBUFF:
      return GetAnchor(AnchoredEffect::DEBUFF);
    case EnumBattleSkillType::HEAL:
      return GetAnchor(AnchoredEffect::HEAL);
    default:
      return nullptr;
  }
}

const BattleEffectAnchor* EffectAnchors::GetHitAnchor(SkillEffectKind shown) const {
  using enum SkillEffectKind;
  switch (shown) {
    case BUFF:
      return GetAnchor(AnchoredEffect::BUFF);
    case DEBUFF:
      return GetAnchor(AnchoredEffect::DEBUFF);
    case HEAL:
    case SP_HEAL:
    case SP_HEAL_TURN_START:
    case RELEASE:
      return GetAnchor(AnchoredEffect::HEAL);
    case DAMAGE:
    case DAMAGE_FIRE:
    case DAMAGE_WATER:
    case DAMAGE_ICE:
    case DAMAGE_THUNDER:
    case DAMAGE_DRAGON:
      return GetAnchor(AnchoredEffect::HIT_OVER_TIME);
    case BLAST:
      return GetAnchor(AnchoredEffect::BLAST);
  }
  Log::Debug("登録されていない種類です");
  return nullptr;
}

const BattleEffectAnchor* EffectAnchors::GetAttributeHitAnchor(EnumAttribute attribute) const {
  constexpr int SlotOffset = static_cast<int>(AnchoredEffect::FIRE) - static_cast<int>(EnumAttribute::FIRE);
  if (attribute >= EnumAttribute::FIRE && attribute <= EnumAttribute::DRAGON)
    return GetAnchor(static_cast<AnchoredEffect>(static_cast<int>(attribute) + SlotOffset));
  Log::Debug(NoEffectText);
  return nullptr;
}

const BattleEffectAnchor* EffectAnchors::GetAnomalyAnchor(EnumBattleAnomaly anomaly) const {
  for (auto [known, slot] : AnomalySlots)
    if (known == anomaly) return GetAnchor(slot);
  Log::Debug(NoEffectText);
  return nullptr;
}

}  // namespace velden
