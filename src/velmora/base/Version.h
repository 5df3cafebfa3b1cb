#pragma once

#include <compare>
#include <string>
#include <string_view>

namespace velmora {

// A version of two to four numbers. A missing number ranks below 0, so 1.2 is older than 1.2.0.
class Version {
public:
	constexpr Version() = default;
	constexpr Version(int major, int minor, int build = -1, int revision = -1)
		: major_(major), minor_(minor), build_(build), revision_(revision) {}

	constexpr int major() const { return major_; }
	constexpr int minor() const { return minor_; }
	// -1 when missing.
	constexpr int build() const { return build_; }
	constexpr int revision() const { return revision_; }

	// Only the numbers that are there.
	std::string ToText() const;

	friend constexpr auto operator<=>(const Version&, const Version&) = default;

private:
	int major_ = 0;
	int minor_ = 0;
	int build_ = -1;
	int revision_ = -1;
};

bool TryParse(std::string_view text, Version& value);

} // namespace velmora
