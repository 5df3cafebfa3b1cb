#pragma once

#include "base/Enum.h"
#include "base/collections/Array.h"

#include <memory>
#include <string>

namespace Velmora {

ENUM(VelmoraAppPlatform, iOS, Android);

// One of the maker's apps. Copies share their list of schemes, and two apps are equal only when they share it.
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

} // namespace Velmora
