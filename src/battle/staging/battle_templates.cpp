#include "battle/staging/battle_templates.h"

#include "combat/core/kinds.h"
#include "engine/objects/log.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"

namespace velden {

void BattleTemplates::Init() {
  using enum PREFAB_TYPE;
  static constexpr std::pair<PREFAB_TYPE, const char*> Paths[] = {
      {HIT_EFFECT_NORMAL_LONG, "Effect/ef_bl/bl000/ef_bl000_000"},
      {HIT_EFFECT_CRITICAL_LONG, "Effect/ef_bl/bl000/ef_bl000_001"},
      {HIT_EFFECT_NORMAL_SHORT, "Effect/ef_bl/bl000/ef_bl000_005"},
      {HIT_EFFECT_CRITICAL_SHORT, "Effect/ef_bl/bl000/ef_bl000_006"},
      {HIT_EFFECT_SLIP, "Effect/ef_bl/bl000/ef_bl000_002"},
      {HIT_EFFECT_BLOCKED, "Effect/ef_bl/bl000/ef_bl000_003"},
      {HIT_EFFECT_HP_HEAL, "Effect/ef_bl/bl001/ef_bl001_030"},
      {HIT_EFFECT_SP_HEAL, "Effect/ef_bl/bl001/ef_bl001_032"},
      {HIT_EFFECT_ANOMALY_REMOVE, "Effect/ef_bl/bl001/ef_bl001_033"},
      {HIT_EFFECT_BUFF, "Effect/ef_bl/bl001/ef_bl001_020"},
      {HIT_EFFECT_DEBUFF, "Effect/ef_bl/bl001/ef_bl001_021"},
      {HIT_EFFECT_FIRE, "Effect/ef_bl/bl000/ef_bl000_010"},
      {HIT_EFFECT_WATER, "Effect/ef_bl/bl000/ef_bl000_014"},
      {HIT_EFFECT_ICE, "Effect/ef_bl/bl000/ef_bl000_013"},
      {HIT_EFFECT_THUNDER, "Effect/ef_bl/bl000/ef_bl000_011"},
      {HIT_EFFECT_DRAGON, "Effect/ef_bl/bl000/ef_bl000_012"},
      {ANOMALY_STATE_BURN, "Effect/ef_bl/bl001/ef_bl001_001"},
      {ANOMALY_STATE_POISON, "Effect/ef_bl/bl001/ef_bl001_005"},
      {ANOMALY_STATE_PARALYSIS, "Effect/ef_bl/bl001/ef_bl001_002"},
      {ANOMALY_STATE_SLEEP, "Effect/ef_bl/bl001/ef_bl001_000"},
      {ANOMALY_STATE_SOAKED, "Effect/ef_bl/bl001/ef_bl001_004"},
      {ANOMALY_STATE_FREEZE, "Effect/ef_bl/bl001/ef_bl001_003"},
      {ANOMALY_STATE_ANGER, "Effect/ef_bl/bl001/ef_bl001_006"},
      {ANOMALY_STATE_FLASH, "Effect/ef_bl/bl001/ef_bl001_007"},
      {ANOMALY_STATE_PROVOCATION, "Effect/ef_bl/bl001/ef_bl001_009"},
      {ANOMALY_STATE_DIZZY, "Effect/ef_bl/bl001/ef_bl001_008"},
      {ANOMALY_STATE_BLASTING, "Effect/ef_bl/bl001/ef_bl001_015"},
      {ANOMALY_STATE_BLAST, "Effect/ef_bl/bl001/ef_bl001_012"},
      {ANOMALY_STATE_LACERATION, "Effect/ef_bl/bl001/ef_bl001_013"},
      {ANOMALY_STATE_CHARM, "Effect/ef_bl/bl001/ef_bl001_014"},
      {ANOMALY_STATE_BARRIER, "Effect/ef_bl/bl001/ef_bl001_016"},
      {MEMORY_STONE_START, "Effect/ef_bl/bl001/ef_bl001_050"},
      {MEMORY_STONE_FIELD, "Effect/ef_bl/bl001/ef_bl001_040"},
      {MEMORY_STONE_START_TIMELINE, "Effect/ef_timeline/ef_MemoryStoneStart"},
      {MEMORY_STONE_FIELD_TIMELINE, "Effect/ef_timeline/ef_MemoryStoneField"},
      {UI_BATTLE, "UI/Battle/Prefab/Battle"},
      {UI_DAMAGE_NUMBER, "UI/Battle/Prefab/DamageNumber"},
      {UI_POP_PASSIVE_PLAYER, "UI/Battle/Prefab/PassiveLabel"},
      {UI_POP_PASSIVE_ENEMY, "UI/Battle/Prefab/PassiveLabel"},
      {UI_POP_PASSIVE_FRIEND, "UI/Battle/Prefab/PassiveLabel"},
      {UI_STATUS_DETAIL, "UI/Battle/Prefab/StatusRow"},
      {UI_PASSIVE_SKILL_DETAIL_PLAYER, "UI/Battle/Prefab/PassiveRow"},
      {UI_PASSIVE_SKILL_DETAIL_ENEMY, "UI/Battle/Prefab/EnemyPassiveRow"},
      {UI_STAMINA_RECOVER_MODAL, "UI/Stamina/Prefab/StaminaItemListModal"},
      {UI_STAMINA_CANT_RECOVER_MODAL, "UI/Common/Prefab/RecoveryCantModal"},
      {UI_SCREEN_PAUSE, "UI/Battle/Prefab/ScreenPause"},
  };
  String failures = "";
  for (auto [type, path] : Paths) {
    auto& file = _templates[SlotOf(type)];
    file = ResourceLoading::LoadNow<TemplateFile>(path, LifeSpan::IN_BATTLES);
    if (!file) failures = failures + Format("読み込み失敗 : {0}\n", path);
  }
  if (!failures.IsNullOrEmpty()) Log::Error("リソースが読み込めていません。パスを確認してください。" + failures);
}

Ref<TemplateFile> BattleTemplates::TemplateOf(PREFAB_TYPE type) const {
  if (type < PREFAB_TYPE::MAX) return _templates[SlotOf(type)];
  Log::Debug(Format("BattleTemplates に 範囲外アクセス\nLength : {0}\nIndex : {1}", static_cast<int>(PREFAB_TYPE::MAX),
                    static_cast<int>(type)));
  return nullptr;
}

}  // namespace velden
