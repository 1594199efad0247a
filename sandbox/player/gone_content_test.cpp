#include "sandbox/player/gone_content.h"

#include <set>

#include "api/account/account.h"
#include "api/box/presents.h"
#include "api/gacha/gacha_calls.h"
#include "api/observation/observation_calls.h"
#include "api/quest/battle_logs.h"
#include "api/quest/battle_start.h"
#include "api/quest/progress.h"
#include "api/shared/item.h"
#include "api/testing/answers.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_logs.h"
#include "api/tower/tower_calls.h"
#include "basics/id.h"
#include "net/codec/json.h"
#include "net/network_error.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/stored_player.h"
#include "sandbox/rule.h"
#include "sandbox/testing/sandbox_test.h"

namespace velden::sandbox {
namespace {

// Makes each stored text of a player name something unknown, one after the other: one text of each place, and of each
// type there.
template <class Visit>
void ForEachText(Ref<Player>& player, Visit visit) {
  std::set<std::string> seen;
  auto lose = [&](String& text, const std::string& place) {
    if (!IsId(text) || !seen.insert(place).second) return;
    String before = std::exchange(text, "last_years");
    visit(place);
    text = before;
  };
  auto visitPart = [&](const Codec& codec, Ref<void>& part, const std::string& place) {
    if (!part) return;
    if (codec.kind == WireKind::ARRAY) {
      if (codec.element->kind == WireKind::TEXT)
        for (auto& text : As<Array<String>>(&part)) lose(text, place + "[]");
      return;
    }
    auto at = [&](const CodecField& field) { return static_cast<char*>(part.get()) + codec.OffsetOf(field); };
    std::string type;
    for (auto& field : codec.Fields())
      if (field.name == "type" || field.name == "ItemType") type = std::to_string(As<std::uint32_t>(at(field)));
    for (auto& field : codec.Fields())
      if (field.codec->kind == WireKind::TEXT)
        lose(As<String>(at(field)), place + type + "." + std::string(field.name));
  };
  ForEachPart(PlayerCodec(), As<Ref<void>>(&player), "", visitPart);
}

class GoneTest : public SandboxTest {
 protected:
  template <class Input>
  ServerCall Call(const Input& input) {
    return {.path = "api/" + std::string(Input::Endpoint), .body = Encode(New<Input>(input)), .token = "token"};
  }
};

TEST_F(GoneTest, WhateverHasLeftTheTablesNoCallFailsForIt) {
  constexpr auto Tower = "hoshimi";
  constexpr auto Solo = static_cast<std::uint32_t>(EnumRaidBattleType::SOLO_RAID_BATTLE);
  player = PlayerInTower(30, 10000);
  player.token = "token";
  InputRaidBattleStart raid{.MasterTowerId = Tower,
                            .RaidBattleType = Solo,
                            .SupportPartyUserId = "",
                            .StaminaBonusId = "1倍",
                            .BlessArray = Array<Ref<CommonAllItem>>::Empty()};
  for (auto& begun :
       {Call(InputTowerStart{Tower, Array<Ref<CommonAllItem>>::Empty()}), Call(InputTowerEnd{Tower, 1}), Call(raid),
        Call(InputGachaRetryExecute{"gacha_choice", "gacha_choice_5"}),
        Call(InputQuestBattleStart{"daily_book_normal", Number(EnumQuestCategory::DAILY_QUEST), 1, false, nullptr})})
    ASSERT_EQ(server.game.Post(begun).status, 200) << begun.path;
  server.game.Change([](Player& who) { MeetGroupBoss(who, *who.towers[0]); });

  InputTowerResource tower{Tower, true, true, true, true};
  InputRaidResource raids{Tower, true, true, true, true};
  const ServerCall calls[] = {
      Call(InputUserLogin{.UserId = player.id, .Password = player.password}),
      Call(InputQuestProgress{}),
      Call(InputRaidProgress{}),
      Call(tower),
      Call(raids),
      Call(InputTowerStart{Tower, Array<Ref<CommonAllItem>>::Empty()}),
      Call(InputObservationList{}),
      Call(InputGachaRetryDecide{}),
      Call(InputBoxPresentFullOpen{}),
  };
  auto whole = New<Player>(CopyOf(player));
  ForEachText(whole, [&](const std::string& place) {
    if (place == ".token" || place == ".id" || place == ".password") return;
    for (const ServerCall& call : calls) {
      player = CopyOf(*whole);
      ServerAnswer given = server.game.Post(call);
      if (given.status != 200) EXPECT_NE(DecodeJson<ErrorRecord>(given.body)->code, 500) << place << " " << call.path;
    }
  });
}

}  // namespace
}  // namespace velden::sandbox
