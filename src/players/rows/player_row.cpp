#include "players/rows/player_row.h"

#include "basics/id.h"
#include "engine/objects/world.h"
#include "engine/ui/player_text.h"
#include "master/items/emblems.h"
#include "roster/views/known_tag.h"
#include "sound/se.h"
#include "state/relations.h"
#include "state/velden_manager.h"

namespace velden {

void PlayerRow::Initialize() {
  OnClick(_profileButton, &PlayerRow::ShowProfile);
  _onRelation = {VeldenManager::state->onRelation, [this](const String& userId) {
                   if (userId == _player.userId) ShowRelation();
                 }};
  _onOwnProfileClosed = {VeldenManager::state->onOwnProfileClosed, [this] {
                           if (Relations::Of(_player.userId) == EnumRelation::OWN) ShowPlayer(_player, _options);
                         }};
}

void PlayerRow::ShowPlayer(PlayerOfRow player, RowOptions options) {
  _player = std::move(player);
  _options = std::move(options);
  if (Relations::Of(_player.userId) == EnumRelation::OWN) UseOwnLook();
  _playerNameText->text = PlainText(_player.name);
  if (_powerCountText) _powerCountText->text = ToText(_player.power);
  _emblemPicture->Set(_player.emblemId, /*leadsToMenu=*/false);
  ShowTag();
  if (_followToggleButton) _followToggleButton->Set(_player.userId, _options.location);
  if (_likeToggleButton) _likeToggleButton->Set(_player.userId, _options.location);
  ShowRelation();
}

// The player may have changed it since the list came.
void PlayerRow::UseOwnLook() {
  const VeldenState& state = *VeldenManager::state;
  _player.name = VeldenManager::playerName();
  _player.emblemId = state.wornEmblemId;
  _player.personId = state.favoriteTag->RiderCategoryId;
  _player.tavrinId = state.favoriteTag->TavrinId;
}

void PlayerRow::ShowTag() {
  auto tag = KnownTag::Of(_player.personId, _player.tavrinId);
  bool hasEmblem = MasterItemEmblem::Instance().ContainsKey(_player.emblemId);
  bool isTagShown = tag && (_options.showsTagWithoutEmblem || IsId(_player.emblemId));
  if (!tag) Log::Error(Format("A player row shows no tag: rider {0}, tavrin {1}", _player.personId, _player.tavrinId));
  _tagThumbnail->gameObject().SetActive(isTagShown);
  if (isTagShown) _tagThumbnail->SetPicture(tag.rider, tag.tavrin);
  _profileButton->gameObject().SetActive(_options.hasProfile && (tag || !_options.profileNeedsTag) &&
                                         (hasEmblem || !_options.profileNeedsEmblem));
}

Task PlayerRow::ShowProfile() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  return OpenProfile(_player.userId, _options.profile);
}

void PlayerRow::FadeIn() {
  constexpr float FadeTime = 0.1f;
  StartTask(FadeInWithin(FadeTime));
}

Task PlayerRow::FadeInWithin(float seconds) {
  for (_canvasGroup->alpha = 0; _canvasGroup->alpha < 1; co_await NextFrame())
    _canvasGroup->alpha = _canvasGroup->alpha + gameObject().world().deltaTime / seconds;
}

void PlayerRow::Disabled() { _canvasGroup->alpha = 1; }

}  // namespace velden
