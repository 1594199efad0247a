#include "roster/accessories/screens/buildup_action.h"

#include "api/box/accessories.h"
#include "api/shared/stats.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "roster/accessories/accessory_common.h"
#include "roster/build_up/result/level_gains.h"
#include "roster/build_up/result/performance.h"
#include "roster/views/total_power_modal.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(UIAccessorySpriteBaseController)
VELDEN_COMPONENT(BuildupAccessoryActionController)

void UIAccessorySpriteBaseController::SetMaterialSprite(std::span<const Ref<Sprite>> sprites) const {
  if (sprites.empty()) return;
  _singleImage->sprite = sprites[0];
  for (int i = 0; i < _multiImages.Count() && i < std::ssize(sprites); ++i) _multiImages[i]->sprite = sprites[i];
}

Task UIAccessorySpriteBaseController::Play(Ptr<Staging> staging, bool isMultiMaterial,
                                           BuildupAccessoryActionController_ACTION_TYPE type) {
  constexpr const char* Outcomes[] = {"Acce03_Success", "Acce04_Failure", "Acce05_SkillFix"};
  gameObject().SetActive(true);
  PlaySe(Se::SND_SYSTEM_ITEM_USE);
  co_await staging->Play(Get<Animator>(), isMultiMaterial ? "Acce02_03_Acce_Item" : "Acce02_02_Item");
  bool isFailure = type == decltype(type)::LEVEL_UP_FAILURE;
  if (!staging->IsSkipped()) PlaySe(isFailure ? Se::SND_SYSTEM_NG : Se::SND_SYSTEM_SKILL_LEVUP);
  co_await staging->Play(Get<Animator>(), Outcomes[static_cast<int>(type)]);
}

Task BuildupAccessoryActionController::Perform(Show show) {
  if (show.targetPicture.IsNullOrEmpty() || show.materialPictures.IsNullOrEmpty()) co_return;
  SubScreen<BuildupAccessoryActionController> action("UI/Accessory/Prefab/BuildupAccessoryAction");
  co_await action->StartTask(action->Play(show)).AnyEnd();
}

Task BuildupAccessoryActionController::Play(Show show) {
  _staging->BeginUnskippable();
  co_await LoadPictures(show);
  _staging->Begin();
  co_await _spriteAnimController->Play(_staging, show.materialPictures.Count() != 1, show.type);

  _skipHint->SetActive(false);
  _staging->BeginUnskippable();
  if (!show.skipsResult) co_await _staging->Wait(TEXT_ANIM_WAIT_TIME);
  if (show.OnRevealed) show.OnRevealed();
  if (!show.skipsResult) co_await ShowResult(show);
  if (show.raised) _staging->Begin();
  co_await _staging->Wait(show.raised ? BuildupBreedActionController::TIME_TO_READ : TEXT_ANIM_END_WAIT_TIME);
}

Task BuildupAccessoryActionController::LoadPictures(Show show) {
  List<String> paths{show.targetPicture};
  paths.AddRange(show.materialPictures);
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  _spriteAnimController->SetTargetAccessorySprite(sprites[0]);
  _spriteAnimController->SetMaterialSprite({sprites.data() + 1, sprites.dataEnd()});
}

Task BuildupAccessoryActionController::ShowResult(Show show) {
  bool isFailure = show.type == ACTION_TYPE::LEVEL_UP_FAILURE, isSkillChange = show.type == ACTION_TYPE::SKILL_CHANGE;
  PlaySe(isFailure ? Se::SND_SYSTEM_LB_STAMP_FAILURE : Se::SND_SYSTEM_LB_STAMP);
  Ptr<Animator> text = isFailure ? _levelupFailureTextAnim : isSkillChange ? _skillChangeTextAnim : _levelupTextAnim;
  text->gameObject().SetActive(true);
  _effectObj->SetActive(!isFailure);
  if (show.raised) ShowGains(*show.raised);

  Ptr<TotalPowerModalController> ribbon;
  if (auto& power = show.power)
    ribbon = TotalPowerModalController::Open(_powerPlace.get(), power->before, power->after, power->highest);
  co_await _staging->Play(text);
  while (ribbon && ribbon->IsPlaying()) co_await NextFrame();
}

void BuildupAccessoryActionController::ShowGains(const CommonBoxAccessory& accessory) const {
  _levelGains->gameObject().SetActive(true);
  _levelGains->ShowLevels("Lv.", accessory.Level - 1, accessory.Level);
  _levelGains->ShowStats(AccessoryCommon::StatsOf(accessory, accessory.Level - 1),
                         AccessoryCommon::StatsOf(accessory, accessory.Level));
}

}  // namespace velden
