#include "velmora/platform/remoteconfig/RemoteConfigEngineListener.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/World.h"

namespace velmora {

Ref<RemoteConfigEngineListener> RemoteConfigEngineListener::CreateWithObserver(
	std::weak_ptr<IEngineObserver> observer) {
	if (World::Current().Find<RemoteConfigEngineListener>()) {
		Log::Warning("A RemoteConfig Listener has already been created");
		return nullptr;
	}
	Object& object = Object::Make("RemoteConfigEngineListener");
	object.SurviveSceneLoads();
	auto& listener = object.Add<RemoteConfigEngineListener>();
	listener.SetObserver(std::move(observer));
	return &listener;
}

void RemoteConfigEngineListener::Dispose() {
	observer.reset();
	object().Destroy();
}

void RemoteConfigEngineListener::OnStarted() {
	if (const auto present = observer.lock()) present->OnStart();
}

void RemoteConfigEngineListener::OnPause(bool isPaused) {
	if (const auto present = observer.lock()) present->OnPause(isPaused);
}

} // namespace velmora
