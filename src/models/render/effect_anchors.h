// Where each kind of battle effect is placed on a monster.
#pragma once
#include <array>

#include "models/render/effect_anchor.h"
#include "models/render/skill_type_effect.h"

namespace velden {

struct AssetSource;
enum class EnumAttribute : std::int32_t;
enum class EnumBattleAnomaly : std::int32_t;
enum class EnumBattleSkillRange : std::int32_t;
enum class EnumBattleSkillType : std::int32_t;

VELDEN_ENUM(AnchoredEffect, HIT_LONG, CRITICAL_LONG, HIT_OVER_TIME, BLOCKED, HIT_SHORT, CRITICAL_SHORT, FIRE, WATER,
            THUNDER, ICE, DRAGON, SLEEP, BURN, PARALYSIS, COLD, SOAK, POISON, FLASH, PROVOKE, EXPLOSION_COMMON, BLAST,
            LACERATION, CHARM, BLASTING, BARRIER, BUFF, DEBUFF, HEAL, MAX)

struct BattleEffectAnchor {
  EffectAnchor anchor;
};

// An asset, mo_ID_EffSetting.effects.json. A kind that it doesn't name takes "default":
//   {"default": {"id": "0", "isRelationType": true}, "SLEEP": {"id": "4", "offset": [0, 0.5, 0]}}
struct EffectAnchorsAsset {
  static constexpr auto Count = static_cast<std::size_t>(AnchoredEffect::MAX);
  String name;
  std::array<BattleEffectAnchor, Count> byEffect;

  // The riders' own offsets stay shared with the base.
  static Ref<EffectAnchorsAsset> Copy(const EffectAnchorsAsset& base);
  static EffectAnchorsAsset& Set(EffectAnchorsAsset& target, const EffectAnchorsAsset& base);
};
void ReadAsset(const AssetSource& from, Ref<EffectAnchorsAsset>& to);

class EffectAnchors : public Component {
 public:
  static const std::array<const char*, EffectAnchorsAsset::Count> effectName;
  Ref<EffectAnchorsAsset> anchors;  // without one, every effect lies at the hips

  // Null if that outcome has no effect.
  const BattleEffectAnchor* GetAnchor(AnchoredEffect type) const;
  const BattleEffectAnchor* GetHitAnchor(EnumBattleSkillType skillType, EnumBattleSkillRange range, bool isCritical,
                                         bool isWeak) const;
  const BattleEffectAnchor* GetHitAnchor(SkillEffectKind shown) const;
  const BattleEffectAnchor* GetAttributeHitAnchor(EnumAttribute attribute) const;
  const BattleEffectAnchor* GetAnomalyAnchor(EnumBattleAnomaly anomaly) const;

 private:
  BattleEffectAnchor _anchorAtHips;
};

}  // namespace velden
