#include "velmora/platform/core/networking/PlatformNetworkingBinding.h"

#include "velmora/engine/phone/RequestHeaders.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

void PlatformNetworkingAndroidBinding::SetPlatformHeader(const HttpFields& headers) {
	JsonValue json = JsonValue::Object();
	for (const auto& [name, values] : headers.entries()) {
		if (values.size() > 1 && logger)
			logger->LogWarning("Header $" + name +
				" contains multiple values, only the first one will be passed into the native layer.");
		json[name] = values.empty() ? JsonValue() : JsonValue(values.front());
	}
	IRequestHeaders::Current().Set(json.Write());
}

} // namespace velmora
