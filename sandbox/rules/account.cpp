// The account, and what the title asks.
#include "api/account/account.h"

#include "api/home/home.h"
#include "api/home/home_calls.h"
#include "api/shared/content_release.h"
#include "api/system/system.h"
#include "sandbox/game_servers.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/progress.h"
#include "sandbox/players.h"
#include "sandbox/rules/arena.h"
#include "sandbox/rules/gacha_pools.h"
#include "sandbox/rules/rankings.h"
#include "sandbox/rules/user.h"
#include "storage/local_save_manager.h"

namespace velden::sandbox {

VELDEN_RULE(SystemMaintenanceCheck) { out.IsMaintenance = GameServers::Current().isUnderMaintenance; }

VELDEN_RULE(TitleBannerExternalLink) {
  String web = GameServers::Current().address() + "/web/";
  Append(out.BannerListArray, {1, web + "banners/news.png", web + "posts/index.html"});
  Append(out.BannerListArray, {2, web + "banners/movie.png", web + "opening/index.html"});
}

VELDEN_RULE(UserRegister) {
  player = NewPlayer();
  out = {player.id, player.password};
}

// A player who has played here before can come back. Servers without any player accept anybody who has an account.
VELDEN_RULE(UserLogin) {
  auto isHe = [&in](const Player& who) { return who.id == in.UserId && who.password == in.Password; };
  if (auto former = GameServers::Current().FindFormerPlayer(isHe)) player = *former;
  if (player.id.IsNullOrEmpty() && !in.UserId.IsNullOrEmpty()) {
    player = NewPlayer();
    player.id = in.UserId;
    player.password = in.Password;
  }
  if (player.id.IsNullOrEmpty() || player.id != in.UserId || player.password != in.Password)
    throw Refusal{{static_cast<std::int32_t>(EnumErrorCode::ACCOUNT_UNKNOWN),
                   "認証エラー",
                   "アカウントが見つかりません。\n\nほかの端末に引き継いだデータは、\n引き継ぎ先の端末で遊べます。",
                   Refusal::TO_TITLE,
                   {}}};
  if (std::exchange(player.isTransferred, false)) player.transferCode = player.transferPassword = "";
  out.AccessToken = player.token = LocalSaveManager::RandomDigits(32);
  NoteLogin(player);
  AcceptHeldDrawIfAny(player);
  out.GroupRankingInfo = AdvanceGroupRanking(player);
  SendArenaRankRewards(player);
  out.UserId = player.id;
  out.GameId = GameId;
  out.PlayerName = player.name;
  out.ContentReleaseListArray = ReleasedContents(player);
  out.ShowsSpecialBanners = true;  // banners may lead to pages
  out.TutorialStep = player.tutorialStep;
  out.CompletedOperationsArray = player.forcedOperations.ToArray();
}

VELDEN_RULE(UserMigrationCreate) {
  Require(in.Password.Length() >= 6 && in.Password.Length() <= 12, "パスワードは、6～12文字で入力してください。");
  player.transferPassword = in.Password;
  out.MigrationCode = player.transferCode = LocalSaveManager::RandomDigits(12).ToUpper();
}

// The device that gave the code can't log in any more. The answer may be lost, so the code works, and gives the same
// account, until the new device has logged in.
VELDEN_RULE(UserMigrationExecute) {
  auto isHis = [&in](const Player& who) {
    return !who.transferCode.IsNullOrEmpty() && in.MigrationCode.ToUpper() == who.transferCode &&
           in.Password == who.transferPassword;
  };
  if (auto former = GameServers::Current().FindFormerPlayer(isHis)) player = *former;
  Require(isHis(player), "引き継ぎコード、またはパスワードが\n正しくありません。");
  if (!std::exchange(player.isTransferred, true)) {
    player.token = "";
    player.password = LocalSaveManager::RandomDigits(32);
  }
  out = {player.id, player.password};
}

VELDEN_RULE(UserTermsOfServiceCheck) {
  if (!player.hasAgreed) throw Refusal{{.code = 10014}};
}
VELDEN_RULE(UserTermsOfServiceUpdate) { player.hasAgreed = true; }

VELDEN_RULE(UserMessageRead) {}  // there are no warnings to read

VELDEN_RULE(ContentView) {
  auto released = FindById(ReleasedContents(player), &CommonAllContentRelease::ContentReleaseId, in.ContentReleaseId);
  Require(static_cast<bool>(released), "まだ解放されていません。");
  player.contentViews.RemoveAll([&](auto& view) { return view->ContentReleaseId == in.ContentReleaseId; });
  Append(player.contentViews, {in.ContentReleaseId, std::max(in.ViewRelease, released->ViewRelease)});
}

}  // namespace velden::sandbox
