#pragma once

#include "engine/scene/Component.h"

namespace Velmora {

class IEngineObserver {
public:
	virtual ~IEngineObserver() = default;
	// In the first frame.
	virtual void OnStart() = 0;
	virtual void OnPause(bool isPaused) = 0;
};

// Tells an observer outside the scene of the first frame and of every pause and resume. There is one at a time, on an
// object that survives scene loads.
class RemoteConfigEngineListener : public Component {
public:
	// Null, with a warning, while there is one already.
	static Ref<RemoteConfigEngineListener> CreateWithObserver(std::weak_ptr<IEngineObserver> observer);

	void SetObserver(std::weak_ptr<IEngineObserver> newObserver) { observer = std::move(newObserver); }
	void Dispose();

	void OnStarted() override;
	void OnPause(bool isPaused) override;

private:
	std::weak_ptr<IEngineObserver> observer;
};

} // namespace Velmora
