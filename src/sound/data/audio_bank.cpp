#include "sound/data/audio_bank.h"

#include "sound/data/sound_reading.h"

namespace velden {

template <class Bit>
static std::int32_t JoinBits(const std::vector<Bit>& bits) {
  std::int32_t joined = 0;
  for (Bit bit : bits) joined |= static_cast<std::int32_t>(bit);
  return joined;
}

bool ReadSetting(const Json& from, AudioBankElement& to) {
  std::vector<AUDIO_ATTRI> attribute;
  std::vector<AUDIO_ATTRI2> attribute2;
  SettingReader reader(from);
  reader.Read("attribute", attribute).Read("attribute2", attribute2);
  to.attribute = JoinBits(attribute);
  to.attribute2 = JoinBits(attribute2);
  return reader.Read("clip", to.clip)
      .Read("level", to.level)
      .Read("randomLevelLow", to.randomLevelLow)
      .Read("randomLevelHigh", to.randomLevelHigh)
      .Read("pan", to.pan)
      .Read("randomPanLeft", to.randomPanLeft)
      .Read("randomPanRight", to.randomPanRight)
      .Read("delayTime", to.delayTime)
      .Read("flangingTime", to.flangingTime)
      .Read("originalKey", to.originalKey)
      .Read("pitch", to.pitch)
      .Read("randomPitchLow", to.randomPitchLow)
      .Read("randomPitchHigh", to.randomPitchHigh)
      .Read("filterType", to.filterType)
      .Read("filterFreq", to.filterFreq)
      .Read("filterGain", to.filterGain)
      .Read("filterQ", to.filterQ)
      .Read("AEGAttackTime", to.AEGAttackTime)
      .Read("AEGDecayTime", to.AEGDecayTime)
      .Read("AEGSustainRate", to.AEGSustainRate)
      .Read("AEGReleaseTime", to.AEGReleaseTime)
      .Read("AEGSustainLevel", to.AEGSustainLevel)
      .Read("PEGAttackTime", to.PEGAttackTime)
      .Read("PEGDecayTime", to.PEGDecayTime)
      .Read("PEGSustainRate", to.PEGSustainRate)
      .Read("PEGInitialLevel", to.PEGInitialLevel)
      .Read("PEGAttackLevel", to.PEGAttackLevel)
      .Read("PEGSustainLevel", to.PEGSustainLevel)
      .Read("PEGRange", to.PEGRange)
      .Done();
}

bool ReadSetting(const Json& from, AudioProgram& to) {
  return SettingReader(from)
      .Read("comment", to.comment)
      .Read("programNumber", to.programNumber)
      .Read("bus", to.bus)
      .Read("elements", to.allElements)
      .Done();
}

bool ReadSetting(const Json& from, AudioBankBus& to) {
  return SettingReader(from).Read("busNo", to.busNo).Read("level", to.level).Read("pitch", to.pitch).Done();
}

bool ReadSetting(const Json& from, AudioBankAsset& to) {
  SettingReader(from).Read("programs", to.allPrograms).Read("buses", to.AudioBankBusList).Done();
  for (std::int32_t place = 0; AudioProgram & program : to.allPrograms) {
    if (program.programNumber == -1) program.programNumber = place;
    ++place;
  }
  return true;
}

void ReadAsset(const AssetSource& from, Ref<AudioBankAsset>& to) { ReadSoundAsset(from, "bank", to); }

std::vector<const AudioBankElement*> AudioProgram::ElementsFor(std::int32_t keyNo) const {
  std::vector<const AudioBankElement*> elements;
  for (const AudioBankElement& element : allElements)
    if (keyNo == AllKeys || element.originalKey == keyNo) elements.push_back(&element);
  return elements;
}

const AudioProgram* AudioBankAsset::FindProgram(std::int32_t prgNo) const {
  return FirstWith(allPrograms, &AudioProgram::programNumber, prgNo);
}
const AudioProgram* AudioBankAsset::FindProgram(const String& comment) const {
  return FirstWith(allPrograms, &AudioProgram::comment, comment);
}
const AudioBankBus* AudioBankAsset::GetAudioBankBus(std::int32_t busNo) const {
  return FirstWith(AudioBankBusList, &AudioBankBus::busNo, busNo);
}

}  // namespace velden
