#include "models/sound/model_sound_clip.h"

#include "models/character/model_states.h"
#include "sound/players/sound_player.h"

namespace velden {

bool ReadSetting(const Json& from, ModelSoundClip::RequestedSound& to) {
  return SettingReader(from)
      .Read("playCategory", to.category)
      .Read("reqNo", to.soundNumber)
      .Read("isMute", to.isMute)
      .Read("offset", to.offset)
      .Read("isFollow", to.follows)
      .Read("playStateName", to.stateName)
      .Done();
}
bool ReadSetting(const Json& from, ModelSoundClip& to) { return ReadSetting(from, to.sounds); }
VELDEN_TIMELINE_CLIP("modelSound", ModelSoundClip)

namespace {

// A model's name shows its kind.
bool ModelPlays(const String& modelName, AUDIO_CATEGORY category) {
  using enum AUDIO_CATEGORY;
  auto isAmong = [&](std::initializer_list<AUDIO_CATEGORY> list) { return std::ranges::count(list, category) > 0; };
  if (modelName.Contains("pl_"))
    return isAmong({ARMOR, RIDER_FOOTSTEPS, RIDER_VOICE, RIDER_CORE, COMMON, RIDER_EFFECT_CHANGE, RIDER_VOICE_SEASON,
                    RIDER_CORE_SEASON, RIDER_EFFECT_CHANGE_EX, RIDER_EFFECT_CHANGE_COMMON_EX, RIDER_CORE_TAG});
  if (modelName.Contains("mo_"))
    return isAmong({COMMON, MONSTER, MONSTER_EFFECT_CHANGE, MONSTER_EFFECT_CHANGE_EX, MONSTER_EFFECT_CHANGE_COMMON_EX});
  return isAmong({WEAPON, WEAPON_COMMON});
}

SoundPlayer* FindModelPlayer(const GameObject& model, AUDIO_CATEGORY category) {
  for (SoundPlayer* player : model.GetInChildren<SoundPlayer>(/*inactiveToo=*/true))
    if (player->Sounds() && ModelPlays(player->gameObject().name, category)) return player;
  SoundLog::Warning("AudioRequestを取得できません。\nオブジェクト名 : {0}\nカテゴリー : {1}", model.name,
                    NameOf(category));
  return nullptr;
}

bool IsInSoundState(const GameObject& model, const String& stateName) {
  auto* states = model.Get<ModelStates>();
  if (!states || stateName == Audio::AnyModelState) return true;
  auto names = states->StateNames();
  auto found = std::ranges::find(names, stateName);
  return states->StateIndex == (found == names.end() ? -1 : found - names.begin());
}

// Null: the category always plays from the model's own set.
Ref<AudioResource> AudioAttributeChange::* AttributeTableOf(AUDIO_CATEGORY category) {
  using enum AUDIO_CATEGORY;
  if (category == MONSTER_EFFECT_CHANGE_EX || category == RIDER_EFFECT_CHANGE_EX)
    return &AudioAttributeChange::ownTable;
  if (category == MONSTER_EFFECT_CHANGE_COMMON_EX || category == RIDER_EFFECT_CHANGE_COMMON_EX)
    return &AudioAttributeChange::commonTable;
  return nullptr;
}

}  // namespace

void ModelSoundClip::Play(GameObject& owner, const AudioAttributeChange& change) const {
  for (const RequestedSound& param : sounds) {
    if (!IsInSoundState(owner, param.stateName)) continue;
    SoundPlayer* player = FindModelPlayer(owner, param.category);
    AudioPlace place{&owner, param.offset, param.follows};
    if (!player)
      SoundLog::Info("AudioRequestが設定されていません");
    else if (!owner.activeSelf())
      return;
    else if (param.isMute)
      SoundLog::Info("ミュート設定が有効のため再生しません : {0}", player->gameObject().name);
    else if (auto table = AttributeTableOf(param.category); table && change.IsChanged())
      player->Request(param.soundNumber, -1, place, param.category, change.*table);
    else
      player->Request(
          param.soundNumber,
          {.place = place, .category = param.category, .attribute = change.attribute, .level = change.level});
  }
}

bool ModelSoundClip::UsesAttributeTables() const {
  return std::ranges::any_of(sounds, [](auto& param) { return AttributeTableOf(param.category) != nullptr; });
}

void ModelSoundClip::KeyOff(GameObject& owner) const {
  for (const RequestedSound& param : sounds) {
    if (SoundPlayer* player = FindModelPlayer(owner, param.category))
      player->StopAll(&owner);
    else
      SoundLog::Info("AudioRequestが設定されていないのでKeyOffできません。");
  }
}

}  // namespace velden
