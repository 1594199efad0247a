// The voices in a rider's profile: the list of the talks that his trust opens, and the window in which he speaks them.
#pragma once
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/scroll_rect.h"
#include "models/character/talk_face.h"
#include "roster/cards/voice_button.h"

namespace velden {

class StreamPlayer;
class RiderHomeMotionManager;
struct MasterRiderRecord;
struct MasterRiderTalkInitFaceRecord;
struct MasterRiderTalkRecord;
struct MasterRiderTalkVoiceRecord;
struct RiderInfo;

class ProfileTalk : public Component {
 public:
  enum class TalkState { NONE, OPENING, TYPING, LINE_SHOWN, NEXT_LINE, LAST_LINE_SHOWN };
  static constexpr float SecondsAfterVoice = 3;  // how long a line stays after its voice
  static constexpr float SecondsPerLetter = 0.05f;

  void SetRider(const Ref<MasterRiderRecord>& rider);
  Task LoadVoices();
  // Built once for each rider. A sample has only his first talk, whatever his trust.
  void ShowVoiceList(const RiderInfo& info, bool isSample);
  void SetRiderModel(GameObject& rider);  // it waits, with its resting face
  void OnRiderTapped();
  void StopTalk();

  void Update() override;
  void Destroyed() override { StopVoices(); }

 private:
  using Talk = Ref<MasterRiderTalkRecord>;
  void AddVoiceButton(const Talk& talk, bool isLocked, bool isSample);
  void StartTalk(const MasterRiderTalkRecord& talk);
  void TakePose();
  void UpdateTalkWindow();
  void BeginLine();
  void TypeOut(const String& line) const;
  void CompleteLine();
  void GoToNextLine();
  bool RunWaitingClock();  // true once the line has been shown long enough
  void ReturnToRest() const;
  bool IsVoicePlaying() const;
  void StopVoices() const;
  const MasterRiderTalkVoiceRecord& Line() const { return *_lines[_lineIndex]; }

  Template<VoiceButton> _voiceButtonTemplate{this, "_voiceButtonPrefab", "UI/Parts/Prefab/VoiceButton"};
  Part<ScrollRect> _voiceScroll{this, "_voiceScrlBlock"};
  Part<GameObject> _voiceList{this, "_voiceObjListContent"}, _voiceHolder{this, "_VoicePos"};
  Part<GameObject> _voiceReleaseInfoText{this, "_voiceReleaseInfoText"};
  Part<TextElement> _voiceListNumText{this, "_voiceListNumText"}, _voiceActorText{this, "_cvText"};
  Part<Animator> _talkWindowAnimator{this, "_talkWindowAnim"}, _talkArrowAnimator{this, "_talkArrowAnim"};
  Part<TextElement> _talkWindowText{this, "_talkWindowText"}, _talkRiderText{this, "_talkRiderText"};

  Ref<MasterRiderRecord> _riderRow;
  std::vector<Talk> _talks;
  Ref<MasterRiderTalkInitFaceRecord> _restingFace;
  Ptr<StreamPlayer> _charaVoiceAudio;
  Ptr<RiderHomeMotionManager> _voiceRiderMotionManager;
  RiderTalkFace _face;
  bool _isVoicelistDone = false;

  std::vector<Ref<MasterRiderTalkVoiceRecord>> _lines;  // of the talk that is played
  std::size_t _lineIndex = 0;
  TalkState _state = TalkState::NONE;
  float _timer = 0, _typingSeconds = 0;
  std::uint32_t _motionNo = 0;
  bool _awaitsPose = false, _waitsAFrame = false;
};

}  // namespace velden
