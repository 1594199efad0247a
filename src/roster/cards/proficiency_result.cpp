#include "roster/cards/proficiency_result.h"

#include <algorithm>

#include "api/quest/battle_rewards.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "frame/screens/gain_count.h"
#include "master/tavrins/tavrins.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster_texts.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(ProficiencyGainRow)
VELDEN_COMPONENT(ProficiencyResult)

namespace {

void PopMark(Animator& mark) {
  mark.gameObject().SetActive(true);
  mark.SetTrigger("In");
  PlaySe(Se::SND_SYSTEM_SKILL_LEVUP);
}

}  // namespace

// ---- a row

bool ProficiencyGainRow::SetTavrin(const Info& info, bool isLapResult) {
  _counting.Stop();
  _tavrinImage->gameObject().SetActive(false);
  _opensTrueBreak = false;
  _isLapResult = isLapResult;
  bool hasSpecies = info && IsId(info->MasterTavrinCategoryId);
  auto species = hasSpecies ? MasterTavrinCategory::Instance().Find(info->MasterTavrinCategoryId) : nullptr;
  _resultInfo = species ? info : nullptr;
  IsDone = !species;
  if (!species) return false;

  _tavrinNameText->text = RosterTexts::GetTavrinName(species->DisplayName, species->Epithet, "");
  auto show = [this, info](Ref<Sprite> face) {
    if (info != _resultInfo) return;  // the row was filled again meanwhile
    _tavrinImage->SetSprite(face);
    _tavrinImage->gameObject().SetActive(true);
    IsDone = true;
  };
  ResourceLoading::FetchSprite(ResourceCommon::GetTavrinFacePath(species), Guard(this, show),
                               isLapResult ? LifeSpan::IN_BATTLES : LifeSpan::UNTIL_FOLDER_CHANGES);
  return true;
}

void ProficiencyGainRow::Set(const Info& info, bool isLapResult) {
  if (SetTavrin(info, isLapResult)) SetValue(/*showsAfter=*/isLapResult, /*showsTavrinCount=*/!isLapResult);
}

void ProficiencyGainRow::SetTrueLimitBreak(const Info& info, bool isLapResult) {
  if (SetTavrin(info, isLapResult)) ShowTrueBreakText(/*isAnimated=*/!isLapResult);
}

void ProficiencyGainRow::SetGauge(std::uint32_t level, std::uint32_t cap, std::uint32_t exp) const {
  _proficiencyLevelText->SetTavrinProficiencyLevel(level);
  bool isMax = level >= cap;
  _levelGaugeSlider->gameObject().SetActive(!isMax);
  _nextLevelBlock->SetActive(!isMax);
  _maxLevelMark->SetActive(isMax);
  if (isMax) return;
  const String& speciesId = _resultInfo->MasterTavrinCategoryId;
  std::uint32_t next = GrowthRules::ExpForProficiency(speciesId, level + 1);
  _levelGaugeSlider->minValue = static_cast<float>(GrowthRules::ExpForProficiency(speciesId, level));
  _levelGaugeSlider->maxValue = static_cast<float>(next);
  _levelGaugeSlider->SetValue(static_cast<float>(exp));
  _nextLevelText->text = ToText(next - std::min(exp, next));
}

void ProficiencyGainRow::SetValue(bool showsAfter, bool showsTavrinCount) const {
  if (!_resultInfo) return;
  const auto& info = *_resultInfo;
  _proficiencyGauge->SetActive(true);
  _trueLimitBreakInfoText->gameObject().SetActive(false);
  _trueLimitBreakMark->gameObject().SetActive(false);
  if (showsAfter)
    SetGauge(info.AfterLevel, GrowthRules::ProficiencyCapOf(info.MasterTavrinCategoryId), info.AfterExp);
  else
    SetGauge(info.BeforeLevel, GrowthRules::ProficiencyCapBeforeLastRise(info.MasterTavrinCategoryId), info.BeforeExp);
  _gainedExpText->text =
      showsAfter && info.AfterExp > info.BeforeExp ? Format("+{0}", info.AfterExp - info.BeforeExp) : "";
  _levelUpAnimator->gameObject().SetActive(showsAfter && info.AfterLevel > info.BeforeLevel);
  _bubble->SetActive(showsTavrinCount && info.TavrinCount > 1);
  _bubbleText->text = ToText(info.TavrinCount);
  _defeatedMark->SetActive(!_isLapResult && info.TavrinCount == 0);
}

void ProficiencyGainRow::StartCounting() {
  _counting.Stop();
  if (_resultInfo && _resultInfo->BeforeExp < _resultInfo->AfterExp) _counting = StartTask(CountExp());
}

