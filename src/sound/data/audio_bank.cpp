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
  std::vector<AUDIO_ATTRIBUTE> attribute;
  std::vector<AUDIO_ATTRIBUTE2> attribute2;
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
      .Read("filterFreq", to.filterFrequency)
      .Read("filterGain", to.filterGain)
      .Read("filterQ", to.filterQ)
      .Read("AEGAttackTime", to.volumeAttackTime)
      .Read("AEGDecayTime", to.volumeDecayTime)
      .Read("AEGSustainRate", to.volumeSustainRate)
      .Read("AEGReleaseTime", to.volumeReleaseTime)
      .Read("AEGSustainLevel", to.volumeSustainLevel)
      .Read("PEGAttackTime", to.pitchAttackTime)
      .Read("PEGDecayTime", to.pitchDecayTime)
      .Read("PEGSustainRate", to.pitchSustainRate)
      .Read("PEGInitialLevel", to.pitchInitialLevel)
      .Read("PEGAttackLevel", to.pitchAttackLevel)
      .Read("PEGSustainLevel", to.pitchSustainLevel)
      .Read("PEGRange", to.pitchRange)
      .Done();
}

bool ReadSetting(const Json& from, AudioProgram& to) {
  return SettingReader(from)
      .Read("comment", to.comment)
      .Read("programNumber", to.programNumber)
      .Read("bus", to.bus)
      .Read("elements", to.elements)
      .Done();
}

bool ReadSetting(const Json& from, AudioBankBus& to) {
  return SettingReader(from).Read("busNo", to.busNumber).Read("level", to.level).Read("pitch", to.pitch).Done();
}

bool ReadSetting(const Json& from, AudioBankAsset& to) {
  SettingReader(from).Read("programs", to.programs).Read("buses", to.buses).Done();
  for (std::int32_t place = 0; AudioProgram & program : to.programs) {
    if (program.programNumber == -1) program.programNumber = place;
    ++place;
  }
  return true;
}

void ReadAsset(const AssetSource& from, Ref<AudioBankAsset>& to) { ReadSoundAsset(from, "bank", to); }

std::vector<const AudioBankElement*> AudioProgram::ElementsFor(std::int32_t keyNumber) const {
  std::vector<const AudioBankElement*> chosen;
  for (const AudioBankElement& element : elements)
    if (keyNumber == AllKeys || element.originalKey == keyNumber) chosen.push_back(&element);
  return chosen;
}

const AudioProgram* AudioBankAsset::FindProgram(std::int32_t programNumber) const {
  return FirstWith(programs, &AudioProgram::programNumber, programNumber);
}
const AudioProgram* AudioBankAsset::FindProgram(const String& comment) const {
  return FirstWith(programs, &AudioProgram::comment, comment);
}
const AudioBankBus* AudioBankAsset::FindBus(std::int32_t busNumber) const {
  return FirstWith(buses, &AudioBankBus::busNumber, busNumber);
}

}  // namespace velden
