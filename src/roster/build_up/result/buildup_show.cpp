#include "roster/build_up/result/buildup_show.h"

#include "frame/screens/sub_screen.h"
#include "frame/sprites/render_atlas.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "models/timeline/phase_controller.h"
#include "roster/portraits.h"
#include "roster/views/total_power_modal.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(BuildupShow)

namespace {

String PortraitOf(const BuildupTarget& target) {
  if (!target.riderId.IsNullOrEmpty()) return Portraits::OfRider(target.riderId);
  if (!target.tavrinId.IsNullOrEmpty()) return Portraits::OfTavrin(target.tavrinId);
  return target.tavrinCategoryId.IsNullOrEmpty() ? "" : Portraits::OfTavrinCategory(target.tavrinCategoryId);
}

EnumTavrinLevelUpEffectType LevelUpEffectOf(const String& tavrinId) {
  auto tavrin = RowOf<MasterTavrin>(tavrinId);
  auto category = tavrin ? RowOf<MasterTavrinCategory>(tavrin->MasterTavrinCategoryId) : nullptr;
  auto display = category ? RowOf<MasterTavrinUiDisplayType>(category->UiDisplayType) : nullptr;
  return static_cast<EnumTavrinLevelUpEffectType>(display ? display->LevelUpEffectType : 0);
}

}  // namespace

Task BuildupShow::Perform(BuildupType type, BuildupTarget target, Action<> onRevealed) {
  SubScreen<BuildupShow> performance(PREFAB);
  performance->_type = type;
  performance->_onRevealed = onRevealed;
  co_await performance->StartTask(performance->Play(target)).AnyEnd();
}

BuildupShow::Parts BuildupShow::PartsFor(const BuildupTarget& target) const {
  constexpr auto None = LevelUpMotion::NONE;
  switch (_type) {
    case BuildupType::LIMIT_BREAK:
      return {.spriteAnim = &_limitBreakSpriteAnim, .effect = &_limitBreakEffect};
    case BuildupType::TRUE_LIMIT_BREAK:
      return {.spriteAnim = &_trueLimitBreakSpriteAnim, .effect = &_limitBreakEffect};
    case BuildupType::PROFICIENCY_LIMIT_BREAK:
      return {.spriteAnim = &_proficiencyLimitBreakSpriteAnim, .effect = &_limitBreakEffect};
    case BuildupType::POTENTIAL:
      return {&_potentialLevelupSpriteAnim, None, _potentialLevelupTextAnim.get(), &_potentialLevelupTextEffect};
    case BuildupType::TRUST:
      return {&_trustupSpriteAnim, None, _trustupTextAnim.get(), &_trustupTextEffect};
    case BuildupType::LEVELUP:
      break;
  }
  auto levelUp = [this](const SpriteAnim& spriteAnim, LevelUpMotion motion) {
    return Parts{&spriteAnim, motion, _levelupTextAnim.get(), &_levelupTextEffect};
  };
  if (!target.riderId.IsNullOrEmpty()) return levelUp(_levelupRiderSpriteAnim, None);
  switch (LevelUpEffectOf(target.tavrinId)) {
    case EnumTavrinLevelUpEffectType::NORMAL:
      return levelUp(_levelupTavrinSpriteAnim, LevelUpMotion::NORMAL);
    case EnumTavrinLevelUpEffectType::SHAKE:
      return levelUp(_levelupVersatileTavrinSpriteAnim, LevelUpMotion::SHAKE);
    default:
      return {};
  }
}

Task BuildupShow::Play(BuildupTarget target) {
  Parts parts = PartsFor(target);
  String portraitPath = PortraitOf(target);
  if (!parts.spriteAnim || portraitPath.IsNullOrEmpty()) co_return _onRevealed();

  bool hasRisen = target.levelAfter > target.levelBefore;
  _levelGains->gameObject().SetActive(hasRisen);
  if (hasRisen) _levelGains->Show(_type, target);
  auto portrait = co_await ResourceLoading::LoadSprite(portraitPath);
  _portrait->SetSprite(portrait);
  co_await PlaySpriteAnim(parts);

  _staging->BeginUnskippable();
  _result->SetActive(true);
  co_await _staging->Wait(TEXT_ANIM_WAIT_TIME);
  co_await PlayResult(parts, target.power);
  if (hasRisen) _staging->Begin();
  co_await _staging->Wait(hasRisen ? TimeToRead : TEXT_ANIM_END_WAIT_TIME);
  co_await _staging->Play(_bg->Get<Animator>(), "Out");
}

Task BuildupShow::PlaySpriteAnim(Parts parts) {
  Ptr<GrowingFigure> spriteAnim = parts.spriteAnim->Create(_spriteAnimParent.get());
  spriteAnim->Play(_portrait->sprite, parts.motion);
  _staging->Begin();
  while (!spriteAnim->IsOver() && !_staging->IsSkipped()) co_await NextFrame();
  spriteAnim->Close();
}

Task BuildupShow::PlayResult(Parts parts, std::optional<TotalCombatPowers> power) {
  try {
    _onRevealed();
  } catch (...) {
    LogCaught("build-up action");  // the show must end all the same: it covers the screen
  }
  CreateEffect(parts);
  if (!parts.textAnim) co_return;

  Ptr<TotalPowerModalController> ribbon;
  if (power)
    ribbon = TotalPowerModalController::Open(_totalPowerParent.get(), power->before, power->after, power->highest);
  parts.textAnim->gameObject().SetActive(true);
  co_await _staging->Play(parts.textAnim, "In");
  while (ribbon && ribbon->IsPlaying()) co_await NextFrame();
}

void BuildupShow::CreateEffect(const Parts& parts) const { parts.effect->Create(_effectParent.get()); }

}  // namespace velden
