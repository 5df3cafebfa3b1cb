#pragma once

namespace Velmora {

class IAnalytics;
class INimbel;

// Sends what the sampler has collected as one TrackingSummary event, then clears it. Without data nothing happens; when
// it throws, the data stays.
void SendTrackingSummary(INimbel& nimbel, IAnalytics& analytics);

} // namespace Velmora
