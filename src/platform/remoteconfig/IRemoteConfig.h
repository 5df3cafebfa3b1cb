#pragma once

#include "base/events/BindableEvent.h"
#include "base/records/Record.h"
#include "platform/core/networking/HttpFields.h"

#include <any>

namespace Velmora {

// The older remote configuration: one JSON document for the whole app, read by its root members. New code takes
// IConfiguration; the A/B tests arrive through this one.
class IRemoteConfig : public IDisposable {
public:
	virtual IEventBinder<>& downloadStarted() = 0;
	virtual IEventBinder<>& downloadFinished() = 0;
	// With the body of the response, if there was one.
	virtual IEventBinder<std::string>& downloadFailed() = 0;
	virtual IEventBinder<>& configChanged() = 0;
	virtual IEventBinder<>& configUnchanged() = 0;

	// The default stands in for a member that is missing or does not fit, until the document changes.
	template<class T>
	T Get(const std::string& rootElement, T defaultValue = {}) {
		const auto convert = [](const JsonValue& json) { return std::any(FromJson<T>(json)); };
		return std::any_cast<T>(GetAny(rootElement, std::move(defaultValue), convert));
	}

	virtual HttpFields GetQueryParameters() const = 0;
	// They go with every later download. The same collection counts once, and may still be changed.
	virtual void AddCustomParameters(std::shared_ptr<const HttpFields> customParameters) = 0;
	// Erases the stored document and downloads it again.
	virtual void ForceUpdate() = 0;
	virtual void UpdateLocalConfig(const std::string& newConfig) = 0;

protected:
	using Convert = std::any (*)(const JsonValue& json);
	virtual std::any GetAny(const std::string& rootElement, std::any fallback, Convert convert) = 0;
};

} // namespace Velmora
