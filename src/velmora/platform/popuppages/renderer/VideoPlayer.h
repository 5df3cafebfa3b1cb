#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/popuppages/renderer/VideoLibraries.h"

namespace velmora::Popups {

// Plays a video in its object's image, without sound and in a loop. The video is downloaded when the object becomes
// active and decoded on a worker. Failures are logged and leave the image unchanged.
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

} // namespace velmora::Popups
