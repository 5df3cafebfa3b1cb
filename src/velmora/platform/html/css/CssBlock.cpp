/*
 * Merges, compares and prints single CSS rules, treating their properties as a map in which a name
 * occurs once.
 */
#include "velmora/platform/html/css/CssBlock.h"

#include "velmora/base/text/Format.h"

namespace velmora::Html {

void CssBlock::Merge(const CssBlock& other) {
	for (const auto& [name, value] : other.properties) properties.Set(name, value);
}

bool CssBlock::operator==(const CssBlock& other) const {
	if (className != other.className || properties.size() != other.properties.size()) return false;
	// With equal sizes and unique names, a lookup in one direction is enough. The order of the
	// properties does not matter.
	for (const auto& [name, value] : properties) {
		const std::string* otherValue = other.properties.Find(name);
		if (!otherValue || *otherValue != value) return false;
	}
	return EqualsSelector(other);
}

std::string CssBlock::ToText() const {
	std::string text = className + " { ";
	for (const auto& [name, value] : properties) text += Format("{0}={1}; ", name, value);
	return text + " }";
}

} // namespace velmora::Html
