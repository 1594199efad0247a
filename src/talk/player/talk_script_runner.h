// Reads a script for the player: loads what its header names, and starts its items one after another.
#pragma once
#include "talk/player/talk_script_variables.h"

namespace velden {

class TalkScriptManager;

// For developers' screens.
struct TalkAutoPace {
  float WaitTime = 1.5f, Speed = 3;
};

class TalkScriptRunner {
 public:
  explicit TalkScriptRunner(TalkScriptManager& player);

  void SetScript(std::string_view script);
  bool IsLoading() const;  // what the header names is still loading
  void ApplyCover();       // covers or uncovers the screen, as the header says
  bool ReadUntilHeld();    // reads on until a tag holds the script; false: the script ended first

  void StopTrustVoiceRequest();
  void StopAllSound();

  TalkAutoPace AutoPace;
  bool ShowsLineNumbers = false;

 private:
  void ApplyHeader(const TalkScript& script);
  std::shared_ptr<BaseTalkTag> MakeTag(const ScriptItem& item);

  void LoadResources(const std::vector<ScriptItem>& entries);
  void LoadSound(const String& kind, const String& id);
  void LoadRider(const String& id);
  void LoadMonster(const String& id);
  void LoadSprite(const String& type, const String& id);
  void Load(Task load);
  template <class Request>
  Ptr<Request> MakeSoundObject(const String& name, const String& path, const String& fallback = {});

  TalkScriptManager& _scriptPlayer;
  TalkScriptVariables& _variables;
  std::vector<StartedTask> _loads;  // a load that has failed also counts as over
};

}  // namespace velden
