// The battle's message window: it tells what happens, a page at a time. The words are in texts/battle_lines.h.
#pragma once
#include "battle/staging/screen_part.h"
#include "combat/texts/battle_lines.h"

namespace velden {

class MessageWindow;

class BattleMessageController : public ScreenPart<BattleMessageController> {
 public:
  static constexpr float MES_DISP_TIME = 1.3f, MES_SCR_TIME = 0.5f;
  static constexpr float MES_DISP_TIME_AT_TOP_SPEED = 0.7f;  // which nobody reads
  static constexpr int MES_MAX_LINE = 4;

  template <class Line>
    requires requires(Line line) { TextOf(line); }
  void On(const Line& line) {
    QueueMessage(TextOf(line));
  }
  void On(const cue::Moment& moment);
  void On(const cue::Controls& controls) {
    _pageTime = IsTopSpeed(controls) ? MES_DISP_TIME_AT_TOP_SPEED : MES_DISP_TIME;
  }

  // What is entered within a frame makes one page. It opens the window, or follows the page that is up.
  void QueueMessage(const String& message) { _messageList = _messageList + message; }
  bool IsTelling() const { return _isPlaying || !_messageList.IsNullOrEmpty(); }
  float SecondsLeft() const {  // of a page that fits the window
    return !_messageList.IsNullOrEmpty() ? _pageTime : IsTelling() ? _pageTime - _dispTimer : 0;
  }
  void CloseMessageWindow();  // what was still to come is dropped

  void Init() override;
  bool IsBusy(Lane lane) const override;
  void LateUpdate() override;

 private:
  bool TakeNextPage();  // false: there is none
  int GetMessageLineNum() const { return _lineCount - _scrolledLines; }
  bool CheckScrollEnd() const { return GetMessageLineNum() <= MES_MAX_LINE; }
  void AnnounceEscape(const BaseBattleUnit& boss);

  Ptr<MessageWindow> _window;
  bool _isPlaying = false;  // else it is closed, or open after the last page
  String _messageList = "";
  int _lineCount = 0, _scrolledLines = 0;
  float _lineHeight = 0, _scrollTime = 0, _dispTimer = 0, _pageTime = MES_DISP_TIME;
};

}  // namespace velden
