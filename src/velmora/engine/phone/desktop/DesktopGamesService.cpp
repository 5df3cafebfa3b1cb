#include "velmora/engine/phone/desktop/DesktopGamesService.h"

#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

std::shared_ptr<IGamesService> IGamesService::MakeDefault() { return std::make_shared<DesktopGamesService>(); }

void DesktopGamesService::SignIn(GamesSignInStatus status, const std::function<void(GamesSignInStatus)>& receiver) {
	isSignedIn = isSignedIn || status == GamesSignInStatus::Success;
	MainThread::Post([receiver, status] { receiver(status); });
}

void DesktopGamesService::RequestServerSideAccess(
	bool, const std::vector<GamesAuthScope>&, std::function<void(const Access&)> receiver) {
	MainThread::Post([receiver, access = access] { receiver(access); });
}

} // namespace velmora
