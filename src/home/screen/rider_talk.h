// The favorite rider's talk at home: the window that types itself, the voice, the lips, the face and the pose.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/fields.h"
#include "engine/objects/game_object.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "engine/values/dictionary.h"
#include "home/screen/talk_choice.h"
#include "models/character/talk_face.h"

namespace velden {

class StreamPlayer;
class RiderHomeMotionManager;
struct MasterRiderTalkInitFaceRecord;
struct MasterRiderTalkVoiceRecord;

class HomeRiderTalk : public Component {
 public:
  VELDEN_ENUM_IN(TALK_STATE, NONE,
                 BEFORE_GREETING,  // the pause before the greeting
                 WINDOW_OPENS,
                 TYPING,                         // a line is being typed
                 LINE_STANDS,                    // it is complete
                 NEXT_LINE_BEGINS,               // the next one begins
                 LAST_LINE_STANDS,               // the talk's last line is complete
                 BETWEEN_GREETINGS)              // between two limited greetings
  static constexpr float SecondsAfterVoice = 3;  // a complete line stays this long after its voice has ended
  static constexpr float GreetingDelay = 1.2f, SecondsPerLetter = 0.05f;

  void SetRider(Ptr<GameObject> rider);
  Task Prepare(String riderResourceId);  // loads the voices, and chooses the talks
  Task Greet();                          // waits for Prepare, then greets if a greeting is due
  Task PutOffGreeting();                 // to the next arrival; until then the rider only answers touches
  void FadeOutVoice(std::int32_t milliseconds);

  void Update() override;

 private:
  using Line = Ref<MasterRiderTalkVoiceRecord>;

  void ChooseTalks();
  Task LoadLimitedVoice(String resourceId);
  TaskOf<Ptr<StreamPlayer>> LoadVoice(String name, String path);

  void OnRiderTouched();
  void UpdateTalkWindow();
  void SetTalk(const RiderTalk& talk);
  void BeginTalk(const RiderTalk& talk);
  void BeginLine();
  void CompleteLine();
  void GoToNextLine();
  void CloseWindow();
  bool HasLine() const { return _lineIndex < _lines.Count(); }
  bool IsRiderWaiting() const;

  void StartVoice(const String& lineId, std::int32_t voiceNo);
  Ptr<StreamPlayer> VoiceBank() const;  // of the line that was last spoken; null: none
  void RestLipsAfterVoice();
  void MoveLips(bool isTalking);
  void StrikeAwaitedPose();

  Part<Animator> _talkWindowAnimator{this, "_talkWindowAnim"}, _talkArrowAnimator{this, "_talkArrowAnim"};
  Part<TextElement> _talkWindowText{this, "_talkWindowText"}, _talkRiderText{this, "_talkRiderText"};
  Part<Button> _riderTap{this, "_riderTap"};
  Part<GameObject> _soundPos{this, "_soundPos"};

  Ptr<GameObject> _rider;
  Ptr<RiderHomeMotionManager> _riderMotionManager;
  RiderTalkFace _face;
  Ref<MasterRiderTalkInitFaceRecord> _restingFace;

  RiderTalkChoice _choice;
  List<Line> _lines = List<Line>::Empty();  // of the current talk
  int _lineIndex = 0;
  TALK_STATE _talkState = TALK_STATE::NONE;
  float _talkTimer = 0, _typingSeconds = 0;
  bool _hasTalks = false;

  Ptr<StreamPlayer> _usualVoices;
  Dictionary<String, Ptr<StreamPlayer>> _limitedVoices = Dictionary<String, Ptr<StreamPlayer>>::Empty();
  String _spokenLineId = "";
  std::int32_t _spokenVoiceNo = -1;
  bool _hasNoRecordings = false;  // of this rider's voice
  bool _hasVoice = false;         // the current line has one
  bool _areLipsAtRest = false;

  std::uint32_t _motionNo = 0;
  bool _awaitsPose = false, _waitsAFrame = false;
};

}  // namespace velden
