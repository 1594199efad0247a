// The names of the objects and tracks of a staged action.
#pragma once
#include "engine/values/enums.h"

namespace velden {

struct TimelineDefine {
  VELDEN_ENUM_IN(TIMELINE_TYPE, MOTION, EFFECT, SOUND, EFFECT_TAG, SOUND_TAG, NUM)

  static constexpr auto MOT_TIMELINE_NAME = "mot_Timeline";
  static constexpr auto EF_TIMELINE_NAME = "ef_Timeline";
  static constexpr auto SN_TIMELINE_NAME = "sn_Timeline";

  // Tracks that are bound to an object.
  static constexpr auto RIDER_TRACK_NAME = "ライダー";
  static constexpr auto MONSTER_TRACK_NAME = "モンスター";
  static constexpr auto PLAYER_CAMERA_TRACK_NAME = "プレイヤーカメラ";
  static constexpr auto ENEMY_CAMERA_TRACK_NAME = "エネミーカメラ";
  static constexpr auto EFFECT_TRACK_NAME = "エフェクト用タイムライン";
  static constexpr auto EFFECT_TRACK_NAME_TAG = "エフェクト用タイムライン(タッグ)";
  static constexpr auto SOUND_TRACK_NAME = "サウンド用タイムライン";
  static constexpr auto SOUND_TRACK_NAME_TAG = "サウンド用タイムライン(タッグ)";
  static constexpr auto MAIN_WEAPON_TRACK_NAME = "メイン武器";
  static constexpr auto SUB_WEAPON_TRACK_NAME = "サブ武器";
  // Formerly UNIT_ACTION_RIDER_FAMALE_TRACK_NAME.
  static constexpr auto UNIT_ACTION_RIDER_FEMALE_TRACK_NAME = "女　ライド";
  static constexpr auto UNIT_ACTION_RIDER_MAN_TRACK_NAME = "男　ライド";

  // Tracks of data.
  static constexpr auto STATE_CHANGE_TRACK_NAME = "StateChange";
  static constexpr auto HEIGHT_FIX_TRACK_NAME = "HeightFix";
  static constexpr auto TINY_CHAIN_ON_OFF_TRACK_NAME = "TinyChainOnOff";
  static constexpr auto CAMERA_OFFSET_TRACK_NAME = "CameraOffset";
  static constexpr auto MODEL_TRANSPARENT_TRACK_NAME = "ModelTransparent";
  static constexpr auto JOINT_FIX_TRACK_NAME = "JointFix";
  static constexpr auto TIMELINE_EVENT_TRACK_NAME = "イベント";
  static constexpr auto MEMORY_STONE_MESSAGE_EVENT_NAME = "発動メッセージ";

  static constexpr auto TIMELINE_CAMERA_NAME = "TimelineCamera";
  static constexpr float NEAR_CLIP = 0.01f, FAR_CLIP = 6000;

  static String MotionIdOf(const String& motPath);  // "0104" of ".../tl_pl_com_btl_0104"
};

}  // namespace velden
