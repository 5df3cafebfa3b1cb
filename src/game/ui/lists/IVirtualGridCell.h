#pragma once

class Rectangle;

// A content view that tells its rectangle.
class IVirtualGridCell {
public:
	virtual Rectangle& cellRect() const = 0;

protected:
	~IVirtualGridCell() = default;
};
