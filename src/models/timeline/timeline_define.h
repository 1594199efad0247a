// The names of the objects and tracks of a staged action.
#pragma once
#include "engine/values/enums.h"

namespace velden {

struct TimelineDefine {
  VELDEN_ENUM_IN(TIMELINE_TYPE, MOTION, EFFECT, SOUND, EFFECT_TAG, SOUND_TAG, NUM)

  static constexpr auto MotTimelineName = "mot_Timeline";
  static constexpr auto EfTimelineName = "ef_Timeline";
  static constexpr auto SnTimelineName = "sn_Timeline";

  // Tracks that are bound to an object.
  static constexpr auto RiderTrackName = "ライダー";
  static constexpr auto MonsterTrackName = "モンスター";
  static constexpr auto PlayerCameraTrackName = "プレイヤーカメラ";
  static constexpr auto EnemyCameraTrackName = "エネミーカメラ";
  static constexpr auto EffectTrackName = "エフェクト用タイムライン";
  static constexpr auto EffectTrackNameTag = "エフェクト用タイムライン(タッグ)";
  static constexpr auto SoundTrackName = "サウンド用タイムライン";
  static constexpr auto SoundTrackNameTag = "サウンド用タイムライン(タッグ)";
  static constexpr auto MainWeaponTrackName = "メイン武器";
  static constexpr auto SubWeaponTrackName = "サブ武器";
  // Formerly UNIT_ACTION_RIDER_FAMALE_TRACK_NAME.
  static constexpr auto UnitActionRiderFemaleTrackName = "女　ライド";
  static constexpr auto UnitActionRiderManTrackName = "男　ライド";

  // Tracks of data.
  static constexpr auto StateChangeTrackName = "StateChange";
  static constexpr auto HeightFixTrackName = "HeightFix";
  static constexpr auto TinyChainOnOffTrackName = "TinyChainOnOff";
  static constexpr auto CameraOffsetTrackName = "CameraOffset";
  static constexpr auto ModelTransparentTrackName = "ModelTransparent";
  static constexpr auto JointFixTrackName = "JointFix";
  static constexpr auto TimelineEventTrackName = "イベント";
  static constexpr auto MemoryStoneMessageEventName = "発動メッセージ";

  static constexpr auto TimelineCameraName = "TimelineCamera";
  static constexpr float NearClip = 0.01f, FarClip = 6000;

  static String MotionIdOf(const String& motPath);  // "0104" of ".../tl_pl_com_btl_0104"
};

}  // namespace velden
