#include "battle/messages/battle_messages.h"

#include "api/tower/raid.h"
#include "battle/messages/battle_banners.h"
#include "combat/units/battle_unit.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/player_text.h"
#include "engine/ui/text_element.h"
#include "frame/resources/message.h"
#include "state/modes/raid_parties.h"

namespace velden {

class MessageWindow : public Component {
 public:
  Part<GameObject> frame{this, "BlockMessageWindow"}, friendName{this, "FriendName"};
  Part<TextElement> text{this, "TxtMessage"}, friendNameText{this, "FriendName"};
};
VELDEN_COMPONENT(MessageWindow)

void BattleMessages::Init() {
  _window = Templates::Create<MessageWindow>("UI/Battle/Prefab/BattleMessage");
  _window->frame->SetActive(false);
  if (auto party = RaidParties::GetRaidSupportParty(); party && BattleCommon::IsRaidBattle())
    _window->friendNameText->text = PlainText(party->PartyName);
}

void BattleMessages::On(const cue::Moment& moment) {
  using enum cue::Moment::Kind;
  constexpr std::array Closing{MESSAGE_END, ENEMIES_DOWN, BOSS_DEFEAT, RETIRING, PARTY_DOWN, TIME_UP};
  if (std::ranges::count(Closing, moment.kind) > 0) CloseMessageWindow();
  if (moment.kind == BOSS_DEFEAT) AnnounceEscape(*moment.unit);
  if (moment.kind == RAID_SMOKE) On(cue::UnitLine{BattleAnnouncement::RAID_FAIL});
}

void BattleMessages::AnnounceEscape(const BaseBattleUnit& boss) {
  using enum BattleBanners::BossEnd;
  using Key = BattleAnnouncement;
  BattleBanners::BossEnd end = BattleBanners::EndOfBoss();
  if (end == ESCAPES || end == ESCAPES_IN_THE_DARK)
    QueueMessage(Message::Get(MessageSheet::BATTLE_ANNOUNCE,
                              end == ESCAPES ? Key::MONSTER_ESCAPE : Key::MONSTER_ESCAPE_SP1, boss.UnitName));
}

// The page's time was last updated at the end of the previous frame.
bool BattleMessages::IsBusy(Lane lane) const {
  if (lane != Lane::MESSAGE || !IsTelling()) return false;
  return !_queuedText.IsNullOrEmpty() || !EndsThisFrame(SecondsLeft() - World::Current().deltaTime);
}

void BattleMessages::CloseMessageWindow() {
  _isPlaying = false;
  _queuedText = "";
  _window->frame->SetActive(false);
}

bool BattleMessages::TakeNextPage() {
  constexpr float FramePadding = 56;
  if (_queuedText.IsNullOrEmpty()) return false;
  String queued = std::exchange(_queuedText, "");
  std::string_view page = queued.view();
  page = page.substr(0, page.find_last_not_of('\n') + 1);

  TextElement& text = *_window->text;
  text.text = String(page);
  _window->frame->SetActive(true);
  // A friend is named in his party's color.
  _window->friendName->SetActive(page.find(Message::FriendColor) != page.npos &&
                                 !_window->friendNameText->text->IsNullOrEmpty());

  TextStyle style = text.style;
  style.size = text.fontSize;
  _lineHeight = TextLayout::PreferredHeight(Interface::TextFont(), "あ", style, text.transform().Size().x);
  _lineCount = std::max(static_cast<int>(std::lround(text.PreferredHeight() / _lineHeight)), 1);
  _scrolledLines = 0;
  _scrollSeconds = _shownSeconds = 0;
  text.transform().sizeDelta.y = text.PreferredHeight();
  text.transform().anchoredPosition.y = 0;
  _window->frame->transform.sizeDelta.y =
      FramePadding + _lineHeight * static_cast<float>(std::min(_lineCount, MaxLines));
  return true;
}

// A long page scrolls by its laid-out lines, so that one without line feeds ends, too.
void BattleMessages::LateUpdate() {
  if (!_isPlaying) {
    _isPlaying = TakeNextPage();
  } else if (!HasScrolledToEnd()) {
    _scrollSeconds += World::Current().deltaTime;
    if (_scrollSeconds <= ScrollSeconds) return;
    _scrollSeconds = 0;
    _window->text->transform().anchoredPosition.y = _lineHeight * static_cast<float>(++_scrolledLines);
  } else {
    _shownSeconds += World::Current().deltaTime;
    _isPlaying = _shownSeconds <= _pageSeconds || TakeNextPage();
  }
}

}  // namespace velden
