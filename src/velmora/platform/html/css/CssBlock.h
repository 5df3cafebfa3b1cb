#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>
#include <vector>

namespace velmora::Html {

// Longhand CSS properties, in the order of their first declaration.
using CssProperties = OrderedMap<std::string, std::string>;

// An ancestor that a descendant selector requires.
struct CssBlockSelectorItem {
	std::string className;     // "div", ".wide", "div.wide" or "#title"
	bool directParent = false; // followed by the child combinator ">"

	bool operator==(const CssBlockSelectorItem&) const = default;
	std::string ToText() const { return directParent ? className + " > " : className; }
};

// A CSS rule with a single selector. For "ul > li a", className is "a" and `selectors` holds "li" and "ul".
struct CssBlock {
	std::string className; // the last part of the selector, in lower case
	CssProperties properties = {};
	std::vector<CssBlockSelectorItem> selectors = {}; // nearest ancestor first
	bool hover = false;

	// Adds the other block's properties, which take precedence.
	void Merge(const CssBlock& other);
	// For blocks with the same className: whether their selectors are equal.
	bool EqualsSelector(const CssBlock& other) const { return hover == other.hover && selectors == other.selectors; }

	bool operator==(const CssBlock& other) const;
	std::string ToText() const;
};

} // namespace velmora::Html
