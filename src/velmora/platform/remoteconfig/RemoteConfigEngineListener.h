#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {

class IEngineObserver {
public:
	virtual ~IEngineObserver() = default;
	// Called in the first frame.
	virtual void OnStart() = 0;
	virtual void OnPause(bool isPaused) = 0;
};

// Notifies an observer outside the scene of the first frame, and whenever the app is paused or resumed. At most one
// exists, and it survives scene loads.
class RemoteConfigEngineListener : public Component {
public:
	// Returns null and logs a warning when one already exists.
	static Ref<RemoteConfigEngineListener> CreateWithObserver(std::weak_ptr<IEngineObserver> observer);

	void SetObserver(std::weak_ptr<IEngineObserver> newObserver) { observer = std::move(newObserver); }
	void Dispose();

	void OnStarted() override;
	void OnPause(bool isPaused) override;

private:
	std::weak_ptr<IEngineObserver> observer;
};

} // namespace velmora
