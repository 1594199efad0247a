#include "players/profile/profile_sheet.h"

#include "api/mission/missions.h"
#include "api/user/profile.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "roster/views/known_tag.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(ProfileSheet)

template <class Profile>
void ProfileSheet::Show(const Profile& profile) {
  _userLevelText->text = Format("Lv.{0}", profile.PlayerLevel);
  _userNameText->text = PlainText(profile.PlayerName);
  _combatPowerText->text = ToText(profile.MaxTotalCombatPower);
  _messageText->text = PlainText(profile.CommentMessage);
  const CommonGameMissionTrophy& trophy = *profile.Trophy;
  for (int i = 0; std::uint32_t amount : {trophy.Bronze, trophy.Silver, trophy.Gold, trophy.Diamond})
    _trophyAmountTexts[i++]->text = Format("×{0}", amount);
  _followCount->text = ToText(profile.FollowCount);
  _followerCount->text = ToText(profile.FollowerCount);
  _totalLikedCount->text = ToText(profile.TotalLikedCount);
}
template void ProfileSheet::Show(const OutputUserProfile&);
template void ProfileSheet::Show(const OutputUserOtherProfile&);

void ProfileSheet::ShowFavoriteTag(const String& personId, const String& tavrinId) {
  auto tag = KnownTag::Of(personId, tavrinId);
  _tagThumbnail->gameObject().SetActive(static_cast<bool>(tag));
  if (!tag) return;
  _tagThumbnail->SetPicture(tag.rider, tag.tavrin);
  _riderSprite.Load(_riderImage,
                    ResourceCommon::GetRiderFull2DPath(tag.rider->ResourceId, tag.rider->MasterRiderColorId));
  _tavrinSprite.Load(_tavrinImage,
                     ResourceCommon::GetTavrinFull2DPath(tag.tavrin->ResourceId, tag.tavrin->MasterTavrinColorId));
}

}  // namespace velden
