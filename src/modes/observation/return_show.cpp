#include "modes/observation/return_show.h"

#include "engine/objects/world.h"
#include "frame/input/input_locks.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/sub_screen.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "sound/players/stream_player.h"
#include "sound/sound_numbers.h"
#include "state/modes/observation_manager.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(ObservationReturnShow, "ObservationReturnedSpriteAnim")

Task ObservationReturnShow::Setup(int teamIndex) {
  constexpr float LongestWait = 5;
  _jingles = gameObject().GetOrAdd<StreamPlayer>();
  co_await _jingles->LoadAndWait("Sound/se/jingle_str/snd_jingle_str_stqr");
  auto teams = ObservationManager::Instance()->Members;
  for (int i = 0; i < _tags.Count(); ++i) {
    auto member = teams ? teams->MemberAt(teamIndex, i) : nullptr;
    bool isThere = member && member->RiderInfo && member->TavrinInfo;
    _tags[i]->gameObject().SetActive(isThere);
    if (!isThere) continue;
    auto rider = MasterRiderCategory::Instance().Find(member->RiderInfo->MasterRiderCategoryId);
    auto tavrin = MasterTavrinCategory::Instance().Find(member->TavrinInfo->MasterTavrinCategoryId);
    if (rider && tavrin) _tags[i]->Show(rider, tavrin);
  }
  for (float waited = 0; !IsReady() && waited < LongestWait; waited += World::Current().deltaTime) co_await NextFrame();
}

bool ObservationReturnShow::IsReady() const {
  return std::ranges::all_of(_tags, [](auto& tag) { return !tag->IsLoading(); });
}

Task ObservationReturnShow::Play(int teamIndex) {
  constexpr float HoldSeconds = 0.8f;
  {
    TouchBlock block;
    co_await Setup(teamIndex);
  }
  _staging->Begin();
  _jingles->Request(SoundNumbers::SndJingleStr::SND_JINGLERETURN);
  co_await _staging->Play(_spriteTimeline, "Return");
  co_await _staging->Wait(HoldSeconds);
  if (_staging->IsSkipped()) _jingles->StopAll();
}

Task ShowTeamReturn(int teamIndex) {
  SubScreen<ObservationReturnShow> show(ObservationReturnShow::PREFAB);
  co_await show->StartTask(show->Play(teamIndex)).AnyEnd();
}

}  // namespace velden
