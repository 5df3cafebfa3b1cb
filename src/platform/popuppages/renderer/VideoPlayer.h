#pragma once

#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "platform/popuppages/renderer/VideoLibraries.h"

namespace Velmora::Popups {

// Downloads a video once its object is active, and plays it in the object's image: silent, in a loop, decoded on a
// worker. When it cannot be played, that is logged and the panel stays as it is.
class VideoPlayer : public Component {
public:
	std::string url;
	VideoLibraries::Files libraries = VideoLibraries::DefaultFiles();

	void OnStarted() override { Play(ending.token()).Forget(); }
	void OnDestroyed() override { ending.Cancel(); }

private:
	Task<> Play(CancellationToken token);
	Task<> PlayBytes(std::string bytes, CancellationToken token);

	CancellationSource ending;
};

} // namespace Velmora::Popups
