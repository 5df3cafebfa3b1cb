#pragma once

#include <string>
#include <string_view>
#include <utility>

namespace velmora {

// Names an asset by its address or asset id. It is looked up in the asset catalogue and never used as a file path, so
// it is safe for untrusted input. In JSON and templates it is a plain string.
struct AssetKey {
	std::string address;

	AssetKey() = default;
	explicit AssetKey(std::string address) : address(std::move(address)) {}

	bool operator==(const AssetKey&) const = default;
	bool empty() const { return address.empty(); }
	const std::string& ToText() const { return address; }
};

inline bool TryParse(std::string_view text, AssetKey& key) {
	key.address = text;
	return true;
}

} // namespace velmora