Task ProficiencyGainRow::CountExp() {
  const auto& info = *_resultInfo;
  const String& speciesId = info.MasterTavrinCategoryId;
  std::uint32_t level = info.BeforeLevel;
  std::uint32_t cap = GrowthRules::ProficiencyCapBeforeLastRise(speciesId);
  for (GainCount count(info.AfterExp - info.BeforeExp, /*perSecond=*/30, /*mostSeconds=*/2); !count.IsOver();
       co_await NextFrame()) {
    PlaySe(Se::SND_SYSTEM_COUNT);
    std::uint32_t gained = count.Advance(), exp = info.BeforeExp + gained;
    while (level < info.AfterLevel && exp >= GrowthRules::ExpForProficiency(speciesId, level + 1)) {
      ++level;
      PopMark(*_levelUpAnimator);
    }
    _gainedExpText->text = Format("+{0}", gained);
    SetGauge(level, cap, exp);
  }
}

void ProficiencyGainRow::SkipCounting() {
  _counting.Stop();
  SetValue(/*showsAfter=*/true, /*showsTavrinCount=*/true);
}

void ProficiencyGainRow::ShowTrueBreakText(bool isAnimated) {
  for (GameObject* unused :
       {&_levelUpAnimator->gameObject(), _bubble.get(), _defeatedMark.get(), _proficiencyGauge.get()})
    unused->SetActive(false);
  _proficiencyLevelText->SetTavrinProficiencyLevel(_resultInfo->AfterLevel);
  String text = "";
  _opensTrueBreak = GrowthRules::WriteTrueBreakResult(_resultInfo, text);
  _trueLimitBreakMark->gameObject().SetActive(_opensTrueBreak && !isAnimated);
  _trueLimitBreakInfoText->gameObject().SetActive(true);
  _trueLimitBreakInfoText->text = text;
}

void ProficiencyGainRow::StartTrueBreakMarks() {
  if (_opensTrueBreak) PopMark(*_trueLimitBreakMark);
}

// ---- the panel

void ProficiencyResult::ShowRows(int count, bool isTrueLimitBreak) {
  _proficiencyTitle->SetActive(!isTrueLimitBreak);
  _trueLimitBreakTitle->SetActive(isTrueLimitBreak);
  for (TextElement* line : {_orderText.get(), _proficiencyEffectText.get(), _specialPassEffectText.get()})
    line->gameObject().SetActive(false);
  _rowsInUse.clear();
  for (int i = 0; i < _rows.Count(); ++i) {
    _rows[i]->gameObject().SetActive(i < count);
    if (i < count) _rowsInUse.push_back(_rows[i]);
  }
}

void ProficiencyResult::Set(const Infos& infoList, bool isLapResult) {
  ShowRows(infoList.Count(), /*isTrueLimitBreak=*/false);
  int shown = 0;
  for (auto& row : _rowsInUse) row->Set(infoList[shown++], isLapResult);
  if (shown && infoList[shown - 1]) ShowBonuses(*infoList[shown - 1], isLapResult);
}

void ProficiencyResult::SetTrueLimitBreak(const Infos& infoList, bool isLapResult) {
  ShowRows(infoList.Count(), /*isTrueLimitBreak=*/true);
  int shown = 0;
  for (auto& row : _rowsInUse) row->SetTrueLimitBreak(infoList[shown++], isLapResult);
}

void ProficiencyResult::ShowBonuses(const CommonQuestTavrinProficiencyInfo& info, bool isLapResult) const {
  constexpr std::uint32_t PlainRate = 10000;
  auto show = [](TextElement& line, const char* reason, std::uint32_t rate, const String& note = "") {
    line.gameObject().SetActive(true);
    line.text =
        Format("{0}タヴリン熟練度が<color=raised>{1}</color>倍{2}", reason, static_cast<float>(rate) / PlainRate, note);
  };
  if (isLapResult ? info.OrderEffect : info.OrderRemainNum)
    show(*_orderText, "", info.OrderEffect,
         info.OrderRemainNum > 1    ? Format("(あと<color=stressed>{0}</color>回)", info.OrderRemainNum - 1)
         : info.OrderRemainNum == 1 ? String("(これで達成！)")
                                    : String());  // after laps, the order may have ended before the last one
  if (info.CampaignEffect) show(*_proficiencyEffectText, "期間限定！", info.CampaignEffect);
  if (info.SpecialPassEffect != PlainRate) show(*_specialPassEffectText, "特派パス！", info.SpecialPassEffect);
}

bool ProficiencyResult::IsDone() const {
  return std::ranges::all_of(_rowsInUse, [](auto& row) { return row->IsDone; });
}
bool ProficiencyResult::IsCounted() const {
  return std::ranges::all_of(_rowsInUse, [](auto& row) { return row->IsCounted(); });
}
void ProficiencyResult::StartCounting() const {
  for (auto& row : _rowsInUse) row->StartCounting();
}
void ProficiencyResult::SkipCounting() const {
  for (auto& row : _rowsInUse) row->SkipCounting();
}
void ProficiencyResult::StartTrueBreakMarks() const {
  for (auto& row : _rowsInUse) row->StartTrueBreakMarks();
}
void ProficiencyResult::SkipTrueBreakMarks() const {
  for (auto& row : _rowsInUse) row->SkipTrueBreakMarks();
}

}  // namespace velden
