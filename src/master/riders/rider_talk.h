// What riders say on the home screen and in their profile.
#pragma once
#include "engine/values/enums.h"
#include "master/table.h"

namespace velden {

struct MasterRiderCategory;
struct MasterRiderTalkMotion;
struct MasterRiderTalkParts;
struct MasterRiderTalkVoice;

VELDEN_ENUM(EnumRiderMotionEye, NONE, DEFAULT, NORMAL, NORMAL_2, NORMAL_3, ANGRY, ANGRY_2, ANGRY_3, SAD, SAD_2, SAD_3,
            DAMAGE, SMILE, SURPRISED, AMAZED, COMICAL, EX3, EX4, EX5, RELAX, EX1, EX2, MAX)
VELDEN_ENUM(EnumRiderMotionEyeDirection, STRAIGHT, LEFT = 3, RIGHT, MAX, UP, DOWN)
VELDEN_ENUM(EnumRiderMotionMouse, NONE, DEFAULT, NORMAL, NORMAL2, NORMAL3, ANGRY, ANGRY2, ANGRY3, GLAD, GLAD2, GLAD3,
            LAUGH, LAUGH2, LAUGH3, EAT, EAT2, EAT3, EX1, EX3, EX5, DAMAGE, SMILE_TOOTH, AMAZED, EX2, EX4, EX6, EX10,
            EX14, EX7, EX11, EX8, EX12, EX9, EX13, MAX)
VELDEN_ENUM(EnumRiderMotionPose, NONE, DEFAULT, F_ANIM_0010, F_ANIM_0011, F_ANIM_0012, F_ANIM_0013, F_ANIM_0014,
            F_ANIM_0015, M_ANIM_0010, M_ANIM_0011, M_ANIM_0012, M_ANIM_0013, M_ANIM_0014, M_ANIM_0015, MAX)

struct MasterRiderTalkRecord {
  String Id;
  String RiderCategoryId;      // whose trust the rider uses
  std::uint32_t TrustLv{};     // 0: at any level
  std::uint32_t MotionPose{};  // EnumRiderMotionPose
  String Voice;                // its lines
  std::uint32_t GreetFlag{};   // 1: a greeting
  MasterRiderCategory& RiderCategoryIdTable() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderTalkVoice& VoiceTable() const { return TableOf<MasterRiderTalkVoice>(); }
};
struct MasterRiderTalk : Table<MasterRiderTalk, &MasterRiderTalkRecord::Id> {};

// A talk with a season: it comes back every year.
struct MasterRiderTalkLimitedTalkRecord {
  String Id;
  String RiderCategoryId;
  std::uint32_t TrustLv{};
  std::uint32_t MotionPose{};
  String Voice;              // its lines, and the name of its own voice stream
  String VoiceResourcePath;  // below the rider's folder of voices
  std::uint32_t GreetFlag{};
  std::uint32_t StartDate{};
  std::uint32_t EndDate{};
  MasterRiderCategory& RiderCategoryIdTable() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderTalkVoice& VoiceTable() const { return TableOf<MasterRiderTalkVoice>(); }
};
struct MasterRiderTalkLimitedTalk : Table<MasterRiderTalkLimitedTalk, &MasterRiderTalkLimitedTalkRecord::Id> {};

// The lines of a talk, in the order of the file.
struct MasterRiderTalkVoiceRecord {
  String Id;
  String Number;
  String CharacterName;
  std::uint32_t VoiceId{};  // 0: text without a voice
  String Text;
  String Motion;  // the face
  MasterRiderTalkMotion& MotionTable() const { return TableOf<MasterRiderTalkMotion>(); }
};
struct MasterRiderTalkVoice
    : Table<MasterRiderTalkVoice, &MasterRiderTalkVoiceRecord::Id, &MasterRiderTalkVoiceRecord::Number> {};

// A face.
struct MasterRiderTalkMotionRecord {
  String Id;
  std::uint32_t MotionEye{};           // EnumRiderMotionEye
  std::uint32_t MotionEyeDirection{};  // EnumRiderMotionEyeDirection
  std::uint32_t MotionMouse{};         // EnumRiderMotionMouse: the mouth
  String MotionParts;
  MasterRiderTalkParts& MotionPartsTable() const { return TableOf<MasterRiderTalkParts>(); }
};
struct MasterRiderTalkMotion : Table<MasterRiderTalkMotion, &MasterRiderTalkMotionRecord::Id> {};

// The face between two talks.
struct MasterRiderTalkInitFaceRecord {
  String MasterRiderCategoryId;
  std::uint32_t MotionEye{};
  std::uint32_t MotionEyeDirection{};
  std::uint32_t MotionMouse{};
  String MotionParts;
  MasterRiderCategory& MasterRiderCategoryIdTable() const { return TableOf<MasterRiderCategory>(); }
  MasterRiderTalkParts& MotionPartsTable() const { return TableOf<MasterRiderTalkParts>(); }
};
struct MasterRiderTalkInitFace : Table<MasterRiderTalkInitFace, &MasterRiderTalkInitFaceRecord::MasterRiderCategoryId> {
};

struct MasterRiderTalkPartsRecord {
  String Id;
  String PartsStr;  // a state of the model; empty changes nothing
};
struct MasterRiderTalkParts : Table<MasterRiderTalkParts, &MasterRiderTalkPartsRecord::Id> {};

}  // namespace velden
