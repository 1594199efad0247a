// The battle's message window: it tells what happens, a page at a time. The words are in texts/battle_lines.h.
#pragma once
#include "battle/staging/screen_part.h"
#include "combat/texts/battle_lines.h"

namespace velden {

class MessageWindow;

class BattleMessages : public ScreenPart<BattleMessages> {
 public:
  static constexpr float PageSeconds = 1.3f, ScrollSeconds = 0.5f;
  static constexpr float PageSecondsAtTopSpeed = 0.7f;  // too short to read a page, but long enough to see it
  static constexpr int MaxLines = 4;

  template <class Line>
    requires requires(Line line) { TextOf(line); }
  void On(const Line& line) {
    QueueMessage(TextOf(line));
  }
  void On(const cue::Moment& moment);
  void On(const cue::Controls& controls) { _pageSeconds = IsTopSpeed(controls) ? PageSecondsAtTopSpeed : PageSeconds; }

  // Messages queued in the same frame make one page. It opens the window, or follows the page that is shown.
  void QueueMessage(const String& message) { _queuedText = _queuedText + message; }
  bool IsTelling() const { return _isPlaying || !_queuedText.IsNullOrEmpty(); }
  float SecondsLeft() const {  // if the page fits the window
    return !_queuedText.IsNullOrEmpty() ? _pageSeconds : IsTelling() ? _pageSeconds - _shownSeconds : 0;
  }
  void CloseMessageWindow();  // drops the pages that were still to come

  void Init() override;
  bool IsBusy(Lane lane) const override;
  void LateUpdate() override;

 private:
  bool TakeNextPage();  // false: there is none
  int LinesLeft() const { return _lineCount - _scrolledLines; }
  bool HasScrolledToEnd() const { return LinesLeft() <= MaxLines; }
  void AnnounceEscape(const BaseBattleUnit& boss);

  Ptr<MessageWindow> _window;
  bool _isPlaying = false;  // false: the window is closed, or the last page has had its time
  String _queuedText = "";
  int _lineCount = 0, _scrolledLines = 0;
  float _lineHeight = 0, _scrollSeconds = 0, _shownSeconds = 0, _pageSeconds = PageSeconds;
};

}  // namespace velden
