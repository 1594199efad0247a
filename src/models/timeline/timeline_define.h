// The names of the objects and tracks of a staged action.
#pragma once
#include "engine/values/enums.h"

namespace velden {

struct TimelineDefine {
  VELDEN_ENUM_IN(TIMELINE_TYPE, MOTION, EFFECT, SOUND, EFFECT_TAG, SOUND_TAG, COUNT)

  static constexpr auto MotionTimelineName = "mot_Timeline";
  static constexpr auto EffectTimelineName = "ef_Timeline";
  static constexpr auto SoundTimelineName = "sn_Timeline";

  // Tracks that are bound to an object.
  static constexpr auto RiderTrackName = "ライダー";
  static constexpr auto MonsterTrackName = "モンスター";
  static constexpr auto PlayerCameraTrackName = "プレイヤーカメラ";
  static constexpr auto EnemyCameraTrackName = "エネミーカメラ";
  static constexpr auto EffectTrackName = "エフェクト用タイムライン";
  static constexpr auto TagEffectTrackName = "エフェクト用タイムライン(タッグ)";
  static constexpr auto SoundTrackName = "サウンド用タイムライン";
  static constexpr auto TagSoundTrackName = "サウンド用タイムライン(タッグ)";
  static constexpr auto MainWeaponTrackName = "メイン武器";
  static constexpr auto SubWeaponTrackName = "サブ武器";
  static constexpr auto UnitActionRiderFemaleTrackName = "女　ライド";
  static constexpr auto UnitActionRiderMaleTrackName = "男　ライド";

  // Tracks of data.
  static constexpr auto StateChangeTrackName = "StateChange";
  static constexpr auto HeightFixTrackName = "HeightFix";
  static constexpr auto ChainSwitchTrackName = "TinyChainOnOff";
  static constexpr auto CameraOffsetTrackName = "CameraOffset";
  static constexpr auto ModelTransparentTrackName = "ModelTransparent";
  static constexpr auto JointFixTrackName = "JointFix";
  static constexpr auto TimelineEventTrackName = "イベント";
  static constexpr auto MemoryStoneMessageEventName = "発動メッセージ";

  static constexpr auto TimelineCameraName = "TimelineCamera";
  static constexpr float NearClip = 0.01f, FarClip = 6000;

  static String MotionIdOf(const String& path);  // "0104" of ".../tl_pl_com_btl_0104"
};

}  // namespace velden
