// The battle's message window: it tells what happens, a page at a time. The words are in texts/battle_lines.h.
#pragma once
#include "battle/staging/screen_part.h"
#include "combat/texts/battle_lines.h"

namespace velden {

class MessageWindow;

class BattleMessages : public ScreenPart<BattleMessages> {
 public:
  static constexpr float PAGE_SECONDS = 1.3f, SCROLL_SECONDS = 0.5f;
  static constexpr float PageSecondsAtTopSpeed = 0.7f;  // which nobody reads
  static constexpr int MaxLines = 4;

  template <class Line>
    requires requires(Line line) { TextOf(line); }
  void On(const Line& line) {
    QueueMessage(TextOf(line));
  }
  void On(const cue::Moment& moment);
  void On(const cue::Controls& controls) { _pageTime = IsTopSpeed(controls) ? PageSecondsAtTopSpeed : PAGE_SECONDS; }

  // What is entered within a frame makes one page. It opens the window, or follows the page that is up.
  void QueueMessage(const String& message) { _queuedText = _queuedText + message; }
  bool IsTelling() const { return _isPlaying || !_queuedText.IsNullOrEmpty(); }
  float SecondsLeft() const {  // of a page that fits the window
    return !_queuedText.IsNullOrEmpty() ? _pageTime : IsTelling() ? _pageTime - _shownSeconds : 0;
  }
  void CloseMessageWindow();  // what was still to come is dropped

  void Init() override;
  bool IsBusy(Lane lane) const override;
  void LateUpdate() override;

 private:
  bool TakeNextPage();  // false: there is none
  int LinesLeft() const { return _lineCount - _scrolledLines; }
  bool HasScrolledToEnd() const { return LinesLeft() <= MaxLines; }
  void AnnounceEscape(const BaseBattleUnit& boss);

  Ptr<MessageWindow> _window;
  bool _isPlaying = false;  // else it is closed, or open after the last page
  String _queuedText = "";
  int _lineCount = 0, _scrolledLines = 0;
  float _lineHeight = 0, _scrollTime = 0, _shownSeconds = 0, _pageTime = PAGE_SECONDS;
};

}  // namespace velden
