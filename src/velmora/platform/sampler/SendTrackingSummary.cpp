/*
 * Copies the formatted data and metadata of the sampler into one analytics event, then starts a
 * new collection period.
 */
#include "velmora/platform/sampler/SendTrackingSummary.h"

#include "catalog/technicalperformance/tracking_summary.pb.h"
#include "velmora/platform/analytics/ProtobufHalvexParser.h"
#include "velmora/platform/sampler/INimbel.h"

namespace velmora {

void SendTrackingSummary(INimbel& nimbel, IAnalytics& analytics) {
	const INimbel::TextMap data = nimbel.GetHalvexFormattedData();
	if (data.empty()) return;
	catalog::technicalperformance::TrackingSummary summary;
	ProtobufHalvexParser::AddOrderedEntries(summary, "markers", data);
	ProtobufHalvexParser::AddOrderedEntries(summary, "metadata", nimbel.GetHalvexFormattedMetadata());
	analytics.SendEvent(summary, false);
	// Passing false keeps the active markers running, so they go on collecting for the next
	// summary.
	nimbel.ClearData(false);
}

} // namespace velmora
