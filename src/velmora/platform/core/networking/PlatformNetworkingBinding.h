#pragma once

#include "velmora/platform/core/networking/HttpFields.h"

#include <memory>

namespace velmora {

class IPlatformLogger;

// Passes the platform headers to the phone's native libraries, which send requests of their own.
class IPlatformNetworkingBinding {
public:
	virtual ~IPlatformNetworkingBinding() = default;
	virtual void SetLogger(std::shared_ptr<IPlatformLogger> logger) = 0;
	virtual void SetPlatformHeader(const HttpFields& headers) = 0;
};

// The binding for Android.
class PlatformNetworkingAndroidBinding : public IPlatformNetworkingBinding {
public:
	void SetLogger(std::shared_ptr<IPlatformLogger> logger) override { this->logger = std::move(logger); }
	void SetPlatformHeader(const HttpFields& headers) override;

private:
	std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora
