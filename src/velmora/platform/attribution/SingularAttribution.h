#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/json/Json.h"
#include "velmora/platform/attribution/SingularAnalytics.h"

namespace velmora {

class IPlatformLogger;

// Parses and stores the attribution of this install. The raw data is kept in the preferences, so that the last
// attribution is known at the next start before the SDK answers. Invalid data is logged and reported, and changes
// nothing.
class SingularAttribution {
public:
	struct Values {
		std::string campaign;
		std::string source;
		std::string creative;
		std::string rawData; // compact JSON

		bool operator==(const Values&) const = default;
	};

	SingularAttribution(std::shared_ptr<IPlatformLogger> logger, SingularAnalytics singularAnalytics)
		: logger(std::move(logger)), singularAnalytics(std::move(singularAnalytics)) {}

	const Values& values() const { return values_; }
	IEventBinder<>& attributionChanged() { return attributionChanged_; }

	// Does not raise attributionChanged.
	void LoadFromPrefs();
	void OnDataReceived(const JsonValue& data);

private:
	Values ParseAttributionData(const JsonValue& data, std::string rawData) const;
	// The value of the first of these keys that holds a text.
	std::string GetStringValue(const JsonValue& data, std::initializer_list<const char*> keys) const;
	void ParsePassthrough(const JsonValue& passthrough, Values& parsed) const;
	void SetValues(Values values);
	// Call it inside a catch block: it reports the current exception.
	void ReportFailure(const std::string& message, const char* type) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const SingularAnalytics singularAnalytics;
	Values values_;
	BindableEvent<> attributionChanged_;
};

} // namespace velmora
