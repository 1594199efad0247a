// A unit's identity, parameters, ranks, HP and SP.
#include "combat/units/battle_unit.h"

#include "basics/id.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_pops.h"
#include "combat/skills/passive_rules.h"
#include "combat/skills/passive_skill.h"
#include "combat/texts/unit_names.h"
#include "combat/units/individual_status.h"
#include "master/quests/disaster_quests.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/quest/quest_manager.h"
#include "state/roster/roster_texts.h"

namespace velden {
namespace {

UnitConstants::DEFEAT_SCENE DefeatSceneOf(EnumBattleMonsterDownMotion motion) {
  using enum UnitConstants::DEFEAT_SCENE;
  if (motion == EnumBattleMonsterDownMotion::ESCAPE) return DRAGON_ESCAPES;
  return motion == EnumBattleMonsterDownMotion::SUBJUGATION ? DRAGON_DIES : DEAD;
}

}  // namespace

UnitConstants::UnitConstants() = default;
UnitConstants::~UnitConstants() = default;

bool UnitActionState::HasPendingResults() const {
  bool areListsEmpty = ReceivedHits.empty() && EffectResults.empty() && AnomalyDamages.empty() && FiredPassives.empty();
  return HasChanges() || !areListsEmpty || Explosion || FormChange || PendingStun > 0;
}

BaseBattleUnit::BaseBattleUnit(Battle* battle) : battle(battle) {
  ActionTable.Owner = this;
  AnomalyState.Owner = {this};
  SkillStatus.SetOwner(*this);
  constexpr int UsualSkillCount = 8;
  ActiveSkills.reserve(UsualSkillCount);
  TavrinSkills.reserve(UsualSkillCount);
  PassiveSkillList.reserve(UsualSkillCount);
}

BaseBattleUnit::~BaseBattleUnit() = default;

void BaseBattleUnit::LoadBase(const String& personId, const String& speciesId, const String& tavrinNickname) {
  LoadRider(personId);
  LoadTavrin(speciesId, tavrinNickname);
  SetUnitName();
  if (battle && battle->quest) DefeatScene = DefeatSceneOf(battle->quest->BattleMonsterDownMotionType);
}

void BaseBattleUnit::LoadRider(const String& personId) {
  if (!IsId(personId)) {
    RiderName = "";
    RiderResourceId = "";
    return;
  }
  auto person = MasterRiderCategory::Instance().Get(personId);
  auto resource = person ? MasterRiderResource::Instance().Get(person->MasterRiderResourceId) : nullptr;
  if (!resource) {
    Log::Error(Format("MasterRiderCategoryRecordの取得失敗 : {0}", personId));
    return;
  }
  RiderName = RosterTexts::GetRiderName(person->DisplayName, person->Epithet);
  RiderResourceId = resource->ResourceId;
  RiderRoleType = static_cast<EnumRoleType>(person->RoleType);
}

void BaseBattleUnit::LoadTavrin(const String& speciesId, const String& nickname) {
  if (!IsId(speciesId)) {
    TavrinName = "";
    TavrinResourceId = "";
    Log::Error("ユニットに不正な MasterTavrinCategoryRecord が設定されています。");
    return;
  }
  auto species = MasterTavrinCategory::Instance().Get(speciesId);
  if (!species) {
    Log::Error(Format("MasterTavrinCategoryRecordの取得失敗 : {0}", speciesId));
    return;
  }
  TavrinSpecies = species;
  TavrinResourceId = species->ResourceId;
  TavrinColor = static_cast<EnumMonsterColorAttribute>(species->MasterTavrinColorId);
  TavrinName = RosterTexts::GetTavrinName(species->DisplayName, species->Epithet, nickname);
  TavrinRoleType = static_cast<EnumRoleType>(species->RoleType);
}

void BaseBattleUnit::SetUnitName() {
  UnitName = IsMonsterOnly() ? TavrinName : RiderName + (IsLongName(*this) ? "&\n" : "&") + TavrinName;
}

String BaseBattleUnit::GetLogUnitName() const {
  const char* side = "";
  if (IsPlayer()) side = "味方";
  if (IsEnemy()) side = "敵";
  if (PartyType == PartySide::FRIEND) side = "フレンド";
  return Format("{0} : UnitNo {1} : UnitName {2}", side, UnitNo, UnitName);
}

void BaseBattleUnit::SetupBaseParams(int maxHp, int speed, int attack, int defense, int intelligence) {
  const int byType[] = {maxHp, BaseMaxSp, attack, defense, intelligence, speed};
  for (std::size_t i = 0; i < BaseParams.size(); ++i) BaseParams[i].SetupParam(byType[i]);
  Hp = MaxHp();
  Sp = 0;
  SpAboveMax = 0;
}

BattleUnitParam* BaseBattleUnit::GetBaseParam(BASE_PARAM_TYPE type) {
  return SlotOf(type) < BaseParams.size() ? &BaseParams[SlotOf(type)] : nullptr;
}

BattleUnitParam* BaseBattleUnit::FindParam(BaseParamName name) {
  BattleUnitParam* param = GetBaseParam(name.type);
  if (!param)
    Log::Warning(Format("AddBaseParam:不正なパラメータタイプが指定されました\nBASE_PARAM_TYPE:{0}", NameOf(name.type)));
  return param;
}

void BaseBattleUnit::AddBaseParam(BaseParamName name, int points) {
  if (auto* param = FindParam(name)) param->AddSkillParam(points);
}

void BaseBattleUnit::AddLastingParam(BaseParamName name, int points) {
  if (auto* param = FindParam(name)) param->AddLastingParam(points);
}

void BaseBattleUnit::AddAccessoryParam(BaseParamName name, int points) {
  if (auto* param = FindParam(name)) param->AddAccessoryParam(points);
}

void BaseBattleUnit::AddBaseParamRateAmount(BaseParamName name, int amount) {
  BATTLE_TRACE("ベースパラメータの強化倍率を加算反映\nパラメーター : {0} : {1}", NameOf(name.type), amount);
  if (auto* param = FindParam(name)) param->AddSkillRateAmount(amount);
}

void BaseBattleUnit::SubtractBaseParamRateAmount(BaseParamName name, int amount) {
  BATTLE_TRACE("ベースパラメータの強化倍率を減算反映\nパラメーター : {0} : {1}", NameOf(name.type), amount);
  if (auto* param = FindParam(name)) param->SubtractSkillRateAmount(amount);
  if (name.type == BASE_PARAM_TYPE::MAX_HP) Hp = std::min(Hp, MaxHp());
}

void BaseBattleUnit::ResetBaseParam() {
  for (BattleUnitParam& param : BaseParams) param.ResetParam();
  Hp = std::min(Hp, MaxHp());
}

int BaseBattleUnit::MaxHp() const {
  return RoundTowardZero(Param(BASE_PARAM_TYPE::MAX_HP).GetParamHP() * static_cast<double>(EventBonus.ParameterUpRate));
}

int BaseBattleUnit::Effective(int param, EnumParameterType rank) const {
  return RoundTowardZero((EventBonus.ParameterUpRate * static_cast<float>(param)) * RankRateOf(rank));
}

int BaseBattleUnit::SumOfParams() const {
  return RoundTowardZero(static_cast<double>(MaxHp()) + Attack() + Defense() + Speed() + Intelligence());
}

float BaseBattleUnit::RankRateOf(EnumParameterType type, EnumAttribute attribute) const {
  if (type == EnumParameterType::NONE || type == EnumParameterType::MAX) {
    Log::Warning(Format("EnumParameterTypeの指定が範囲外です : {0}", NameOf(type)));
    return 1;
  }
  int rank = GetParamRank(type);
  if (type == EnumParameterType::ATTACK && attribute != EnumAttribute::NONE) rank += GetAttributeAttackRank(attribute);
  return ParamRankRates::GetRankRate(type, rank);
}

float BaseBattleUnit::ResistanceRankRateOf(EnumAttribute type) const {
  if (type != EnumAttribute::NONE && type != EnumAttribute::MAX)
    return ResistanceRankRates::GetRankRate(type, GetResistanceRank(type));
  Log::Warning(Format("EnumAttributeの指定が範囲外です : {0}", NameOf(type)));
  return 1;
}

float BaseBattleUnit::HitChanceRate() const {
  return RankRateOf(EnumParameterType::HIT) + CombatRates.GetRate(COMBAT_RATE::HIT_CHANCE);
}

bool BaseBattleUnit::HasRankUp() const {
  return ParamRanks.HasRankUp() || ResistanceRanks.HasRankUp() || AttributeAttackRanks.HasRankUp();
}

void BaseBattleUnit::ResetRankUps() {
  ParamRanks.ResetRankUps();
  ResistanceRanks.ResetRankUps();
  AttributeAttackRanks.ResetRankUps();
}

void BaseBattleUnit::ResetRankDowns() {
  ParamRanks.ResetRankDowns();
  ResistanceRanks.ResetRankDowns();
}

int BaseBattleUnit::HpPercent() const { return RoundUp(HpRatio() * 100.0f); }

void BaseBattleUnit::TakeDamage(int damage) {
  Hp = std::max(RoundTowardZero(static_cast<double>(Hp) - damage), 0);
  if (Hp > 0 || !SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::GUTS)) return;
  ShowPassivePop(*this, PassiveKind::GUTS_GRANT);
  Hp = 1;
  for (const auto& skill : PassiveSkillList) {
    if (skill->UsesLeft == 0 || !skill->HasEffect(PassiveKind::GUTS_GRANT, /*onlyIfOn=*/false)) continue;
    PassiveSkillRules::SpendGutsOrCover(*skill, *this, /*updatesIcon=*/true);
    return;
  }
}

