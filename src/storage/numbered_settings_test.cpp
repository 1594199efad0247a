#include "storage/numbered_settings.h"

#include <gtest/gtest.h>

#include "basics/utility.h"
#include "storage/testing/saves.h"

namespace velden {
namespace {

TEST(NumberedSettingsTest, FlagsAndNumbersAreStored) {
  Saves saves;
  using Settings = NumberedSettings;
  Ref<Settings> settings = Settings::Make(1, 4);
  settings->SetFlag(0, true);
  settings->SetInteger(3, -7);
  settings->SetInteger(4, 1);
  Settings::Save("eco.dat", settings);
  Ref<Settings> read = Settings::Load("eco.dat");
  EXPECT_TRUE(read->GetFlag(0) && read->GetInteger(3) == -7 && read->integers.Count() == 4);
  EXPECT_TRUE(!read->GetFlag(1) && read->GetInteger(4) == -1);
  EXPECT_FALSE(Settings::Load("none.dat"));
  LocalSaveManager::Save("eco.dat", "\x93\xC3", LocalSaveManager::SavePath());
  EXPECT_FALSE(Settings::Load("eco.dat"));
}

}  // namespace
}  // namespace velden
