#include "game/app/SaveFailureNotice.h"

#include "game/save/DataPersistenceService.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double SecondsShown = 8;

} // namespace

void SaveFailureNotice::Start() {
	disposables.Add(dataService.savingFailed().Bind(this, [] {
		if (!AppLifecycle::Current().isQuitting()) ShowBanner().Forget();
	}));
}

Task<> SaveFailureNotice::ShowBanner() {
	// The failed write may end while the game shuts down. Then this wait is cancelled.
	co_await NextFrame();
	const Ref<Object> banner(&Templates::Get("SaveFailureBanner")->Instantiate());
	co_await Delay(SecondsShown);
	if (banner) banner->Destroy();
}

} // namespace critters
