#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/Array.h"

#include <memory>
#include <string>

namespace velmora {

ENUM(VelmoraAppPlatform, iOS, Android);

// One of the publisher's apps. Copies share the list of URL schemes, which is compared by identity.
struct VelmoraApp {
	std::string bundleId;
	std::string packageName;
	std::string projectId;
	std::shared_ptr<const Array<std::string>> urlSchemes;
	VelmoraAppPlatform platform{};

	bool operator==(const VelmoraApp&) const = default;
	friend std::uint32_t KeyHash(const VelmoraApp& app);
	std::string ToText() const;
};

} // namespace velmora
