// What a release publishes is also read by installed apps that aren't updated yet.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/assets/content.h"
#include "engine/values/json.h"

namespace velden {
namespace {

namespace fs = std::filesystem;

// By the kind of file, as in "NAME.action.json".
const std::pair<const char*, std::string_view> PublishedWords[] = {
    {".action",
     "attr bones clip clips col control curves duration easeIn effectPrefab effSetting effSettingBase "
     "effSettingIndividual efTimelineAsset efTimelineAssetTag emEffectSettingAsset emEffectSettingAssetTag fType id "
     "isBase isRelationType jointFix light modelSound motion motTimelineAsset name objectModelList offset omId "
     "omTrackId parentType playCategory plEffectSettingAsset plEffectSettingAssetTag reqNo rotation scale "
     "snTimelineAsset snTimelineAssetTag start stateChange targetType timelineEffectObjectList trackName tracks"},
    {".bank",
     "AEGAttackTime AEGReleaseTime attribute attribute2 buses busNo clip comment delayTime elements filterFreq "
     "filterType flangingTime level pitch programs randomPitchHigh randomPitchLow"},
    {".grounding", "heelHeight scale typeId typeName"},
    {".layout", "monsterPos parentPos partyLayouts pos riderPos rotation unitLayouts unitPosList"},
    {".model",
     "at battleMonsterPosOffset bodyChainAsset colG colR damping hairChainAsset inertia joint joints MonsterAtariSize "
     "monsterColorSettingAsset monsterScale monsterSizeType mRideAngLimitDown mRideAngLimitOver mRideAngLimitUp "
     "mRideAngLimitY mRideAngLimitZ mRideAngSpeed mSaddleAngRatio name radius rideParameter saddleName shadeScale "
     "spheres spring strands tailChainAsset"},
    {".offsets",
     "_name _position _rotation attackOffset chaseObjAttackName chaseObjStorageName offsetInfoList storageOffset "
     "storageRotateAdjust storageScaleAdjust wType"},
    {".scenemusic",
     "AfterSceneName BeforeSceneName ConditionalSceneBgmList ReqNo SceneBgmList SceneName SnapshotId TransitionTime"},
    {".sounds",
     "bankAsset bookingTimer command comment every free00 free01 free02 free15 global id01 id02 limit note pitch "
     "program reqNo rows vol"},
    {".states", "_effectPrefab _effectTrans bone scale stateName"},
    {".streams",
     "clip command comment every free00 free01 free02 global id01 killTime limit note pitch reqNo rows time vol"},
    {".talkeffects", "EffectName FollowBone Position PrefabName PresetName Presets Scale TalkEffectParameters"},
    {".talkids",
     "label_color mons_id name path SceneBgmList SceneEffectList SceneMessageSoundList SceneSilhouetteList sound_id "
     "talk_mons_id"},
    {".timeline", "activation clips curves duration name object start tracks"},
};

void ExpectPublished(const Json& from, const std::string& known, const std::string& file) {
  for (auto& [word, value] : from.items()) {
    EXPECT_TRUE(from.is_array() || known.find(" " + word + " ") != known.npos)
        << file << " says \"" << word
        << "\", which installed apps don't know. What the code renames keeps its published "
        << "name in the files: Read(\"old\", to.renamed). Only what is truly new is added above.";
    bool isFree = word == "bones" || word == "curves" || word.ends_with("ffectPrefab");  // names, times, a template
    if (!isFree && value.is_structured()) ExpectPublished(value, known, file);
  }
}

TEST(PublishedWordsTest, NoneIsRenamed) {
  std::set<std::string> kindsRead;
  for (const fs::path& root : {Content::Root(), Content::BuildFolder() / "made"})
    for (const fs::path& file : fs::recursive_directory_iterator(root))
      for (auto& [kind, words] : PublishedWords)
        if (file.extension() == ".json" && file.stem().extension() == kind) {
          ExpectPublished(Json::parse(std::ifstream(file)), " " + std::string(words) + " ", file.filename());
          kindsRead.insert(kind);
        }
  EXPECT_EQ(kindsRead.size(), std::size(PublishedWords));
}

// Installed apps take a screen from the download, and all that it begins as or shows from their own files. They have
// magenta in place of these, which came later.
constexpr std::string_view LaterParts =
    " UI/BattleArena/Image/challengers UI/Common/Image/night UI/Common/Prefab/OverflowNote UI/Kit/Night "
    "UI/Parts/Prefab/FavoriteTag UI/Parts/Prefab/RankingStep UI/Parts/Prefab/RunningTag UI/Tower/Image/roof "
    "UI/Tower/Image/tower ";
// Those that name them all the same: no app takes these from the download, or none that lacks their parts.
constexpr std::string_view OwnTemplates =
    " BattleCalls BornAnim ChapterRelease DiscoveryEgg LevelUpPopup Night RankingPyramid ResultCover RewardShelves "
    "TopClearResult TowerHome ";

bool IsIn(std::string_view list, const std::string& name) { return list.find(" " + name + " ") != list.npos; }

void ExpectNoLaterPart(const Json& from, const std::string& file) {
  if (from.is_string())
    EXPECT_FALSE(IsIn(LaterParts, from)) << file << " names " << from << ", which installed apps lack: \"newer\"";
  if (from.is_structured())
    for (auto& [key, value] : from.items())
      if (from.is_array() || key != "newer") ExpectNoLaterPart(value, file);
}

TEST(PublishedWordsTest, DownloadedScreensNeedNoLaterParts) {
  for (const fs::path& file : fs::recursive_directory_iterator(Content::Root() / "UI"))
    if (file.extension() == ".json" && !IsIn(OwnTemplates, file.stem()))
      ExpectNoLaterPart(Json::parse(std::ifstream(file)), file.filename());
}

}  // namespace
}  // namespace velden
