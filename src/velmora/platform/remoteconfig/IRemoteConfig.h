#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/records/Record.h"
#include "velmora/platform/core/networking/HttpFields.h"

#include <any>

namespace velmora {

// The older remote configuration: a single JSON document for the whole app. Use IConfiguration in new code. A/B tests
// still depend on this interface.
class IRemoteConfig : public IDisposable {
public:
	virtual IEventBinder<>& downloadStarted() = 0;
	virtual IEventBinder<>& downloadFinished() = 0;
	// The value is the response's body, if any.
	virtual IEventBinder<std::string>& downloadFailed() = 0;
	virtual IEventBinder<>& configChanged() = 0;
	virtual IEventBinder<>& configUnchanged() = 0;

	// Returns defaultValue when the member is missing or cannot be parsed as T. The result is cached until the document
	// changes.
	template<class T>
	T Get(const std::string& rootElement, T defaultValue = {}) {
		const auto convert = [](const JsonValue& json) { return std::any(FromJson<T>(json)); };
		return std::any_cast<T>(GetAny(rootElement, std::move(defaultValue), convert));
	}

	virtual HttpFields GetQueryParameters() const = 0;
	// Sent with every later download. Adding the same object again has no effect; it may be modified later.
	virtual void AddCustomParameters(std::shared_ptr<const HttpFields> customParameters) = 0;
	// Deletes the stored document and downloads it again.
	virtual void ForceUpdate() = 0;
	virtual void UpdateLocalConfig(const std::string& newConfig) = 0;

protected:
	using Convert = std::any (*)(const JsonValue& json);
	virtual std::any GetAny(const std::string& rootElement, std::any fallback, Convert convert) = 0;
};

} // namespace velmora
