#pragma once

#include "base/collections/OrderedMap.h"

#include <string>
#include <vector>

namespace Velmora::Html {

// Longhand names and their values, in the order in which they were first declared.
using CssProperties = OrderedMap<std::string, std::string>;

// One ancestor that a descendant selector asks for.
struct CssBlockSelectorItem {
	std::string className;     // "div", ".wide", "div.wide" or "#title"
	bool directParent = false; // a '>' follows it

	bool operator==(const CssBlockSelectorItem&) const = default;
	std::string ToText() const { return directParent ? className + " > " : className; }
};

// One rule for one selector. "ul > li a" has the class key "a" and the steps "li" and "ul".
struct CssBlock {
	std::string className; // the selector's last word, in lower case
	CssProperties properties = {};
	std::vector<CssBlockSelectorItem> selectors = {}; // the nearest ancestor first
	bool hover = false;

	// The other's values win.
	void Merge(const CssBlock& other);
	// For blocks of one class key: whether they select the same elements.
	bool EqualsSelector(const CssBlock& other) const { return hover == other.hover && selectors == other.selectors; }

	bool operator==(const CssBlock& other) const;
	std::string ToText() const;
};

} // namespace Velmora::Html
