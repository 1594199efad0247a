#include "roster/build_up/result/buildup_show.h"

#include "frame/screens/sub_screen.h"
#include "frame/sprites/render_atlas.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "models/timeline/timeline_phase.h"
#include "roster/portraits.h"
#include "roster/views/total_power_ribbon.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(BuildupShow, "BuildupBreedActionController")

namespace {

String PortraitOf(const BuildupOutcome& outcome) {
  if (!outcome.riderId.IsNullOrEmpty()) return Portraits::OfRider(outcome.riderId);
  if (!outcome.tavrinId.IsNullOrEmpty()) return Portraits::OfTavrin(outcome.tavrinId);
  return outcome.speciesId.IsNullOrEmpty() ? "" : Portraits::OfTavrinCategory(outcome.speciesId);
}

EnumTavrinLevelUpEffectType LevelUpEffectOf(const String& tavrinId) {
  auto tavrin = RowOf<MasterTavrin>(tavrinId);
  auto species = tavrin ? RowOf<MasterTavrinCategory>(tavrin->MasterTavrinCategoryId) : nullptr;
  auto display = species ? RowOf<MasterTavrinUiDisplayType>(species->UiDisplayType) : nullptr;
  return static_cast<EnumTavrinLevelUpEffectType>(display ? display->LevelUpEffectType : 0);
}

}  // namespace

Task BuildupShow::Perform(BuildupType type, BuildupOutcome outcome, Action<> onRevealed) {
  SubScreen<BuildupShow> show(PREFAB);
  show->_type = type;
  show->_onRevealed = onRevealed;
  co_await show->StartTask(show->Play(outcome)).AnyEnd();
}

BuildupShow::Parts BuildupShow::PartsFor(const BuildupOutcome& outcome) const {
  constexpr auto NoMotion = LevelUpMotion::NONE;
  switch (_type) {
    case BuildupType::LIMIT_BREAK:
      return {.figure = &_limitBreakTemplate, .effect = &_limitBreakEffect};
    case BuildupType::TRUE_LIMIT_BREAK:
      return {.figure = &_trueLimitBreakTemplate, .effect = &_limitBreakEffect};
    case BuildupType::PROFICIENCY_LIMIT_BREAK:
      return {.figure = &_proficiencyLimitBreakTemplate, .effect = &_limitBreakEffect};
    case BuildupType::POTENTIAL:
      return {&_potentialLevelUpTemplate, NoMotion, _potentialLevelUpTextAnimator.get(), &_potentialLevelUpTextEffect};
    case BuildupType::TRUST:
      return {&_trustUpTemplate, NoMotion, _trustUpTextAnimator.get(), &_trustupTextEffect};
    case BuildupType::LEVELUP:
      break;
  }
  auto levelUp = [this](const FigureTemplate& figure, LevelUpMotion motion) {
    return Parts{&figure, motion, _levelUpTextAnimator.get(), &_levelUpTextEffect};
  };
  if (!outcome.riderId.IsNullOrEmpty()) return levelUp(_levelUpRiderTemplate, NoMotion);
  switch (LevelUpEffectOf(outcome.tavrinId)) {
    case EnumTavrinLevelUpEffectType::NORMAL:
      return levelUp(_levelUpTavrinTemplate, LevelUpMotion::NORMAL);
    case EnumTavrinLevelUpEffectType::SHAKE:
      return levelUp(_levelUpVersatileTavrinTemplate, LevelUpMotion::SHAKE);
    default:
      return {};
  }
}

Task BuildupShow::Play(BuildupOutcome outcome) {
  Parts parts = PartsFor(outcome);
  String portraitPath = PortraitOf(outcome);
  if (!parts.figure || portraitPath.IsNullOrEmpty()) co_return _onRevealed();

  bool hasRisen = outcome.levelAfter > outcome.levelBefore;
  _levelGains->gameObject().SetActive(hasRisen);
  if (hasRisen) _levelGains->Show(_type, outcome);
  auto portrait = co_await ResourceLoading::LoadSprite(portraitPath);
  _portrait->SetSprite(portrait);
  co_await PlayFigure(parts);

  _staging->BeginUnskippable();
  _result->SetActive(true);
  co_await _staging->Wait(_secondsBeforeText);
  co_await PlayResult(parts, outcome.power);
  if (hasRisen) _staging->Begin();
  co_await _staging->Wait(hasRisen ? SecondsToRead : _secondsForText);
  co_await _staging->Play(_background->Get<Animator>(), "Out");
}

Task BuildupShow::PlayFigure(Parts parts) {
  Ptr<GrowingFigure> figure = parts.figure->Create(_spriteAnimParent.get());
  figure->Play(_portrait->sprite, parts.motion);
  _staging->Begin();
  while (!figure->IsOver() && !_staging->IsSkipped()) co_await NextFrame();
  figure->Close();
}

Task BuildupShow::PlayResult(Parts parts, std::optional<TotalCombatPowers> power) {
  try {
    _onRevealed();
  } catch (...) {
    LogCaught("build-up action");  // the show must end in any case, as it covers the screen
  }
  CreateEffect(parts);
  if (!parts.textAnim) co_return;

  Ptr<TotalPowerRibbon> ribbon;
  if (power) ribbon = TotalPowerRibbon::Open(_totalPowerParent.get(), power->before, power->after, power->highest);
  parts.textAnim->gameObject().SetActive(true);
  co_await _staging->Play(parts.textAnim, "In");
  while (ribbon && ribbon->IsPlaying()) co_await NextFrame();
}

void BuildupShow::CreateEffect(const Parts& parts) const { parts.effect->Create(_effectParent.get()); }

}  // namespace velden
