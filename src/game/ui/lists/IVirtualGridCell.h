#pragma once

class Rectangle;

// A content view that gives access to its rectangle.
class IVirtualGridCell {
public:
	virtual Rectangle& cellRect() const = 0;

protected:
	~IVirtualGridCell() = default;
};
