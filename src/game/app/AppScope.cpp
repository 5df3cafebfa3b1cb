#include "game/app/AppScope.h"

#include "game/app/AppDependencies.h"
#include "game/app/GameServices.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/EventChannels.h"
#include "game/shell/LoadOverlayView.h"
#include "game/shell/PreloaderView.h"
#include "velmora/engine/scene/World.h"
#include "velmora/platform/analytics/IAnalytics.h"

namespace critters {

void AppScope::List(Members& m) { m("preloaderView", preloaderView)("loadOverlayView", loadOverlayView); }

void AppScope::Build(std::shared_ptr<AppDependencies> appDependencies) {
	dependencies = std::move(appDependencies);
	scope_ = Make<Scope>();
	scope_->WhenDisposed([quitting = quitting] { EventChannels::Reset(*quitting); });
	scope_->WhenDisposed([dependencies = dependencies] { dependencies->Dispose(); });
	scope_->Instance(SharedFrom(preloaderView.get()));
	scope_->Instance(SharedFrom(loadOverlayView.get()));
	RegisterGameServices(*scope_, *dependencies);

	World& world = World::Current();
	world.WhenSceneEnded(world.SceneOf(object()), [scope = scope_] { scope->Dispose(); });
	scope_->Build();
}

void AppScope::OnPause(bool paused) {
	AppStateChangedEvent::Trigger(paused ? ApplicationState::Paused : ApplicationState::Focused);
	SendAnalytics("AppPause");
}

void AppScope::OnQuit() {
	*quitting = true;
	AppStateChangedEvent::Trigger(ApplicationState::Paused);
	SendAnalytics("AppQuit");
}

void AppScope::SendAnalytics(const char* eventId) const {
	if (dependencies) dependencies->analytics->SendEvent(eventId);
}

} // namespace critters
