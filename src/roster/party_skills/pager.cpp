#include "roster/party_skills/pager.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(SkillPager)

void SkillPager::Created() {
  OnClick(_firstPageButton, [this] { TurnTo(0, Se::SND_SYSTEM_RESET); });
  OnClick(_prevPageButton, [this] { TurnTo(_nowDispPage - 1, Se::SND_SYSTEM_CURSOR); });
  OnClick(_nextPageButton, [this] { TurnTo(_nowDispPage + 1, Se::SND_SYSTEM_CURSOR); });
  OnClick(_lastPageButton, [this] { TurnTo(GetAllPageCnt() - 1, Se::SND_SYSTEM_RESET); });
}

void SkillPager::SetPagerInfo(int itemCount, int pageDispCount) {
  _itemCount = itemCount;
  _pageDispCount = pageDispCount;
  _nowDispPage = 0;
  Redraw();
}

void SkillPager::TurnTo(int page, std::int32_t se) {
  PlaySe(se);
  _nowDispPage = std::clamp(page, 0, GetAllPageCnt() - 1);
  Redraw();
  if (OnPageTurned) OnPageTurned();
}

void SkillPager::Redraw() const {
  bool hasBefore = _nowDispPage > 0, hasAfter = _nowDispPage + 1 < GetAllPageCnt();
  _nowPageText->text = ToText(_nowDispPage + 1);
  _allPageText->text = ToText(GetAllPageCnt());
  _firstPageButton->interactable = hasBefore;
  _prevPageButton->interactable = hasBefore;
  _nextPageButton->interactable = hasAfter;
  _lastPageButton->interactable = hasAfter;
}

}  // namespace velden
