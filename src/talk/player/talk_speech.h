// The recorded lines of the script that is played. Each is heard with the text that it speaks; a text without one, or
// whose recording has not arrived yet, is silent, and nobody waits for it. So are all while the player mutes voices.
#pragma once
#include <span>
#include <vector>

#include "engine/objects/ptr.h"
#include "engine/values/string.h"

namespace velden {

class StreamPlayer;
class RiderFace;
class GameObject;
struct ScriptItem;

class TalkSpeech {
 public:
  static String TableOf(const String& scriptPath);  // its rows have the text as `note` and the speaker as `comment`

  void Load(const String& scriptPath, GameObject& under);
  void SetSpeaker(const String& name) { _speaker = name; }  // as the script writes it
  bool Begin(std::string_view text);                        // false: it stays silent
  void Stop();
  void SetPaused(bool isPaused) const;  // as long as it is, the line waits where it is
  bool IsSpeaking() const;
  bool WillSpeakNext(std::span<const ScriptItem> script) const;  // the next text there will be spoken

  // The lips of these faces move until the voice has ended.
  void MoveLipsUntilEnd(const std::vector<Ptr<RiderFace>>& faces);
  void Update();

 private:
  std::int32_t LineOf(const String& speaker, std::string_view text) const;  // 0: there is none

  Ptr<StreamPlayer> _lines;
  String _speaker = "";
  std::int32_t _line = 0;
  std::vector<Ptr<RiderFace>> _lips;
};

}  // namespace velden
