// The recorded lines of the current script, each played with its text. A text is silent if it has no recording, if that
// hasn't loaded yet, or if the player has muted voices. Nothing waits for it.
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
  void SetSpeaker(const String& name) { _speaker = name; }  // as written in the script
  bool Begin(std::string_view text);                        // false: it stays silent
  void Stop();
  void SetPaused(bool isPaused) const;  // pauses the current line, or lets it go on
  bool IsSpeaking() const;
  bool WillSpeakNext(std::span<const ScriptItem> script) const;  // whether the next text will be heard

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
