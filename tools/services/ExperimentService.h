#pragma once

#include "services/LocalService.h"
#include "velmora/base/Guid.h"
#include "velmora/base/collections/OrderedMap.h"

// The configuration document, and the experiments that each tracking id has reported.
struct LocalExperiments {
	JsonValue document = JsonValue::Object();
	OrderedMap<std::string, Array<std::string>> slugsByTrackingId;

	void List(Members& m) { m("document", document)("trackings", slugsByTrackingId); }
};

// The legacy remote configuration, whose single document defines the A/B tests, and the service that tracks
// participation. Every player gets the same groups, but is not put back into a test that they have left.
class ExperimentService : public StatefulService<LocalExperiments> {
public:
	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;

	void SetDocument(JsonValue document) { state.document = std::move(document); }
	std::vector<std::string> TrackedSlugs(const std::string& trackingId) const;

private:
	ServerResponse FetchDocument(const Call& call) const;
	ServerResponse Track(const Call& call);

	const std::string password = Guid::New().ToText(); // reaches the game through the settings
};
