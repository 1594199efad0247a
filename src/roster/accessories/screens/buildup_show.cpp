#include "roster/accessories/screens/buildup_show.h"

#include "api/box/accessories.h"
#include "api/shared/stats.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "roster/accessories/accessory_common.h"
#include "roster/build_up/result/buildup_show.h"
#include "roster/build_up/result/level_gains.h"
#include "roster/views/total_power_ribbon.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(AccessoryBuildupPictures, "UIAccessorySpriteBaseController")
VELDEN_COMPONENT(AccessoryBuildupShow, "BuildupAccessoryActionController")

void AccessoryBuildupPictures::SetMaterialSprite(std::span<const Ref<Sprite>> sprites) const {
  if (sprites.empty()) return;
  _singleImage->sprite = sprites[0];
  for (int i = 0; i < _multiImages.Count() && i < std::ssize(sprites); ++i) _multiImages[i]->sprite = sprites[i];
}

Task AccessoryBuildupPictures::Play(Ptr<Staging> staging, bool isMultiMaterial, AccessoryBuildup type) {
  constexpr const char* Outcomes[] = {"Acce03_Success", "Acce04_Failure", "Acce05_SkillFix"};
  gameObject().SetActive(true);
  PlaySe(Se::SND_SYSTEM_ITEM_USE);
  co_await staging->Play(Get<Animator>(), isMultiMaterial ? "Acce02_03_Acce_Item" : "Acce02_02_Item");
  bool isFailure = type == decltype(type)::LEVEL_UP_FAILURE;
  if (!staging->IsSkipped()) PlaySe(isFailure ? Se::SND_SYSTEM_NG : Se::SND_SYSTEM_SKILL_LEVUP);
  co_await staging->Play(Get<Animator>(), Outcomes[static_cast<int>(type)]);
}

Task AccessoryBuildupShow::Perform(Contents contents) {
  if (contents.targetPicture.IsNullOrEmpty() || contents.materialPictures.IsNullOrEmpty()) co_return;
  SubScreen<AccessoryBuildupShow> action("UI/Accessory/Prefab/BuildupAccessoryAction");
  co_await action->StartTask(action->Play(contents)).AnyEnd();
}

Task AccessoryBuildupShow::Play(Contents contents) {
  _staging->BeginUnskippable();
  co_await LoadPictures(contents);
  _staging->Begin();
  co_await _buildUpPictures->Play(_staging, contents.materialPictures.Count() != 1, contents.type);

  _skipHint->SetActive(false);
  _staging->BeginUnskippable();
  if (!contents.skipsResult) co_await _staging->Wait(_secondsBeforeText);
  if (contents.OnRevealed) contents.OnRevealed();
  if (!contents.skipsResult) co_await ShowResult(contents);
  if (contents.raised) _staging->Begin();
  co_await _staging->Wait(contents.raised ? BuildupShow::SecondsToRead : _secondsForText);
}

Task AccessoryBuildupShow::LoadPictures(Contents contents) {
  List<String> paths{contents.targetPicture};
  paths.AddRange(contents.materialPictures);
  auto sprites = co_await ResourceLoading::LoadSprites(this, paths);
  _buildUpPictures->SetTargetAccessorySprite(sprites[0]);
  _buildUpPictures->SetMaterialSprite({sprites.data() + 1, sprites.dataEnd()});
}

Task AccessoryBuildupShow::ShowResult(Contents contents) {
  bool isFailure = contents.type == AccessoryBuildup::LEVEL_UP_FAILURE,
       isSkillChange = contents.type == AccessoryBuildup::SKILL_CHANGE;
  PlaySe(isFailure ? Se::SND_SYSTEM_LB_STAMP_FAILURE : Se::SND_SYSTEM_LB_STAMP);
  Ptr<Animator> text = isFailure       ? _levelUpFailureTextAnimator
                       : isSkillChange ? _skillChangeTextAnimator
                                       : _levelUpTextAnimator;
  text->gameObject().SetActive(true);
  _effect->SetActive(!isFailure);
  if (contents.raised) ShowGains(*contents.raised);

  Ptr<TotalPowerRibbon> ribbon;
  if (auto& power = contents.power)
    ribbon = TotalPowerRibbon::Open(_powerPlace.get(), power->before, power->after, power->highest);
  co_await _staging->Play(text);
  while (ribbon && ribbon->IsPlaying()) co_await NextFrame();
}

void AccessoryBuildupShow::ShowGains(const CommonBoxAccessory& accessory) const {
  _levelGains->gameObject().SetActive(true);
  _levelGains->ShowLevels("Lv.", accessory.Level - 1, accessory.Level);
  _levelGains->ShowStats(AccessoryCommon::StatsOf(accessory, accessory.Level - 1),
                         AccessoryCommon::StatsOf(accessory, accessory.Level));
}

}  // namespace velden
