#pragma once

namespace velmora {

class IAnalytics;
class INimbel;

// Sends the sampler's results as a TrackingSummary analytics event and clears them. Does nothing if there are none. If
// it throws, the results are kept.
void SendTrackingSummary(INimbel& nimbel, IAnalytics& analytics);

} // namespace velmora
