#include "modes/arena/parts/scores.h"

#include "api/quest/arena_battle.h"
#include "api/shared/item.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "engine/ui/theme.h"

namespace velden {

VELDEN_COMPONENT(ScoreLine)
VELDEN_COMPONENT(ScoreDetail)
VELDEN_COMPONENT(TotalScore)
VELDEN_COMPONENT(ScoreReward)

namespace {

constexpr auto NoScore = "--------", NoCount = "---";

// Takes hundredths of a percent.
String PercentText(std::uint32_t hundredths) { return Format("{0}", static_cast<float>(hundredths) / 100); }

}  // namespace

void ScoreLine::Set(const String& value, const String& score, bool isCapped) const {
  _value->text = value;
  _score->text = score;
  _sign->SetActive(true);
  _unit->SetActive(true);
  _limit->SetActive(isCapped);
}

void ScoreLine::SetNone(const String& value, const String& score) const {
  Set(value, score);
  _sign->SetActive(false);
  _unit->SetActive(false);
}

void ScoreDetail::Set(const Ref<CommonBattleArenaScoreInfo>& score, bool hidesZero) const {
  if (!score || (hidesZero && !score->TotalScore)) {
    _scoreText->text = NoScore;
    for (int i = 0; i < LINE_COUNT; ++i)
      _lines[i]->SetNone(i == TURNS ? NoCount : NoScore, i == MISSIONS ? NoCount : NoScore);
    return;
  }
  _scoreText->text = ToText(score->TotalScore);
  auto& details = score->ScoreDetailListArray;
  if (details.Length() > LINE_COUNT) {
    Log::Error("list length overflow !!!");
    return;
  }
  for (int i = 0; i < details.Length(); ++i) {
    const CommonBattleArenaScoreDetail& line = *details[i];
    _lines[i]->Set(ToText(line.RawValue), ToText(i == MISSIONS ? line.ScoreValue / 100 : line.ScoreValue),
                   i == DAMAGE_TAKEN && line.LimitFlag);
  }
}

void ScoreDetail::ShowRaid(const TowerCommon::RaidScoreInfo& score) const {
  _scoreText->text = ToText(score.DefeatPoints);
  _lines[ALL_DAMAGE]->Set(ToText(score.OwnDamage), ToText(score.BasePoints));
  _lines[DAMAGE_RANKING]->Set(ToText(score.DamageRank), PercentText(score.DamageRankingRate));
  _lines[DEFEAT_MISSION]->Set("", PercentText(score.DefeatMissionRate));
}

void TotalScore::Set(std::uint32_t score, std::uint32_t rank, std::uint32_t rankedPlayers, bool hidesZero) const {
  _rankingClassRoot->SetActive(rank);
  _rankText->text = PercentText(Utility::RankPerTenThousand(rank, rankedPlayers));
  _scoreText->text = hidesZero && !score ? NoScore : ToText(score);
}

void TotalScore::ShowRaid(const TowerCommon::RaidScoreInfo& score) const {
  bool isPastTop = TowerCommon::IsPastTop(), isRanked = isPastTop && score.TopShare;
  for (TextElement* text : {_titleText.get(), _unitText.get()}) text->gameObject().SetActive(isRanked);
  _rankingClassText->text = isPastTop ? score.RankingClass : "順位の発表";
  _rankText->text = isRanked ? PercentText(score.TopShare) : isPastTop ? "" : "頂に到達後";
  _rankText->color = isPastTop ? theme::Crimson : theme::FaintInk;
  _scoreText->text = ToText(score.TotalDefeatPoint);
}

void ScoreReward::Set(std::uint32_t score, const Array<Ref<CommonAllItem>>& itemList) const {
  _titleText->text = Format("ハイスコア合計{0}pt達成報酬", score);
  for (int i = 0; i < _rewardCells.Count(); ++i) {
    bool isUsed = i < itemList.Length();
    _rewardCells[i]->gameObject().SetActive(isUsed);
    if (!isUsed) continue;
    const CommonAllItem& item = *itemList[i];
    _rewardCells[i]->Set(static_cast<EnumItemType>(item.ItemType), item.ItemId, item.Amount);
  }
}

}  // namespace velden
