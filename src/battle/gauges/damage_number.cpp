#include "battle/gauges/damage_number.h"

#include "basics/display_text.h"
#include "battle/hud/battle_icons.h"
#include "battle/hud/battle_sprites.h"
#include "battle/staging/battle_screen.h"
#include "combat/units/anomaly_state.h"
#include "engine/motion/animator.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/theme.h"

namespace velden {

VELDEN_COMPONENT(DamageNumber)
VELDEN_COMPONENT(DamageNumbers)

struct NumberStyle {
  const char* motion;  // a state of its animation
  std::uint32_t color;
  float scale = 1;
  bool isWord = false;
};

namespace {

constexpr float NumberHeight = 84, WordHeight = 60, MarksHeight = 48, AnomalyIconWidth = 72;

namespace styles {
constexpr NumberStyle Resisted{"Strike", 0xC4D2E8, 0.8f};
constexpr NumberStyle Plain{"Strike", 0xFFFFFF};
constexpr NumberStyle Weak{"Strike", 0xFFE14A, 1.2f};
constexpr NumberStyle Recovery{"Rise", 0x7DFF9C, 0.9f};
constexpr NumberStyle SpRecovery{.motion = "Rise", .color = 0x7FDBFF, .isWord = true};
constexpr NumberStyle SpLoss{.motion = "Sink", .color = 0xD6A8FF, .isWord = true};
constexpr NumberStyle Evaded{.motion = "Slip", .color = 0xB8ECFF, .scale = 1.2f, .isWord = true};
constexpr NumberStyle Blocked{.motion = "Strike", .color = 0xD8DEE8, .scale = 1.2f, .isWord = true};
constexpr NumberStyle Miss{.motion = "Slip", .color = 0xD8DEE8, .scale = 1.2f, .isWord = true};
constexpr NumberStyle RankRaised{.motion = "Rise", .color = 0xFFB85C, .isWord = true};
constexpr NumberStyle RankLowered{.motion = "Sink", .color = 0x8FB8FF, .isWord = true};
constexpr NumberStyle Anomaly{.motion = "Strike", .color = 0xF0C8FF, .isWord = true};
}  // namespace styles

}  // namespace

void DamageNumber::Show(const NumberStyle& style, const String& text) {
  for (GameObject* mark :
       {_weakTypeBlock.get(), _criticalMark.get(), &_specialAttackUpText->gameObject(), &_anomalyImage->gameObject()})
    mark->SetActive(false);
  _damageText->gameObject().SetActive(!style.isWord);
  _buffText->gameObject().SetActive(style.isWord);
  TextElement& shown = style.isWord ? *_buffText : *_damageText;
  shown.text = text;
  shown.transform().sizeDelta.x = shown.PreferredWidth();
  shown.color = theme::Hex(style.color);
  transform().scale = {style.scale, style.scale, 1};
  _motion = style.motion;
  _extent = Vector2{shown.PreferredWidth() + 16, style.isWord ? WordHeight : NumberHeight} * style.scale;
  _marksWidth = 0;
  ShowPlate(ATTRIBUTE_WEAK_TYPE::DEFAULT, shown.PreferredWidth());  // or an effect of the same color would hide it
}

void DamageNumber::ShowMark(GameObject& mark, float width) {
  mark.SetActive(true);
  float scale = transform().scale.x;
  if (_marksWidth == 0) _extent.y += MarksHeight * scale;
  _marksWidth += width;
  _extent.x = std::max(_extent.x, _marksWidth * scale);
}

void DamageNumber::ShowPlate(ATTRIBUTE_WEAK_TYPE weakType, float textWidth) {
  using enum BattleSprites::BATTLE_SPRITE;
  constexpr std::array ByWeakType{DAMAGE_PLATE_DEFAULT, DAMAGE_PLATE_WEAK, DAMAGE_PLATE_RESIST};
  _weakBackImage->SetSpriteName(BattleSprites::GetBattleAtlasSpriteName(ByWeakType.at(SlotOf(weakType))));
  _weakBackImage->transform().sizeDelta.x = textWidth + 150;
}

void DamageNumber::ShowDamage(int damage, ATTRIBUTE_WEAK_TYPE weakType, EnumAttribute attribute, float eventRate) {
  using enum BattleSprites::BATTLE_SPRITE;
  bool isWeak = weakType == ATTRIBUTE_WEAK_TYPE::WEAK, isResisted = weakType == ATTRIBUTE_WEAK_TYPE::RESIST;
  Show(isWeak ? styles::Weak : isResisted ? styles::Resisted : styles::Plain, ToText(damage));
  if (isWeak || isResisted) {
    ShowMark(*_weakTypeBlock, _weakTypeBlock->transform.sizeDelta.x);
    _weakTypeIcon->SetSpriteName(BattleSprites::GetBattleAtlasSpriteName(isWeak ? WEAK : RESIST));
    _weakAttributeIcon->gameObject().SetActive(attribute != EnumAttribute::NONE);
    if (attribute != EnumAttribute::NONE)
      _weakAttributeIcon->SetSpriteName(BattleIcons::GetCommonAtlasSpriteName(
          BattleIcons::COMMON_SPRITE_TYPE::ATTRIBUTE, static_cast<int>(attribute)));
  }
  if (eventRate > 1) {
    _specialAttackUpText->text = Format("{0}倍!", eventRate);
    ShowMark(_specialAttackUpText->gameObject(), _specialAttackUpText->PreferredWidth());
  }
}

void DamageNumber::SetUp(const ReceivedHit& hit) {
  if (hit.recover >= 1) {
    Show(styles::Recovery, ToText(hit.recover));
  } else if (hit.isAvoid()) {
    Show(styles::Evaded, "回避");
  } else if (hit.isGuard()) {
    Show(styles::Blocked, "無効");
  } else if (hit.isHit()) {
    ShowDamage(hit.damage, hit.weakType, hit.skillAttribute, hit.eventRate);
    ShowPlate(hit.weakType, _damageText->PreferredWidth());
  } else {
    Show(styles::Miss, "MISS");
  }
  if (hit.recover < 1 && hit.isCritical()) ShowMark(*_criticalMark, _criticalMark->transform.sizeDelta.x);
}

void DamageNumber::SetUp(const HpSpChange& change) {
  using enum HpSpChange::TYPE;
  if (change.Type == RECOVER_HP) Show(styles::Recovery, ToText(change.Value));
  if (change.Type == RECOVER_SP) Show(styles::SpRecovery, Format("SP+{0}", change.Value));
  if (change.Type == DAMAGE_SP) Show(styles::SpLoss, Format("SP-{0}", change.Value));
  if (change.Type == DAMAGE_HP) ShowDamage(change.Value, change.WeakType, change.Attribute, change.EventRate);
}

void DamageNumber::SetUp(const UnitWord& word) {
  using enum UnitWord::TYPE;
  if (word.Type != ANOMALY) {
    String parameter = DisplayText(static_cast<EnumParameterType>(word.Value));
    Show(word.Type == RANKUP ? styles::RankRaised : styles::RankLowered,
         parameter + (word.Type == RANKUP ? "アップ" : "ダウン"));
    return;
  }
  auto anomaly = static_cast<EnumBattleAnomaly>(word.Value);
  Show(styles::Anomaly, DisplayText(anomaly));
  _anomalyImage->gameObject().SetActive(true);
  _anomalyImage->SetSpriteName(BattleIcons::GetCommonAtlasSpriteName(
      BattleIcons::COMMON_SPRITE_TYPE::ANOMALY, static_cast<int>(BattleUnitAnomalyState::GetAnomalyType(anomaly))));
  _extent.x += AnomalyIconWidth;
}

void DamageNumber::Play() {
  gameObject().SetActive(true);
  gameObject().SetAsLastSibling();
  Get<Animator>()->Play(_motion);
}

bool DamageNumber::HasEnded() const { return Get<Animator>()->IsIn("End"); }

void DamageNumbers::Created() {
  constexpr int UsualCount = 8;
  for (int i = 0; i < UsualCount; ++i) _spare.push_back(Make());
}

DamageNumber* DamageNumbers::Make() {
  DamageNumber* made = _template.Create(&gameObject());
  made->gameObject().SetActive(false);
  return made;
}

DamageNumber& DamageNumbers::AddNumber(const BaseBattleUnit& unit, Entrance entrance) {
  if (_spare.empty()) _spare.push_back(Make());
  auto aside = [&](float least) {
    float drawn = _scatter.Range(-1.0f, 1.0f);
    return entrance.isAside ? (drawn + (drawn > 0 ? 1.0f : -1.0f)) * least : 0;
  };
  _numbers.push_back({_spare.back(), &unit, entrance.delay, {aside(MinAsideX), aside(MinAsideY)}});
  _spare.pop_back();
  return *_numbers.back().shown;
}

void DamageNumbers::Recycle(const Number& number) {
  number.shown->gameObject().SetActive(false);
  _spare.push_back(number.shown);
}

void DamageNumbers::DropAll() {
  for (const Number& number : _numbers) Recycle(number);
  _numbers.clear();
}

bool DamageNumbers::HaveAllEnded() const {
  return std::ranges::all_of(_numbers,
                             [](const Number& number) { return number.hasBegun && number.shown->HasEnded(); });
}

void DamageNumbers::DropEnded() {
  for (auto number = _numbers.begin(); number != _numbers.end();) {
    number->delay -= World::Current().deltaTime;
    bool hasEnded = number->hasBegun && number->shown->HasEnded();
    if (hasEnded) Recycle(*number);
    number = hasEnded ? _numbers.erase(number) : number + 1;
  }
}

void DamageNumbers::FollowUnits() {
  constexpr float LiftSpeed = 1400;  // units in a second
  Rect room = transform().LocalRect();
  auto goalOf = [](const Number& number) { return number.spot + Vector2{0, number.liftGoal}; };
  for (auto number = _numbers.rbegin(); number != _numbers.rend(); ++number) {
    if (number->delay > 0) continue;
    Vector2 extent = number->shown->Extent();
    if (auto spot = BattleScreen::SpotOf(*number->unit)) {
      // Over the upper half of the figure, clear of the gauge at its feet.
      Vector2 feet = Interface::FromScreen(transform(), spot->feet),
              center = Interface::FromScreen(transform(), spot->center);
      number->spot = Vector2{center.x, std::max(center.y, feet.y + NumberHeight) + MinAsideY} + number->offset;
    }
    float reach = std::max((room.width - extent.x) / 2, 0.0f);
    number->spot = {std::clamp(number->spot.x, -reach, reach),
                    std::clamp(number->spot.y, room.height * -0.2f, room.height * 0.28f)};

    for (auto newer = _numbers.rbegin(); newer != number;) {
      Vector2 own = goalOf(*number), other = goalOf(*newer), otherExtent = newer->shown->Extent();
      bool covers = newer->hasBegun && std::abs(own.x - other.x) < (extent.x + otherExtent.x) / 2 &&
                    own.y < other.y + otherExtent.y && other.y < own.y + extent.y;
      if (covers) number->liftGoal += other.y + otherExtent.y + 1 - own.y;
      newer = covers ? _numbers.rbegin() : newer + 1;
    }
    number->lift = number->hasBegun ? std::min(number->lift + LiftSpeed * World::Current().deltaTime, number->liftGoal)
                                    : number->liftGoal;
    number->shown->transform().anchoredPosition = number->spot + Vector2{0, number->lift};
    if (!std::exchange(number->hasBegun, true)) number->shown->Play();
  }
}

}  // namespace velden
