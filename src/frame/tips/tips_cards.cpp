#include "frame/tips/tips_cards.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/cities/cities.h"
#include "master/enums/quests.h"
#include "master/quests/quest_rules.h"
#include "master/riders/riders.h"
#include "master/system/home.h"
#include "master/tavrins/tavrins.h"
#include "state/quest/quest_data.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(LargeTipCard, "TipsLargeController")
VELDEN_COMPONENT(SmallTipCard, "TipsSmallController")
VELDEN_COMPONENT(RegulationTipCard, "TipsRegulationController")

namespace {
template <class Row>
String NameWithEpithet(const Row& row) {  // for a rider or a tavrin
  return IsId(row.Epithet) ? row.DisplayName + row.Epithet : row.DisplayName;
}
}  // namespace

void LargeTipCard::Set(EnumHomeTipsType tipsType, const String& tipsParam, const String& message) {
  ShowSlotOf(nullptr);
  _voiceActorText->gameObject().SetActive(tipsType == EnumHomeTipsType::RIDER);
  _messageText->text = message;
  _modalAnimator->SetTrigger("In");
  if (tipsType == EnumHomeTipsType::CITY) SetCity(tipsParam);
  if (tipsType == EnumHomeTipsType::TAVRIN) SetTavrin(tipsParam);
  if (tipsType == EnumHomeTipsType::RIDER) SetRider(tipsParam);
}

void LargeTipCard::SetCity(const String& cityId) {
  auto city = MasterCity::Instance().Get(cityId);
  if (!city) return;
  _labelText->text = city->Epithet + " " + city->DisplayName;
  _resourcePath = Format("Stage/st_1{0}_001/Res/st_1{0}_001_D_bg", city->ResourceId);
  LoadPicture(_cityImage);
}

void LargeTipCard::SetTavrin(const String& speciesId) {
  auto species = MasterTavrinCategory::Instance().Get(speciesId);
  if (!species) return;
  _labelText->text = NameWithEpithet(*species);
  _resourcePath = ResourceCommon::GetTavrinFull2DPath(species->ResourceId, species->MasterTavrinColorId);
  LoadPicture(_monsterImage);
}

void LargeTipCard::SetRider(const String& personId) {
  auto person = MasterRiderCategory::Instance().Get(personId);
  if (!person) return;
  _labelText->text = NameWithEpithet(*person);
  auto rider = MasterRider::Instance().FirstWhere([&](auto& row) { return row.MasterRiderCategoryId == personId; });
  if (!rider) return;
  if (auto profile = MasterRiderProfile::Instance().Get(rider->MasterRiderProfileId))
    _voiceActorText->text = "CV:" + profile->CharacterVoice;
  _resourcePath = ResourceCommon::GetRiderGachaPrefabPath(person, "top_pl_" + rider->ResourceId);
  auto show = [this](const Ref<TemplateFile>& figure) {
    if (figure) Templates::Create(*figure, _riderPlace.get());
    ShowSlotOf(_riderPlace.get());
  };
  ResourceLoading::LoadLater<TemplateFile>(_resourcePath, Guard(this, show), LifeSpan::FOREVER);
}

void LargeTipCard::LoadPicture(Ptr<Image> image) {
  auto show = [this, image](const Ref<Sprite>& sprite) {
    image->sprite = sprite;
    image->SetEnabled(bool(sprite));
    ShowSlotOf(&image->gameObject());
  };
  ResourceLoading::FetchSprite(_resourcePath, Guard(this, show), LifeSpan::FOREVER);
}

void LargeTipCard::ShowSlotOf(const GameObject* content) {
  for (GameObject* each : {_riderPlace.get(), &_monsterImage->gameObject(), &_cityImage->gameObject()})
    each->parent()->SetActive(each == content);
  if (content) _modalAnimator->SetTrigger("In");
}

void LargeTipCard::UnloadResource() {
  if (!_resourcePath.IsNullOrEmpty()) ResourceLoading::UnloadBundle(ResourceLoading::GetBundleName(_resourcePath));
}

void SmallTipCard::Set(EnumHomeTipsType tipsType, const String& message) {
  _labelText->text = tipsType == EnumHomeTipsType::MESSAGE_ONLY ? "ヒント" : "世界観";
  _messageText->text = message;
  _modalAnimator->SetTrigger("In");
}

void RegulationTipCard::Set(EnumQuestCategory category, const String& ruleSetId) {
  auto rules = BattleRulesOf(ruleSetId);
  if (rules.Count() == 0) return;
  _labelText->text = RulesTitleOf(category);
  for (int i = 0; i < _rules.Count(); ++i) {
    bool isShown = i < std::min(rules.Count(), MostRules);
    _rules[i]->gameObject().SetActive(isShown);
    if (isShown) _rules[i]->Set(i, rules[i]->EffectRow->Explanation, rules[i]->TargetRow->Explanation);
  }
  _modalAnimator->SetTrigger("In");
}

}  // namespace velden
