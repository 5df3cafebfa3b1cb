#pragma once

#include "platform/html/css/CssProperty.h"
#include "platform/html/css/CssValueParser.h"
#include "platform/html/drawing/Geometry.h"

#include <array>
#include <memory>
#include <set>
#include <string>

namespace Velmora::Html {

class CssBox;
struct CssBlock;

// What boxes ask of the container that lays them out. A tree that is only read has none.
class IBoxContainer {
public:
	virtual ~IBoxContainer() = default;
	// Fixed boxes are placed against it.
	virtual RSize pageSize() const = 0;
	virtual void AddHoverBox(CssBox& box, const CssBlock& block) = 0;
};

// The interned text of every property, in the order of CssProperty.
using StyleValues = std::array<const std::string*, CssPropertyCount>;
// Copy on write: only its sole holder may change it.
using SharedStyle = std::shared_ptr<StyleValues>;

// What the boxes of one tree share. It owns their texts, so a box holds only views and the page is never copied piece
// by piece. It also keeps each distinct style once (style sharing): a style is larger than all the rest of a box, and a
// large page is slow by the memory that it touches. Trees share nothing, so they may be built on several threads.
class BoxDocument {
public:
	explicit BoxDocument(CssValueParser values, IBoxContainer* container = nullptr);

	// An equal text, or an equal style, that lives as long as this document.
	const std::string& Intern(std::string_view text);
	SharedStyle Intern(const SharedStyle& style) { return *styles.insert(style).first; }
	const SharedStyle& initialStyle() const { return initialStyle_; }

	const CssValueParser values;
	IBoxContainer* const container;

private:
	struct StyleOrder {
		bool operator()(const SharedStyle& one, const SharedStyle& other) const;
	};

	std::set<std::string, std::less<>> texts;
	std::set<SharedStyle, StyleOrder> styles;
	const SharedStyle initialStyle_;
};

} // namespace Velmora::Html
