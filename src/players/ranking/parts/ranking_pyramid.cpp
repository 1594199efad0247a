#include "players/ranking/parts/ranking_pyramid.h"

#include <cmath>

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "engine/ui/theme.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(RankingPyramid, "PyramidViewBaseController")

namespace {

String RateText(std::uint32_t hundredths) { return Format("{0}%", static_cast<float>(hundredths) / 100); }
std::uint32_t RoundedUpToTenths(std::uint32_t topShare) { return (topShare + 9) / 10 * 10; }

// `part` is a share of the tower's height, from its top.
void PutAt(GameObject& mark, float part) {
  mark.transform.anchorMin.y = mark.transform.anchorMax.y = 1 - part;
  mark.transform.anchoredPosition.y = 0;
}

}  // namespace

void RankingPyramid::ShowPlayer() const {
  _playerNameText->text = PlainText(VeldenManager::playerName());
  const VeldenManager::FavoriteTag& favorite = *VeldenManager::state->favoriteTag;
  auto tavrin = IsId(favorite.TavrinId) ? MasterTavrin::Instance().Find(favorite.TavrinId) : nullptr;
  auto kind = tavrin ? MasterTavrinCategory::Instance().Get(tavrin->MasterTavrinCategoryId) : nullptr;
  if (kind) _tagThumbnail->SetPicture(MasterRiderCategory::Instance().Find(favorite.RiderCategoryId), kind);
}

void RankingPyramid::Set(const PyramidContent& info) const {
  ShowPlayer();
  int count = std::min(info.ClassTopShares.Count(), _rankTexts.Count());
  for (int i = 0; i < _rankTexts.Count(); ++i) {
    _rankTexts[i]->gameObject().SetActive(i < count);
    if (i < count) PlaceClass(i, count, info.ClassTopShares[i]);
  }
  _playerRankingClassText->text = info.PlayerRank ? info.RankClassName : "";
  _playerRankText->text = info.PlayerRank ? RateText(info.MyTopShare) : "";
  _targetRankText->text = RateText(RoundedUpToTenths(info.TargetTopShare));
  PlaceMarks(info, count);
}

void RankingPyramid::PlaceClass(int step, int count, std::uint32_t topShare) const {
  _rankTexts[step]->text = RateText(RoundedUpToTenths(topShare));
  PutAt(_rankTexts[step]->gameObject(), static_cast<float>(step + 1) / static_cast<float>(count));
}

// A player beyond the last class has neither a mark nor a goal.
void RankingPyramid::PlaceMarks(const PyramidContent& info, int count) const {
  int step = 0;
  while (step < count && info.ClassTopShares[step] < info.MyTopShare) ++step;
  bool hasPlace = info.MyTopShare && step < count;
  for (GameObject* mark : {_playerRankLine.get(), _playerRankBlock.get()}) mark->SetActive(hasPlace && info.PlayerRank);
  for (GameObject* mark : {_targetRankLine.get(), _targetRankBlock.get()})
    mark->SetActive(hasPlace && info.TargetTopShare);
  if (!hasPlace) return;

  std::uint32_t upper = step ? info.ClassTopShares[step - 1] : 0, lower = info.ClassTopShares[step];
  float wayIntoClass = static_cast<float>(info.MyTopShare - upper) / static_cast<float>(lower - upper);
  auto top = static_cast<float>(step), all = static_cast<float>(count);
  PutAt(*_playerRankLine, (top + wayIntoClass) / all);
  PutAt(*_playerRankBlock, (top + wayIntoClass) / all);
  _playerRankBlock->transform.pivot.y =
      std::lerp(0.65f, 0.35f, (top + wayIntoClass) / all);  // stays within the picture
  PutAt(*_targetRankLine, top / all);
  PutAt(*_targetRankBlock, top / all);
  _playerRankText->color = step ? theme::Navy : theme::DarkGold;
}

}  // namespace velden
