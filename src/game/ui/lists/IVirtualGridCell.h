#pragma once

namespace velmora {
class Rectangle;
}

namespace critters {

// A content view that gives access to its rectangle.
class IVirtualGridCell {
public:
	virtual Rectangle& cellRect() const = 0;

protected:
	~IVirtualGridCell() = default;
};

} // namespace critters
