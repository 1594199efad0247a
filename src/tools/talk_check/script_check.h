// ./run ScriptCheck plays one script with test names, without a quest; ./run TalkTest drives the player by hand.
#pragma once
#include "engine/ui/text_element.h"
#include "tools/explorer/file_explorer.h"

namespace velden {

// "3 / 12" over a running script: how many of its speeches have been shown.
class SpeechCounter : public Component {
 public:
  static SpeechCounter& Instantiate();
  void Setup(int speeches);
  void CountSpeech();

  void Created() override;

 private:
  void Show();
  Part<TextElement> _line{this, "Line"};
  int _speech = -1, _speeches = 0;
};

// For choosing what a trust scene shows. There is nothing to choose from yet, so only its cancel button answers.
class TrustCheckWindow : public ChooserWindow {
 public:
  void AskFor(TalkResource, Answer callback) { Open("信頼度", std::move(callback)); }
  void OnClickedOpen() override { gameObject().SetActive(false); }
};

// A script in which all riders and monsters of the tables come and go, one after another.
String SampleTalkScript();

}  // namespace velden
