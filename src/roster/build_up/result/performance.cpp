#include "roster/build_up/result/performance.h"

#include "frame/screens/sub_screen.h"
#include "frame/sprites/render_atlas.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "models/timeline/phase_controller.h"
#include "roster/portraits.h"
#include "roster/views/total_power_modal.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(BuildupBreedActionController)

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

Task BuildupBreedActionController::Perform(BuildupBreedType type, BuildupTarget target, Action<> onRevealed) {
  SubScreen<BuildupBreedActionController> performance(PREFAB);
  performance->_buildupBreedType = type;
  performance->_onRevealed = onRevealed;
  co_await performance->StartTask(performance->Play(target)).AnyEnd();
}

BuildupBreedActionController::Show BuildupBreedActionController::ShowOf(const BuildupTarget& target) const {
  constexpr auto None = BuildupLevelUpType::NONE;
  switch (_buildupBreedType) {
    case BuildupBreedType::LIMIT_BREAK:
      return {.spriteAnim = &_limitBreakSpriteAnim, .effect = &_limitBreakEffect};
    case BuildupBreedType::TRUE_LIMIT_BREAK:
      return {.spriteAnim = &_trueLimitBreakSpriteAnim, .effect = &_limitBreakEffect};
    case BuildupBreedType::PROFICIENCY_LIMIT_BREAK:
      return {.spriteAnim = &_proficiencyLimitBreakSpriteAnim, .effect = &_limitBreakEffect};
    case BuildupBreedType::POTENTIAL:
      return {&_potentialLevelupSpriteAnim, None, _potentialLevelupTextAnim.get(), &_potentialLevelupTextEffect};
    case BuildupBreedType::TRUST:
      return {&_trustupSpriteAnim, None, _trustupTextAnim.get(), &_trustupTextEffect};
    case BuildupBreedType::LEVELUP:
      break;
  }
  auto levelUp = [this](const SpriteAnim& spriteAnim, BuildupLevelUpType levelUpType) {
    return Show{&spriteAnim, levelUpType, _levelupTextAnim.get(), &_levelupTextEffect};
  };
  if (!target.riderId.IsNullOrEmpty()) return levelUp(_levelupRiderSpriteAnim, None);
  switch (LevelUpEffectOf(target.tavrinId)) {
    case EnumTavrinLevelUpEffectType::NORMAL:
      return levelUp(_levelupTavrinSpriteAnim, BuildupLevelUpType::NORMAL);
    case EnumTavrinLevelUpEffectType::SHAKE:
      return levelUp(_levelupVersatileTavrinSpriteAnim, BuildupLevelUpType::SHAKE);
    default:
      return {};
  }
}

Task BuildupBreedActionController::Play(BuildupTarget target) {
  Show show = ShowOf(target);
  String portraitPath = PortraitOf(target);
  if (!show.spriteAnim || portraitPath.IsNullOrEmpty()) co_return _onRevealed();

  bool hasRisen = target.levelAfter > target.levelBefore;
  _levelGains->gameObject().SetActive(hasRisen);
  if (hasRisen) _levelGains->Show(_buildupBreedType, target);
  auto portrait = co_await ResourceLoading::LoadSprite(portraitPath);
  _portrait->SetSprite(portrait);
  co_await PlaySpriteAnim(show);

  _staging->BeginUnskippable();
  _result->SetActive(true);
  co_await _staging->Wait(TEXT_ANIM_WAIT_TIME);
  co_await PlayResult(show, target.power);
  co_await _staging->Wait(TEXT_ANIM_END_WAIT_TIME);
  if (hasRisen) {
    _staging->Begin();
    co_await _staging->Wait(TIME_TO_READ);
  }
  co_await _staging->Play(_bg->Get<Animator>(), "Out");
}

Task BuildupBreedActionController::PlaySpriteAnim(Show show) {
  Ptr<UIBuildupSpriteBaseController> spriteAnim = show.spriteAnim->Create(_spriteAnimParent.get());
  spriteAnim->Play(_portrait->sprite, show.levelUpType);
  _staging->Begin();
  while (!spriteAnim->IsOver() && !_staging->IsSkipped()) co_await NextFrame();
  spriteAnim->Close();
}

Task BuildupBreedActionController::PlayResult(Show show, std::optional<TotalCombatPowers> power) {
  try {
    _onRevealed();
  } catch (...) {
    LogCaught("build-up action");  // the show must end all the same: it covers the screen
  }
  CreateEffect(show);
  if (!show.textAnim) co_return;

  Ptr<TotalPowerModalController> ribbon;
  if (power)
    ribbon = TotalPowerModalController::Open(_totalPowerParent.get(), power->before, power->after, power->highest);
  show.textAnim->gameObject().SetActive(true);
  co_await _staging->Play(show.textAnim, "In");
  while (ribbon && ribbon->IsPlaying()) co_await NextFrame();
}

void BuildupBreedActionController::CreateEffect(const Show& show) const { show.effect->Create(_effectParent.get()); }

}  // namespace velden