void BaseBattleUnit::Heal(int value) { Hp = std::min(RoundTowardZero(static_cast<double>(Hp) + value), MaxHp()); }

bool BaseBattleUnit::RecordAnomalyDamage() {
  if (IsDead() || HasVanished())
    AnomalyDamages.clear();
  else
    AnomalyState.RecordAnomalyDamage();
  return !AnomalyDamages.empty();
}

void BaseBattleUnit::AddSp(int points, bool mayExceedMax) {
  int before = Sp;
  Sp = RoundTowardZero(static_cast<double>(before) + points);
  BATTLE_TRACE("SP加算処理 : {0} : {1} : {2} -> {3}", GetLogUnitName(), points, before, Sp);
  CapSp(mayExceedMax);
}

void BaseBattleUnit::CapSp(bool mayExceedMax) {
  int max = MaxSp();
  if (Sp <= max) return;
  if (mayExceedMax)
    SpAboveMax = Sp - max;  // an earlier surplus is lost, not added to
  else
    BATTLE_TRACE("SPが最大SPを超えたので最大SPでまるめる : {0} : {1} / {2}", GetLogUnitName(), Sp, max);
  Sp = max;
}

void BaseBattleUnit::SpendSp(int points) {
  int before = HeldSp();
  int fromAboveMax = SpAboveMax > 0 ? std::min(SpAboveMax, points) : 0;
  SpAboveMax -= fromAboveMax;
  Sp = std::max(Sp - (points - fromAboveMax), 0);
  BATTLE_TRACE("SP減算処理 : {0} : {1} : {2} -> {3}", GetLogUnitName(), points, before, Sp);
}

int BaseBattleUnit::ScaledSp(int sp, float bonusRate) {
  float factor = bonusRate + 1.0f;
  if (factor < 0) {
    BATTLE_WARN("SP回復倍率が下限値に達しているため、倍率が0になりました。");
    factor = 0;
  }
  int corrected = RoundUp(factor * static_cast<float>(sp));
  BATTLE_TRACE("補正値をかけた加算SPを取得 : {0}", corrected);
  return corrected;
}

}  // namespace velden
