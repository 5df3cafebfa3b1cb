#pragma once

namespace velmora {

struct PlaytestOptions {
	// Whether the analytics events sent during a recording are stored with its frames.
	bool recordAnalytics = true;
};

} // namespace velmora
